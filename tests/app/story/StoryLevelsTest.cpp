/*
 * Plays the story of the levels as a player meets it: enter the town, let the events run, and look
 * at what was said, what it gave and how the town stands. The parameterised tests take the levels
 * in turn and check that a town stays playable, while the single tests follow scenes such as the
 * first day, the bridge and Candle Night. Several of them kill the game in the middle of a scene
 * and enter again, to see that it is repeated or finished and its gift given once. Reach or
 * PreparePlayer comes before Enter, since the town is built from the saved player.
 */
#include "data/progress/AppModel.h"
#include "data/story/DataFields.h"
#include "data/story/LevelEventsGetter.h"
#include "tests/app/story/StoryTest.h"
#include "tests/driver/QuickWin.h"
#include "toolkit/fx/FXBuffer.h"
#include "town/map/characters/MapCharacter.h"
#include "town/map/environment/DayNight.h"

namespace Tallow {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

// The parameter is the level that the player has reached.
struct StoryLevelTest : StoryTest, testing::WithParamInterface<int> {};

TEST_P(StoryLevelTest, BothVisitsLeaveAPlayableTown) {
    Reach(GetParam());
    Enter();
    PlayThroughTown();
    ExpectPlayable();
    EXPECT_EQ(The<CurrentLevelInfoContainer>().Info().Level, GetParam());
    EXPECT_NE(The<CurrentLevelInfoContainer>().Info().BuildingType, BuildingType::None);

    // The story was told at the first visit, so the second must add no lines, apart from the one
    // removed below.
    Quit();
    Enter();
    PlayThroughTown();
    ExpectPlayable();
    std::erase(Said, "amulet_poultryyard_intro_1"); // a lent amulet is introduced at each visit
    EXPECT_THAT(Said, IsEmpty());
}
// The end of the range is left out, so this covers levels 3 to 21, and the suite for later levels
// goes on with 22 to 101.
INSTANTIATE_TEST_SUITE_P(From3, StoryLevelTest, testing::Range(3, 22), testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Beyond, StoryLevelTest, testing::Values(102), testing::PrintToStringParamName());

// A type of its own, so that it can be given another range without running the test of its base
// there.
struct LaterStoryLevelTest : StoryLevelTest {};

TEST_P(LaterStoryLevelTest, TheFirstVisitSaysItsLinesAndLeavesAPlayableTown) {
    Reach(GetParam());
    Enter();
    PlayThroughTown({}, 300);
    ExpectPlayable();
    for (const LevelEventData& event : LevelEventDatasContainer::GetEventData(GetParam())) {
        if (event.Type != Type::Dialogue) continue;
        // The third field of a dialogue's data is the key of its line, counted from zero as 2.
        EXPECT_THAT(Said, Contains(DataFields(event.Data)[2]));
    }
}
INSTANTIATE_TEST_SUITE_P(From22, LaterStoryLevelTest, testing::Range(22, 102),
                         testing::PrintToStringParamName());

/// One player, at the levels that bring something new. He closes whatever he meets.
TEST_F(StoryTest, NoLevelOfTheFirstChapterGreetsWithMoreThanThreeWindows) {
    // Each level prepares the player anew, so these two carry over what he did at earlier levels.
    // Without them he would be asked again and again.
    bool hasRated = false, wasInvited = false;
    for (int level : {6, 7, 8, 11, 12, 13, 15, 18, 19, 20, 21}) {
        PreparePlayer(level, [&](UserDataContainer& player) {
            player.playerData.SetPlayerName("Robin");
            player.generalData.SetIsCompelteRateApp(hasRated);
            player.generalData.SetFirstForceComplete(wasInvited);
            if (!wasInvited) player.generalData.SetNextTimeForce(0);
        });
        Enter();
        PlayThroughTown();
        std::erase(Greetings, "BankWindowModel"); // to which another leads
        // A new day counts as one more window: two greetings and a day make three, which is still
        // allowed.
        EXPECT_LE(Greetings.size() + size_t(std::ranges::count(Steps, Type::NewDay)), 3u)
            << "level " << level << ": " << ToJson(Greetings);
        hasRated = Player().generalData.IsCompelteRateApp();
        wasInvited = Player().generalData.FirstForceComplete();
    }
}

TEST_F(StoryTest, ANewPlayerReadsTheOpeningGivesHisNameAndLandsOnTheBoard) {
    PreparePlayer(1);
    Enter();
    PlayThroughTown();
    EXPECT_THAT(Said, ElementsAre("level_1_1", "level_1_2"));
    AwaitScene(SceneType::Match3);
    EXPECT_EQ(Player().playerData.PlayerName(), "Robin");
    EXPECT_EQ(AppModel::Level, 1);

    // The opening has been read and the name given, so the second start must reach the board
    // without a line.
    Quit();
    Enter();
    AwaitScene(SceneType::Match3);
    EXPECT_THAT(Said, IsEmpty());
}

TEST_F(StoryTest, AtTheSecondLevelOnlyThePlayButtonAnswers) {
    Reach(2);
    for (int visit = 0; visit < 2; ++visit) {
        Enter();
        PlayThroughTown([&] { return Ends > 0; });
        PlayFor(4); // the camera has come to her work
        // An obstacle that is not empty means that something lies over the button and would take
        // the tap.
        EXPECT_NE(Sight::ReachOf(Find("SettingsButton")).Obstacle, "");
        const glm::vec3 view = Eye().Position();
        // A drag across the middle must leave the camera exactly where it was.
        DragAt(Middle, Middle + glm::vec2(200, 0));
        EXPECT_EQ(Eye().Position(), view);

        Tap("PlayM3Button/Body");
        // Either answer will do, a window or another scene.
        Await("the way to the level",
              [] { return !OpenWindows().empty() || Scenes::Active().Name() != "Map"; });
        AwaitGone("MapTutorial");
        Quit();
    }
}

TEST_F(StoryTest, TheFirstDayEndsInItsOrderAndGivesOnceUnderWildTapping) {
    Reach(6);
    Enter();
    const int gold = Gold();
    PlayThroughTown([&] { return Sees("ChooseDecorPanel/Skin2"); });
    PlayFor(1);
    // This first choice has to be made, so there is no way to decline it.
    EXPECT_FALSE(Sees("ChooseDecorPanel/Decline"));
    Tap("Skin2");
    PlayThroughTown([&] { return Sees("NewDayAwardScreenView"); });
    // The home grows only after the gift, so it still shows its old stage here.
    EXPECT_EQ(StageShown(BuildingType::Home), "Level_0");
    // Taps at each check until something follows; however many taps land on the gift, it must be
    // given once.
    Await("the next window", [&] {
        TapAt(Middle);
        return !OpenWindows().empty() || Ends > 0;
    });
    PlayThroughTown();

    EXPECT_THAT(Said, ElementsAre("level_6_0", "level_6_1", "evening_1_place", "evening_1_home_1",
                                  "evening_1_home_2", "upgrade_home_key", "upgrade_home_finished_key"));
    // Only the 50 of the gift is added; a price taken for skin 2 would show here.
    EXPECT_EQ(Gold(), gold + 50); // the first skin is free
    EXPECT_EQ(Player().decorationSkinsData.GetSkin("gardenbed_decoration_1"), 2);
    EXPECT_EQ(StageShown(BuildingType::Home), "Level_1");
    ExpectPlayable();
}

TEST_F(StoryTest, ANightThatEndsBeforeItsGiftComesAgain) {
    Reach(6);
    Enter();
    const int gold = Gold();
    const auto seesGift = [&] { return Sees("NewDayAwardScreenView"); };
    PlayThroughTown(seesGift);
    // Killed while the gift is on the screen, so the night has not ended and has to be played
    // again.
    Kill();

    Enter();
    PlayThroughTown(seesGift);
    EXPECT_EQ(StageShown(BuildingType::Home), "Level_0");
    PlayThroughTown();
    // The evening lines are said again, but those that came before the evening are not.
    EXPECT_THAT(Said, ElementsAre("evening_1_place", "evening_1_home_1", "evening_1_home_2",
                                  "upgrade_home_key", "upgrade_home_finished_key"));
    EXPECT_EQ(StageShown(BuildingType::Home), "Level_1");
    EXPECT_EQ(Gold(), gold + 50);
    ExpectPlayable();
    // After the completed night a third visit must leave the gold as it is.
    Kill();

    Enter();
    PlayThroughTown();
    EXPECT_EQ(Gold(), gold + 50) << "but only once";
}

TEST_F(StoryTest, TheWeathercocksLessonLeadsToItsSkins) {
    Reach(13);
    Enter();
    PlayThroughTown([&] { return Ends > 0; });
    PlayFor(4);
    const SceneObject& weathercock = The<DecorationController>().GetView(Weathercock).Object();
    // Aims 120 units above the weathercock's position, where the arrow must point to within 30.
    const glm::vec2 middle = PointOfPlace(weathercock.Position() + glm::vec3(0, 120, 0));
    EXPECT_TRUE(Sees("MapTutorial/ArrowLeft/Arrow"));
    EXPECT_LT(glm::distance(*Sight::OriginOf(Find("MapTutorial/ArrowLeft")), middle), 30);
    EXPECT_FALSE(The<InputSystem>().IsMovementActive());

    // The finger stays down until the panel is there and is lifted only then, so the panel has to
    // open during a long press.
    Touch::Press(middle);
    AwaitShown("ChooseDecorPanel/Skin1", 3);
    Touch::Release();
    AwaitGone("MapTutorial");
    EXPECT_FALSE(The<InputSystem>().IsMovementActive()); // now the panel holds it
    EXPECT_TRUE(Player().decorationSkinsData.IsTutorialDone(2));
    Tap("Decline");
    ExpectPlayable();
}

TEST_F(StoryTest, TheWoodIsClearedAndItsBuildingsAppear) {
    Reach(17);
    Enter();
    PlayUpTo<UnlockAreaWindowModel>();
    EXPECT_TRUE(Reads("The Old Wood is ours"));
    EXPECT_TRUE(Reads("Pasture"));
    // While the window announces the wood, its locker still stands; it is gone only after the
    // events have run.
    EXPECT_TRUE(Find("LockerArea_Forest").IsActive());
    PlayThroughTown();
    EXPECT_THAT(Said, ElementsAre("level_17_1", "level_17_2"));
    EXPECT_FALSE(Find("LockerArea_Forest").IsActive());
    EXPECT_EQ(StageShown(BuildingType::Forest), "Level_1");
}

TEST_F(StoryTest, TheBridgeIsFencedOffAndOpenedLater) {
    Reach(41);
    Enter();
    PlayThroughTown();
    EXPECT_THAT(Said, ElementsAre("level_41_1", "level_41_2", "show_locker_bridge"));
    ExpectPlayable();

    Reach(44);
    Enter();
    // The window lists two buildings for the area that is opened.
    EXPECT_EQ(AwaitWindow<UnlockAreaWindowModel>().Find("Frame/Content/Buildings")->Children().size(), 2u);
    PlayThroughTown();
    EXPECT_FALSE(Find("LockerArea_Bridge").IsActive());
    EXPECT_EQ(StageShown(BuildingType::Bridge), "Level_1");
    ExpectPlayable();
}

TEST_F(StoryTest, TheWinOfTheLastBoardBringsEverybodyHomeAndThenThereIsMoreToCome) {
    Reach(100);
    // Board 100 is replaced by a map from QuickWin before it is started, so WinLevel plays that
    // one.
    UseLevel(QuickWin::Map, 100);
    Start(100);
    WinLevel();
    TapThroughWin();
    PlayThroughTown([&] { return Reads(LocalizationExtensions::Localize("level_101_3")); });
    PlayThroughTown({}, 300);

    // With 100 published as the last level, the player now at 101 must be told of more to come
    // when he taps the button.
    ServerConfigData config;
    config.general = General{.lastLevel = 100};
    The<ServerConfigProvider>().SetConfig({"1", config});
    Tap(*The<OpenM3Button>().Object().Find("Body"));
    AwaitWindow<SoonWindowModel>();
}

/// He pulls the plug in the midst of the show, then skips it at various moments.
TEST_F(StoryTest, CandleNightEndsWithATapAndGivesTheTownBack) {
    Reach(101);
    const auto seesShow = [&] { return Sees("CandleNightScreen"); };
    // With the extra second below, the show is left after 15, 1 and 7 seconds. The first round is
    // killed during the show, the second during the gift, and the third goes through to the end.
    for (double second : {14., 0., 6.}) {
        Enter();
        PlayThroughTown(seesShow);
        PlayFor(second + 1);
        // Fetched anew in each round, because a kill ends the town that held the last camera.
        auto& camera = The<ICamerasContainer>().WorldCamera();
        EXPECT_TRUE(camera.Object().Get<DayNightFinalRenderer>()->IsEnabled());
        if (second == 14) {
            Kill();
            continue;
        }
        TapAt(Middle);
        Await("the gift", [&] { return Sees("NewDayAwardScreenView"); });
        // Everything the show had changed must be undone by the time the gift appears: its screen,
        // the night renderer, the hidden characters and the extra scene.
        EXPECT_FALSE(seesShow());
        EXPECT_FALSE(camera.Object().Get<DayNightFinalRenderer>()->IsEnabled());
        EXPECT_TRUE(camera.Sees(FXSettings::CharactersLayer));
        EXPECT_EQ(Scenes::FindNamed("Neighbours"), nullptr);
        if (second == 0) Kill();
    }
    PlayThroughTown();
    EXPECT_EQ(StageShown(BuildingType::Home), "Level_4");
    ExpectPlayable();
    // Once the gift has been taken, the show must not start again.
    EXPECT_FALSE(seesShow());
}

TEST_F(StoryTest, ATapOnTheHomeTellsTheDay) {
    OpenTown(9);
    TapBuilding(BuildingType::Home);
    AwaitWindow<HomeWindowModel>();
    EXPECT_EQ(TextOf("HomeWindow/Day"), "Day 2");
    // Two digits without a leading zero, so anything from 10% to 99% passes.
    EXPECT_THAT(TextOf("HomeWindow/Percent"), testing::MatchesRegex("[1-9][0-9]%"));
    Tap("HomeWindow/Ok");
    AwaitNoWindow();
}

} // namespace Tallow

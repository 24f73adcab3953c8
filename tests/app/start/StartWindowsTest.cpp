/*
 * Plays the windows from which a level is started, in the town and after an attempt, and checks
 * what they promise against what follows: boosters on the board, stock, gold, lives and goals. A
 * test prepares a player or starts a level, drives the game by taps and commands, and reads the
 * state back through the helpers. Where Kill comes before a new start, the player is not prepared
 * again, so what is checked then had been saved. The tests of offers set the number of attempts
 * through OfferAt instead of losing that often.
 */
#include "analytics/notifications/NotificationLaunch.h"
#include "data/progress/AppModel.h"
#include "data/resources/PlayerProfile.h"
#include "data/town/AmuletsContainer.h"
#include "framework/scenes/SceneLoader.h"
#include "match3/session/GameController.h"
#include "match3/session/hud/GoalInfoView.h"
#include "match3/session/offers/SituationalOfferService.h"
#include "match3/session/start/BoosterStartItem.h"
#include "match3/session/start/NewBuildingProgressView.h"
#include "platform/scene/Scenes.h"
#include "tests/app/PlayTest.h"
#include "toolkit/controls/CustomButton.h"
#include "town/windows/start/LevelRewardContainers.h"

namespace Tallow {
namespace {

using enum PackageType;
using Windows = std::vector<std::string>;

// In the names of things below, Booster0 is TwoBombs and Booster1 is Rainbow. The player of Visit
// has two of each unless a test changes that.
struct StartWindowsTest : PlayTest {
    /// A player who needs no lesson on boosters, in his town.
    void Visit(int level, const std::function<void(UserDataContainer&)>& change = {}) {
        PreparePlayer(level, [&](UserDataContainer& player) {
            for (int type : {0, 1, 2}) player.unlockedBoostersData.OnBoosterUnlocked(type);
            player.unlockedBoostersData.OnBoosterTutorialDone();
            // Comes last, so that a test can undo what was set above.
            if (change) change(player);
        });
        OpenTown();
    }

    static int Stock(PackageType type) { return Player().boostersData.GetCountPackages(type); }
    bool IsChosen(const Thing& booster) { return Find(booster).Get<BoosterStartItem>()->IsEnabled(); }

    // Goes column by column, so the places are sorted by x and then by y and can be compared as a
    // whole: {4, 4} comes before {7, 4}. Cells without a chip are passed over.
    std::vector<QuillEngine::Index2D> PlacesOf(SlotType type) {
        std::vector<QuillEngine::Index2D> places;
        for (int x = 0; x < Board().Cols(); ++x)
            for (int y = 0; y < Board().Rows(); ++y)
                if (auto* chip = Board().Slot({x, y}); chip && chip->slotType() == type)
                    places.push_back({x, y});
        return places;
    }

    /// Picture and number of each.
    static std::vector<std::string> GoalsIn(SceneObject& root) {
        std::vector<std::string> goals;
        for (const GoalInfoView* goal : root.GetAllInChildren<GoalInfoView>())
            goals.push_back(Format("{0} {1}", goal->GoalSprite()->name, goal->Count()));
        return goals;
    }

    /// As if that attempt had just been lost.
    bool OfferAt(int attempt) {
        auto& progression = The<Match3ProgressionWrapper>();
        // Goes through 0 first, so that the count starts from the same point whatever an earlier
        // call left.
        progression.UpdateLevelAttempts(0);
        progression.UpdateLevelAttempts(attempt);
        return The<SituationalOfferService>().ProcessSituationalOffer(AppModel::Level);
    }
};

TEST_F(StartWindowsTest, LevelSevenBringsTwoBombsTeachesThemAndPutsThemOnTheirCells) {
    // Not by Visit, which would mark the boosters' lesson as done.
    PreparePlayer(7);
    EnterTown();
    PlayUpTo<UnlockedBoosterWindowModel>();
    EXPECT_EQ(Stock(TwoBombs), 3);
    PlayThroughTown();

    OpenStartWindow();
    PlayFor(0.5);
    TapAt(PointOf("StartLevelWindow/Play")); // shaded until the booster is taken
    PlayFor(0.5);
    EXPECT_EQ(OpenWindows(), Windows{"StartLevelWindowModel"});
    StartLevelFromTown();
    EXPECT_EQ(PlacesOf(SlotType::Bomb), (std::vector<QuillEngine::Index2D>{{4, 4}, {7, 4}}));

    Kill();
    OpenTown();
    // Three were given and the lesson's level took one. The kill shows that this and the lesson
    // were saved before the level ended.
    EXPECT_EQ(Stock(TwoBombs), 2);
    EXPECT_TRUE(Player().unlockedBoostersData.BoosterTutorialDone());
}

TEST_F(StartWindowsTest, ANewHelperThatIsTappedOpensItsWindowBeforeTheBoostersLesson) {
    PreparePlayer(15);
    OpenTown();
    OpenStartWindow();
    AwaitShown("TutorialMask");
    Tap("Helpers/Amulet");
    AwaitWindow<ActivateAmuletWindowModel>();
    PlayFor(1);
    CloseWindow();
    StartLevelFromTown();
    EXPECT_TRUE(Player().unlockedBoostersData.BoosterTutorialDone());
}

TEST_F(StartWindowsTest, ADoublePressStartsOneLevelWithTheWindowsGoals) {
    Visit(16);
    const auto promised = GoalsIn(OpenStartWindow());
    // Two empty lists would be equal, and the comparison of goals would prove nothing.
    ASSERT_FALSE(promised.empty());
    Tap("Booster1");
    const int games = Player().analyticsData.SessionGamesCount();
    // Raised directly and with no play in between, so that no time passes from the first press to
    // the second.
    for (int press = 0; press < 2; ++press)
        Find("StartLevelWindow/Play").Get<CustomButton>()->Clicked().Raise();
    AwaitScene(SceneType::Match3);
    AwaitBoard();

    EXPECT_EQ(Player().analyticsData.SessionGamesCount(), games + 1);
    // The chosen Rainbow goes from two to one; a second start would have taken another. The bombs
    // were not chosen and stay at two.
    EXPECT_EQ(Stock(Rainbow), 1);
    EXPECT_EQ(Stock(TwoBombs), 2);
    EXPECT_EQ(PlacesOf(SlotType::Rainbow).size(), 1u);
    EXPECT_EQ(GoalsIn(Find("LeftPanelUI/GoalView")), promised);

    Kill();
    OpenTown();
    EXPECT_EQ(Stock(Rainbow), 1);
}

TEST_F(StartWindowsTest, WithoutLivesNothingStartsAndNothingIsCharged) {
    Visit(9);
    The<PlayerProfile>().AddLives(-5, LifeTargetTypes::Game);
    OpenStartWindow();
    Tap("Booster0");
    Tap("StartLevelWindow/Play");
    PlayFor(2);
    EXPECT_EQ(SceneLoader::Instance()->CurrentSceneType, SceneType::Map);
    EXPECT_EQ(Stock(TwoBombs), 2);

    AwaitWindow<AddLifesWindowModel>();
    CloseWindow();
    The<PlayerProfile>().AddLives(1, LifeTargetTypes::Game);
    // The booster's choice has outlasted the refusal: with one life the level starts and takes one
    // of the two.
    StartLevelFromTown();
    EXPECT_EQ(Stock(TwoBombs), 1);
}

TEST_F(StartWindowsTest, LevelTwosWindowOnlyLeadsOn) {
    Visit(2);
    OpenStartWindow();
    Find("StartLevelWindow/Close").Get<CustomButton>()->Clicked().Raise();
    PlayFor(0.5);
    EXPECT_TRUE(Sees("StartLevelWindow/Pointer/Arrow"));
    StartLevelFromTown();
    EXPECT_EQ(AppModel::Level, 2);
}

TEST_F(StartWindowsTest, ABoosterIsLockedChosenOrForgottenWithItsWindow) {
    Visit(9);
    OpenStartWindow();
    Tap("Booster0"); // before it has settled
    Tap("Booster1");
    PlayFor(0.5);
    EXPECT_TRUE(IsChosen("Booster0"));
    EXPECT_FALSE(IsChosen("Booster1"));
    EXPECT_TRUE(Reads("level 10"));
    Tap("Booster0");
    EXPECT_FALSE(IsChosen("Booster0"));

    Tap("Booster0");
    // A tap beside the window closes it. The booster was chosen again just before, so that closing
    // is what loses the choice.
    TapAt({20, 20});
    AwaitNoWindow();
    EXPECT_FALSE(Sees("LevelContextView/Building"));
    OpenStartWindow();
    EXPECT_FALSE(IsChosen("Booster0"));
    EXPECT_TRUE(Sees("LevelContextView/Building"));
}

TEST_F(StartWindowsTest, AnEndlessBoosterIsFreeUntilItsTimeIsOver) {
    Visit(16, [](UserDataContainer& player) {
        // No packages but seconds: 4000 are 1 h 6 min 40 s, hence 01:06: below, and 100 are 1 min
        // 40 s. The seconds are not compared, because they run on.
        player.boostersData.AddPackage(int(TwoBombs), 0, 4000);
        player.boostersData.AddPackage(int(Rainbow), 0, 100);
    });
    OpenStartWindow();
    EXPECT_TRUE(TextOf("Booster0/Time").starts_with("01:06:"));
    EXPECT_TRUE(TextOf("Booster1/Time").starts_with("01:"));
    PlayFor(0.5);
    // Ends the Rainbow's time and leaves the bombs about 3900 s. So the Rainbow shows its count
    // again and stays off the board, while the bombs are placed without being charged.
    Pass(std::chrono::seconds(100));
    PlayFor(0.5);
    EXPECT_EQ(TextOf("Booster1/Count"), "2");

    StartLevelFromTown();
    EXPECT_EQ(PlacesOf(SlotType::Bomb).size(), 2u);
    EXPECT_TRUE(PlacesOf(SlotType::Rainbow).empty());
    EXPECT_EQ(Stock(TwoBombs), 2);
    EXPECT_EQ(Stock(Rainbow), 2);
}

TEST_F(StartWindowsTest, BoughtPackagesAreSavedWithTheirPriceCountedUpAndChosen) {
    Visit(9, [](UserDataContainer& player) { player.boostersData.TryUsePackage(int(TwoBombs), 2); });
    // One short of the price: the 200 given later leave 110, so the package costs 90.
    The<PlayerProfile>().SetGold(89);
    OpenStartWindow();
    Tap("Booster0");
    AwaitWindow<BuyBoosterWindowModel>();
    Tap("BuyBoosterWindow/Buy");
    EXPECT_EQ(Stock(TwoBombs), 0);
    AwaitWindow<BankWindowModel>();
    CloseWindow();

    The<PlayerProfile>().SetGold(200);
    Tap("BuyBoosterWindow/Buy");
    AwaitWindow<StartLevelWindowModel>();
    // The number is counted up on the screen, and each value is awaited in turn, so a jump
    // straight to 3 would fail.
    for (const char* count : {"1", "2", "3"})
        Await(count, [&] { return TextOf("Booster0/Count") == count; }, 1);
    AwaitShown("Booster0/Check");

    Kill();
    OpenTown();
    EXPECT_EQ(Gold(), 110);
    EXPECT_EQ(Stock(TwoBombs), 3);
}

TEST_F(StartWindowsTest, TheRewardFollowsTheStory) {
    using enum SpecialContainerType;
    // An empty stage means that none is shown, and the last check ties the progress post to it:
    // level 9 has 2/3 and a post, level 5 has neither.
    const std::tuple<int, SpecialContainerType, std::string, std::string> cases[] = {
        {3, BuildingUnlock, "nameplate_gardenbed_1", "2/2"},
        {20, ExtraCoins, "money", ""},
        {5, Decoration, "gardenbed_decoration_1", ""},
        {9, BuildingUnlockStep, "nameplate_poultryyard_1", "2/3"},
        {55, BuildingUpgradeStep, "nameplate_poultryyard_2", "1/2"},
        {16, AreaUnlock, "area_wood", "3/3"}};
    for (const auto& [level, type, icon, stage] : cases) {
        SCOPED_TRACE(level);
        Visit(level);
        EXPECT_EQ(OpenStartWindow().GetInChildren<ILevelRewardContainer>()->Type(), type);
        EXPECT_EQ(Find("Award/Icon").Get<Image>()->Sprite()->name, icon);
        EXPECT_EQ(Sees("Award/Stage") ? TextOf("Award/Stage") : "", stage);
        EXPECT_EQ(Sees("Reward/Extra"), type == ExtraCoins);
        EXPECT_EQ(Sees("NewBuildingProgressView/Post"), !stage.empty());
    }
}

TEST_F(StartWindowsTest, AnAmuletsSlotTellsWhetherItIsClosedForSaleOrAtWork) {
    Visit(13);
    // The slot goes through three states, closed, for sale and at work. The window is opened anew
    // for each, after the data has changed.
    OpenStartWindow();
    Tap("Helpers/Amulet");
    Await("the tooltip", [&] { return Reads("turns up at level 15"); }, 1);
    CloseWindow();
    AwaitNoWindow();

    The<AmuletsContainer>().AddAmulet(BuildingType::PoultryYard, nullptr, {});
    OpenStartWindow();
    EXPECT_TRUE(Sees("Amulet/Buy"));
    EXPECT_FALSE(Sees("Amulet/Check"));
    CloseWindow();
    AwaitNoWindow();

    The<FreeAmuletsContentContainer>().Data.push_back(BuildingType::PoultryYard);
    OpenStartWindow();
    EXPECT_FALSE(Sees("Amulet/Buy"));
    EXPECT_TRUE(Sees("Amulet/Check"));
}

TEST_F(StartWindowsTest, AReminderOpensTheWindowAndWaitsForIt) {
    Visit(9);
    auto& handlers = The<ActionableHandlerContainer>();
    handlers.Handle({.ActionableType = ActionableType::SevenDay});
    // The task is kept because it tells whether the step still waits: it must not be done before
    // the window is closed.
    const Task<> step = handlers.ProcessActiveHandler();
    AwaitWindow<StartLevelWindowModel>();
    EXPECT_FALSE(step.IsDone());
    CloseWindow();
    Await("the step", [&] { return step.IsDone(); });
}

TEST_F(StartWindowsTest, AnotherTryStartsTheLevelAgainOrWithoutLivesLeadsHome) {
    Visit(9);
    StartLevelFromTown();
    const auto goals = GoalsIn(Find("LeftPanelUI/GoalView"));
    The<OpenStartGameWindowCommand>().Execute(int(TwoBombs), NoPackage, true);
    EXPECT_EQ(GoalsIn(AwaitWindow<StartGameWindowModel>()), goals);
    Tap("StartGameWindow/Play");
    // The old board is still there at first; without this, AwaitBoard could take it for the new
    // one.
    AwaitGone("LeftPanelUI");
    AwaitBoard();
    EXPECT_EQ(PlacesOf(SlotType::Bomb).size(), 2u);

    The<PlayerProfile>().AddLives(-5, LifeTargetTypes::Game);
    The<OpenStartGameWindowCommand>().Execute(int(TwoBombs), NoPackage, true);
    Tap("StartGameWindow/Play");
    AwaitScene(SceneType::Map);
    // The try that began took one; the one refused for want of lives took none.
    EXPECT_EQ(Stock(TwoBombs), 1);
}

TEST_F(StartWindowsTest, EveryThirdLossOffersTheLevelsBooster) {
    // With no Rainbow left, the first offer has to sell it. The second finds a stock and opens the
    // window for choosing instead.
    Visit(10, [](UserDataContainer& player) { player.boostersData.TryUsePackage(int(Rainbow), 2); });
    The<PlayerProfile>().SetGold(200);
    StartLevelFromTown();
    The<SituationalOfferService>().CalculateValues();
    EXPECT_FALSE(OfferAt(2));
    ASSERT_TRUE(OfferAt(3));
    AwaitWindow<BoosterOfferWindowModel>();
    Tap("BoosterOfferView/Buy");
    AwaitWindow<StartGameWindowModel>();
    EXPECT_EQ(Gold(), 90);
    EXPECT_TRUE(IsChosen("Booster1"));
    Tap("StartGameWindow/Play"); // while it is still counting
    AwaitGone("LeftPanelUI");
    AwaitBoard();
    // Three were bought and the start took one, although the count was still running on the
    // screen.
    EXPECT_EQ(Stock(Rainbow), 2);

    // The last offer came at the third loss, so the next is due at 3 + 3.
    EXPECT_FALSE(OfferAt(5));
    ASSERT_TRUE(OfferAt(6));
    AwaitWindow<BoosterSelectWindowModel>();
    Tap("BoosterSelectView/Buy");
    AwaitWindow<StartGameWindowModel>();
    EXPECT_TRUE(IsChosen("Booster1"));
    CloseWindow();
    AwaitScene(SceneType::Map);
}

TEST_F(StartWindowsTest, WhatIsAtWorkIsOfferedOnlyAfterItHasEnded) {
    Start(9);
    The<SituationalOfferService>().CalculateValues();
    // Rainbow works for an hour and the amulet of the poultry yard for free. Each is named as the
    // blocker in turn, and neither is offered meanwhile.
    Player().boostersData.AddPackage(int(Rainbow), 0, 3600);
    The<FreeAmuletsContentContainer>().Add(int(BuildingType::PoultryYard), BuildingType::PoultryYard);
    std::string& blocker = The<ILevelProvider>().BlockEntities["level_00009"];
    blocker = "Rainbow";
    EXPECT_FALSE(OfferAt(3));
    blocker = "Advantage_1";
    EXPECT_FALSE(OfferAt(4));
    Pass(std::chrono::hours(1));
    The<FreeAmuletsContentContainer>().Clear();
    // The refusals at 3 and 4 did not use up the offer, so it comes at 5, and the next at 5 + 3.
    EXPECT_TRUE(OfferAt(5));
    AwaitWindow<OfferAmuletWindowModel>();
    CloseWindow();
    AwaitWindow<StartGameWindowModel>();
    blocker = "Rainbow";
    EXPECT_TRUE(OfferAt(8));
    AwaitWindow<BoosterSelectWindowModel>();
}

TEST_F(StartWindowsTest, OffersGoOnWhereverTheGameEnds) {
    auto startAgain = [&] {
        PlayFor(0.1);
        Kill();
        Start(10);
    };
    Start(10);
    ASSERT_TRUE(OfferAt(3));
    startAgain();
    // The offer at the third loss is remembered through the kill, so the fifth is too early. The
    // sixth brings none, as it is not lost, and the seventh makes up for it.
    EXPECT_FALSE(OfferAt(5));
    The<Match3ProgressionWrapper>().UpdateLevelAttempts(1); // and the sixth isn't lost
    startAgain();
    EXPECT_TRUE(OfferAt(7));

    for (const char* event : {"a kitchen", "the next one"}) {
        startAgain();
        // An event counts for itself and from its beginning: both get their offer at the third
        // loss, whatever the level had before.
        The<Match3ProgressionWrapper>().SetScope(GameScope::CookingEvent);
        The<Match3ProgressionWrapper>().ClearEvent();
        The<SituationalOfferService>().CalculateValues();
        EXPECT_FALSE(OfferAt(2)) << event;
        EXPECT_TRUE(OfferAt(3)) << event;
    }
    startAgain();
    // Two losses after the seventh are too few and three are enough; the events in between have
    // not touched the level's count.
    EXPECT_FALSE(OfferAt(9)) << "the last one here was at the seventh";
    EXPECT_TRUE(OfferAt(10));
}

TEST_F(StartWindowsTest, ABlockerThatIsMissingOrUnreadableOffersNothing) {
    Start(9);
    The<SituationalOfferService>().CalculateValues();
    auto& blockers = The<ILevelProvider>().BlockEntities;
    EXPECT_EQ(blockers.at("level_00015"), "Advantage_1");
    EXPECT_EQ(blockers.at("level_00018"), "Bonus_2");
    Complaints.Expect("The offer of a level");
    // All are tried at the third loss, when an offer is due. None uses it up, as Bonus_2 shows at
    // the end by being offered at the same count.
    for (const char* blocker : {"None", "", "Turnip", "Bonus", "Advantage_x", "Advantage_77"}) {
        blockers["level_00009"] = blocker;
        EXPECT_FALSE(OfferAt(3)) << blocker;
    }
    // A blocker that can be read offers nothing either, once the player owns the amulet it names.
    Player().bonusesData.AddAmulet(int(BuildingType::PoultryYard));
    blockers["level_00009"] = "Advantage_1";
    EXPECT_FALSE(OfferAt(3)) << "he has that amulet";
    blockers.clear();
    EXPECT_FALSE(OfferAt(3));

    blockers["level_00009"] = "Bonus_2";
    SetBonusStock(BonusType::Broom, 0);
    EXPECT_TRUE(OfferAt(3));
    AwaitWindow<BuyBonusOfferWindowModel>();
}

} // namespace
} // namespace Tallow

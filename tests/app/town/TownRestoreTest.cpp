/*
 * Opens the town at chosen player levels and checks what it restores: the stage each building
 * shows, the levels kept in the containers, the camera and the tooltips. Several tests open the
 * town twice with a Quit between, because some changes reach the picture only on the next opening.
 * Others go to a board and come back, or spoil one asset or controller and check that the rest
 * still works. Whatever has to be in place for an opening, such as the prepared player, a replaced
 * asset or an expected complaint, is set before it.
 */
#include "tests/app/town/TownTest.h"

#include "app/Application.h"
#include "data/config/DataHolder.h"
#include "data/resources/NewDayTracker.h"
#include "match3/session/Match3Initer.h"
#include "town/map/MapController.h"
#include "town/map/characters/MapCharacter.h"
#include "town/map/controllers/EpisodeChangesController.h"
#include "ui/loading/ISceneIniters.h"
#include "ui/loading/LoadSceneCommands.h"

namespace Tallow {

using TownRestoreTest = TownTest;

TEST_F(TownRestoreTest, EveryLevelOfTheStoryOpensWithoutAComplaint) {
    OpenTown(1);
    const int levels = int(DataHolder::Instance().TryGetData<LevelEventsConfig>()->size());
    // Level 1 is open already, so the loop starts at 2 and runs one past the number of entries:
    // with 3 entries it opens 2, 3 and 4. The last pass is thus a player who has finished the
    // whole story.
    for (int level = 2; level <= levels + 1; ++level) {
        Quit();
        OpenTown(level);
        ASSERT_THAT(Complaints.Unexpected(), testing::IsEmpty()) << level;
    }
}

TEST_F(TownRestoreTest, AFirstVisitLeavesTheLevelsChangesToItsEvents) {
    PreparePlayer(11);
    OpenTown();
    EXPECT_EQ(StageShown(BuildingType::Gardenbed), "Level_2");
    // The picture lags behind the data here: the container already counts level 1 while the view
    // still shows Level_0. The second opening has no such gap.
    EXPECT_EQ(StageShown(BuildingType::PoultryYard), "Level_0");
    EXPECT_EQ(The<BuildingsContainer>().GetBuildingLevel(BuildingType::PoultryYard), 1);

    Quit();
    OpenTown();
    EXPECT_EQ(StageShown(BuildingType::PoultryYard), "Level_1");
}

TEST_F(TownRestoreTest, TheHomeGrowsWithTheDays) {
    PreparePlayer(6);
    OpenTown();
    EXPECT_EQ(StageShown(BuildingType::Home), "Level_0");
    The<NewDayTracker>().OnGiftTaken();
    Quit();
    OpenTown();
    EXPECT_EQ(StageShown(BuildingType::Home), "Level_1");
}

TEST_F(TownRestoreTest, AnEpisodeChangesWithTheLevelsBuilding) {
    OpenTown(7);
    EXPECT_FALSE(The<EpisodeStateContainer>().Changed());
    // Handing over the next level's info is enough to turn Changed to true; PrevType then gives
    // the building that was left.
    The<CurrentLevelInfoContainerWrapper>().SetInfo({BuildingType::PoultryYard, LevelType::Default, 8});
    EXPECT_TRUE(The<EpisodeStateContainer>().Changed());
    EXPECT_EQ(The<EpisodeStateContainer>().PrevType(), BuildingType::Gardenbed);
}

TEST_F(TownRestoreTest, AMissingStageCostsOnlyItself) {
    const char* objects = "Data/DataPacks/config/common/objects.json";
    // The pattern takes in the comma after the name, so the text stays valid JSON once the stage
    // number is put in.
    UseAsset(objects,
             Replace(Files::ReadAsset(objects), R"("Name": "Well",)", R"("Name": "Well", "Level": 99,)"));
    Complaints.Expect("Level_99");
    OpenTown(3);
    // Another building has to answer a tap as usual, which shows that the fault stayed with the
    // well.
    TapBuilding(BuildingType::PoultryYard);
    PlayFor(0.5);
    EXPECT_TRUE(Reads("Opens at level 11"));
}

TEST_F(TownRestoreTest, TheSceneCanBeOpenedWithNoGameAroundIt) {
    OpenTown(1);
    Application::Quit();
    Scenes::Load("Map");
    AwaitTown();
    EXPECT_EQ(StageShown(BuildingType::Home), "Level_0");
}

TEST_F(TownRestoreTest, AControllerThatFailsToStartStopsNoOther) {
    struct Faulty : BaseController {
        void OnInitialize() override {}
        void OnStart() override { throw Exception("Got up on the wrong side"); }
        void OnStop() override {}
        void OnDispose() override {}
    };
    OpenTown(1);
    Complaints.Expect("wrong side");
    const CreateControllerCommand maker;
    const auto root = maker.Create<MapController>();
    // The faulty controller is added ahead of the sound one. Its exception has to end as a
    // complaint inside Start, or the test would break off before the state is read.
    root->AddController(maker.Create<Faulty>()).AddController(maker.Create<EpisodeChangesController>());
    root->Start();
    EXPECT_EQ(root->GetController<EpisodeChangesController>().State(), ControllerState::Running);
}

TEST_F(TownRestoreTest, AfterALevelTheCameraIsWhereItWasLeft) {
    OpenTown(4);
    LookAt({-500, 300}, 700);
    AppScope().Run(LoadMatch3SceneCommand().ExecuteAsync(std::make_shared<Match3Initer>(LevelStart::Of(4))));
    AwaitBoard();
    // Without an initer the town comes back with the camera as it was. The next test passes the
    // one for a lost level, and there the camera goes to Hazel instead.
    AppScope().Run(LoadMapSceneCommand().ExecuteAsync(nullptr));
    AwaitScene(SceneType::Map);
    EXPECT_EQ(glm::vec2(Eye().Position()), glm::vec2(-500, 300));
    EXPECT_EQ(Eye().Zoom(), 700);
}

TEST_F(TownRestoreTest, ALostLevelLeadsBackToHazelNotToTheDecorationThatItBrought) {
    constexpr int Level = 24;
    PreparePlayer(Level, [&](UserDataContainer& player) { player.decorationSkinsData.FinishTutorial(1); });
    OpenTown();
    AppScope().Run(
        LoadMatch3SceneCommand().ExecuteAsync(std::make_shared<Match3Initer>(LevelStart::Of(Level))));
    AwaitBoard();
    AppScope().Run(LoadMapSceneCommand().ExecuteAsync(The<ISceneIniters>().MapAfterGame(Level, false)));
    AwaitScene(SceneType::Map);
    AwaitTown();
    EXPECT_EQ(glm::vec2(Eye().Position()), glm::vec2(AwaitHazel().CameraPosition()));
}

TEST_F(TownRestoreTest, ARoadCountsOnlyItsLeadingRequirements) {
    using enum BuildingType;
    OpenTown(11); // the garden at 2, the poultry yard at 1
    // The result is the index of the last requirement met before the first unmet one, or -1 if the
    // first already fails. In the second row the yard is met (0) and the barn is not, so the stage
    // stays 0 although the garden at 2 would satisfy its own entry.
    const std::pair<std::vector<BuildingDependency>, int> cases[] = {
        {{{Bridge, 1}, {Gardenbed, 0}}, -1},
        {{{PoultryYard, 1}, {Barn, 1}, {Gardenbed, 1}}, 0},
        {{{PoultryYard, 1}, {Gardenbed, 2}}, 1}};
    for (const auto& [requirements, stage] : cases)
        EXPECT_EQ(RoadsSwitchingController::StageOf(requirements, The<BuildingsContainer>()), stage);
}

TEST_F(TownRestoreTest, ATappedBuildingTellsWhatItWaitsFor) {
    using enum BuildingType;
    const std::tuple<int, BuildingType, const char*> cases[] = {
        {3, Gardenbed, "Ready at level 4"},    {3, PoultryYard, "Opens at level 11"},
        {5, Gardenbed, "at level 8"},          {9, Gardenbed, "at level 39"},
        {9, Silo, "Something tall"},           {70, HoneyShop, "It still has plans"},
        {100, Gardenbed, "As fine as it gets"}};
    for (const auto& [level, building, words] : cases) {
        Quit();
        OpenTown(level);
        TapBuilding(building);
        PlayFor(0.3);
        // The second tap comes while the words of the first may still be up. Exactly one reading
        // is allowed afterwards, so repeated taps must not pile up tooltips.
        TapBuilding(building);
        PlayFor(0.3);
        EXPECT_EQ(Sight::Reading(words).size(), 1u) << words;
        PlayFor(3);
        EXPECT_FALSE(Reads(words));
    }
}

} // namespace Tallow

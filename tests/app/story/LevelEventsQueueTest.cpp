/*
 * Drives the queue of a level's story events through trouble: bad records, windows opened in the
 * middle, a failing night, a town left halfway and a notification. Some tests replace the events
 * of level 3 through EnterWith, others play the game's own story at a chosen level. What happened
 * is read from Steps, the event types that ran, and Said, the lines that were spoken. Most of them
 * end with a check that the town can still be played.
 */
#include "analytics/notifications/NotificationLaunch.h"
#include "app/map/ReloadMapCommand.h"
#include "tests/app/analytics/AnalyticsLines.h"
#include "tests/app/story/StoryTest.h"
#include "ui/windows/CloseWindowCommand.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

struct LevelEventsQueueTest : StoryTest {
    static void OpenAWindow() { The<IOpenWindowCommand>().Execute<SoonWindowModel>(); }
    // The events are put in place before the town is entered, since entering is what starts them.
    void EnterWith(std::vector<LevelEvent> events) {
        UseStory(3, std::move(events));
        Reach(3);
        Enter();
    }
};

TEST_F(LevelEventsQueueTest, BadRecordsAndFailingStepsCostOnlyThemselves) {
    // The complaints are announced before the town is entered, because the bad records are met on
    // the way through it.
    for (const char* complaint :
         {"Text/Middle/cut_short", "Gardenbed/1/-1000", "wrong parameters from tutorial event",
          "ShowLocker \"Barn", "There is no locker area view for building (Bridge)"})
        Complaints.Expect(complaint);
    // The sound line stands last, so hearing it shows that the queue got past everything before
    // it. The analytics event comes twice: "5" lacks its second field and is complained about,
    // "5/start" is complete and must be logged.
    EnterWith({Event(Type::Dialogue, "Text/Middle/cut_short"), Event(Type::Decoration, "Gardenbed/1/-1000"),
               Event(Type::SendTutorAnalyticsEvent, "5"), Event(Type::ShowLocker, "Barn/false"),
               Event(Type::ConfirmAccountWindow, ""), Event(Type::UnlockArea, "Bridge/Bridge/false/1"),
               Event(Type::SendTutorAnalyticsEvent, "5/start"), Line("level_3_1")});
    PlayThroughTown();
    EXPECT_THAT(Steps, testing::IsSupersetOf({Type::UnlockArea, Type::ShowLevelTask}));
    EXPECT_THAT(Steps, testing::Not(Contains(Type::Decoration)));
    EXPECT_THAT(Said, ElementsAre("level_3_1"));
    EXPECT_THAT(AnalyticsLines("product"), Contains(HasSubstr("Tutorial step=5 reason=\"start\"")));
    ExpectPlayable();
}

// A line that a window interrupts is said again once the window has gone, so the first two lines
// stand twice in Said. The third is hidden by an event instead and stands there once.
TEST_F(LevelEventsQueueTest, AWindowTakesTheLineAwayUntilItIsGoneHoweverItGoes) {
    EnterWith({Line("level_3_1"), Line("level_4_1"), Line("level_4_2")});
    Await("her first line", [&] { return !Said.empty(); });
    OpenAWindow();
    PlayFor(5);
    EXPECT_FALSE(Sees("TextDialogueView"));
    EXPECT_EQ(Said.size(), 1u);
    CloseWindow();

    Await("her second line", [&] { return Said.back() == "level_4_1"; });
    OpenAWindow();
    The<IOpenWindowCommand>().Execute<LocalizationWindowModel>();
    PlayFor(1);
    The<ICloseWindowCommand>().Execute(true, 0); // the one that has paused never hides

    Await("her third line", [&] { return Said.back() == "level_4_2"; });
    PlayFor(0.5);
    EventsBus::Publish(HideDialogueEvent{.Immediately = true}); // no pause: it is not said again
    AwaitTown();
    EXPECT_THAT(Said, ElementsAre("level_3_1", "level_3_1", "level_4_1", "level_4_1", "level_4_2"));
    ExpectPlayable();
}

TEST_F(LevelEventsQueueTest, ABuildGoesOnBehindAWindowAndTheNextStepWaits) {
    Reach(4);
    Enter();
    PlayThroughTown([&] { return !Steps.empty() && Steps.back() == Type::Building; });
    AwaitNoWindow();
    PlayFor(0.5);
    OpenAWindow();
    PlayFor(10);
    EXPECT_EQ(StageShown(BuildingType::Gardenbed), "Level_1");
    // The build reached its stage behind the window, yet after ten seconds no further step has
    // begun.
    EXPECT_THAT(Steps, ElementsAre(Type::OnLevelOpened, Type::NewBuilding, Type::Building));
    CloseWindow();
    PlayThroughTown();
    EXPECT_THAT(Steps, Contains(Type::Building).Times(1));
    ExpectPlayable();
}

TEST_F(LevelEventsQueueTest, AWindowShowsTheStageThatItAnnounces) {
    for (const auto& [level, picture] :
         {std::pair(4, "gardenbed_context_1"), {54, "fruitstock_context_2"}, {57, "poultryyard_context_2"}}) {
        Reach(level);
        Enter();
        PlayThroughTown([&] { return Sees("Confetti"); });
        // The window at level 54 shows its picture on another object than the two others do.
        EXPECT_EQ(Find(level == 54 ? "Place/Banner" : "Showcase/Picture").Get<Image>()->Sprite()->name,
                  picture);
    }
}

TEST_F(LevelEventsQueueTest, ANightWhoseGiftFailsStillEnds) {
    Reach(3);
    UseStory(3, {Event(Type::NewDay, "1")}); // no day begins here
    Complaints.Expect("Error running queue.");
    Enter();
    PlayThroughTown();
    PlayFor(2);
    ExpectPlayable();
}

TEST_F(LevelEventsQueueTest, TheTownMayBeLeftAtAnyStep) {
    for (const char* sight : {"TextDialogueView", "NewDecorationWindow", "ChooseDecorPanel/Skin1",
                              "NewDayAwardScreenView", "NewDayScreen", "UpgradeHouseWindow"}) {
        SCOPED_TRACE(sight);
        // Each sight gets a data folder of its own, so no progress is carried over from the one
        // before. The slash is replaced because it would split the folder's name.
        UseDataFolder(Replace(sight, "/", "_"));
        Reach(6);
        Enter();
        PlayThroughTown([&] { return Sees(sight); });
        // The handle turns empty when the old scene is gone, which tells the next visit apart from
        // the one being left.
        const Handle<Scene> left = &Scenes::Active();
        ReloadMapCommand().Execute();
        Await("the next visit", [&] { return !left; });
        PlayThroughTown();
        ExpectPlayable();
    }
}

TEST_F(LevelEventsQueueTest, ANotificationBringsTheCameraToItsBuildingAfterTheStory) {
    Reach(3);
    Enter();
    PlayThroughTown();
    The<ActionableHandlerContainer>().Handle(
        {.ActionableType = ActionableType::BonusGenerator, .GeneratorId = int(BuildingType::Home)});
    // The notification is handled while the town is open; the reload gives the next visit the
    // chance to act on it.
    ReloadMapCommand().Execute();
    AwaitStep("PushNotificationEventProcessor");
    Await("its end", [] { return !The<ActionableHandlerContainer>().Pending(); });
    const glm::vec2 home = The<BuildingsContainer>().GetBuilding(BuildingType::Home).CameraPosition();
    EXPECT_LT(glm::distance(glm::vec2(Eye().Position()), home), 5);
}

} // namespace Tallow

/*
 * Checks who is told beforehand of a cooking event that he is still too low in level to play, and
 * what stays in the town afterwards. A test prepares the event for a player of some level, starts
 * the game with IsToldOnVisit and looks at the window, the icon and the saved announcement.
 * ChangeEvents alters the server's config while the game runs, so that the end of an event can
 * move or its id can change under an announcement already made.
 */
#include "data/config/ServerConfigProvider.h"
#include "data/story/LevelEventData.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/driver/VisitDeeds.h"

namespace Tallow {

namespace {

struct AnnouncementTest : PlayTest {
    static constexpr int FirstLevel = 17; // at which the kitchen is announced

    /// Starts into the town, and tells whether an event is announced there.
    bool IsToldOnVisit() {
        const auto isTold = [] {
            return std::ranges::count(OpenWindows(), "AnnouncementEventWindowModel") > 0;
        };
        Quit();
        EnterTown();
        // Stops at the announcement or at a free town, whichever comes first, so a visit without
        // an announcement ends too instead of waiting for a window that never opens.
        PlayThroughTown([&] { return isTold() || IsTownFree(); });
        return isTold();
    }
    static void ChangeEvents(const std::function<void(CookingEventsData&)>& change) {
        ServerConfig config = The<ServerConfigProvider>().ServerConfig();
        change(*config.data->cookingEvent);
        The<ServerConfigProvider>().SetConfig(config);
    }
    static const AnnouncementEventData& Saved() { return Player().announcementEventData; }
};

} // namespace

TEST_F(AnnouncementTest, APlayerBelowTheLevelIsToldOnceAndKeepsALockedIconThatLeadsOn) {
    KitchenDeeds::PrepareEvent(*this, FirstLevel);
    ASSERT_TRUE(IsToldOnVisit());
    AwaitWindow<AnnouncementEventWindowModel>();
    EXPECT_TRUE(Reads("Reach level 20"));
    Tap("AnnouncementEventWindow/Ok");
    PlayFor(0.5);
    EXPECT_THAT(OpenWindows(), testing::Not(testing::Contains("StartLevelWindowModel")));
    PlayThroughTown();

    // Read before the config changes, to have something to compare the moved end with.
    const int end = Saved().GetAnnouncedEventTime(AnnouncedEventType::Cooking);
    ChangeEvents([](auto& cooking) { cooking.events[KitchenDeeds::EventId].end += std::chrono::hours(1); });
    ASSERT_FALSE(IsToldOnVisit());
    // The event now ends an hour later, so the saved time moves by 3600 seconds, although the
    // player isn't told a second time.
    EXPECT_EQ(Saved().GetAnnouncedEventTime(AnnouncedEventType::Cooking), end + 3600);
    AwaitShown("CookingEventIconView/Lock");
    Tap("CookingEventIconView");
    Tap("AnnouncementEventWindow/Ok");
    AwaitWindow<StartLevelWindowModel>();

    // The same event under another id counts as a new one, so he is told again.
    ChangeEvents([](auto& cooking) {
        const auto same = cooking.events[KitchenDeeds::EventId];
        cooking.events = {};
        cooking.events[KitchenDeeds::EventId + 1] = same;
    });
    EXPECT_TRUE(IsToldOnVisit());
}

TEST_F(AnnouncementTest, WindowAndIconLeaveWhenTheTimeIsOver) {
    KitchenDeeds::PrepareEvent(*this, FirstLevel);
    ASSERT_TRUE(IsToldOnVisit());
    PlayThroughTown();
    Tap("CookingEventIconView");
    AwaitWindow<AnnouncementEventWindowModel>();
    ChangeEvents([](auto& cooking) { cooking.events[KitchenDeeds::EventId].end += std::chrono::hours(1); });
    // The end has moved by an hour while the window is open. After the original length one hour is
    // still left, so window and icon must stay; they go once that hour has passed as well.
    Pass(KitchenDeeds::EventLength);
    PlayFor(2);
    EXPECT_EQ(OpenWindows().size(), 1u);
    EXPECT_FALSE(Sight::Named("CookingEventIconView").empty());
    Pass(std::chrono::hours(1));
    PlayFor(2);
    EXPECT_THAT(OpenWindows(), testing::Not(testing::Contains("AnnouncementEventWindowModel")));
    EXPECT_TRUE(Sight::Named("CookingEventIconView").empty());
    EXPECT_FALSE(IsToldOnVisit());
    // The saved announcement is cleared too, so nothing of the old event is left in the player's
    // data.
    EXPECT_FALSE(Saved().IsAnnouncedEvent(AnnouncedEventType::Cooking));
}

TEST_F(AnnouncementTest, ALevelMaySpeakOfAnEventWithoutItsEnd) {
    PreparePlayer(12);
    EnterTown();
    // Held until the test ends, because the subscriptions last only as long as this vector.
    const std::vector<Subscription> others = VisitDeeds::Crowd(); // the story doesn't wait for room
    // The data holds a kind and a level, "Booster/16", but no end. The window therefore reads
    // "Reach level 16", shows no time left, and nothing is saved as announced.
    EventsBus::Publish(InsertIntoQueueEvent{0,
                                            {.Type = LevelEventType::AnnouncementEvent,
                                             .Data = "Booster/16",
                                             .SortingLayer = SortableQueueLayers::Default}});
    PlayUpTo<AnnouncementEventWindowModel>();
    PlayFor(2);
    EXPECT_TRUE(Reads("Reach level 16"));
    EXPECT_FALSE(Sees("AnnouncementEventWindow/TimeLeft"));
    EXPECT_FALSE(Saved().IsAnnouncedEvent(AnnouncedEventType::Booster));
    Tap("AnnouncementEventWindow/Ok");
    PlayThroughTown();
}

TEST_F(AnnouncementTest, WhoIsFarFromTheLevelOrHasReachedItIsNotTold) {
    // Level 16 is one below the first that is told and has no icon at all. At MinLevel the event
    // is open, so the icon is there without its lock and there is nothing to announce.
    for (const auto& [level, hasIcon] : {std::pair{FirstLevel - 1, false}, {KitchenDeeds::MinLevel, true}}) {
        KitchenDeeds::PrepareEvent(*this, level);
        EXPECT_FALSE(IsToldOnVisit()) << level;
        PlayFor(1);
        EXPECT_EQ(Sees("CookingEventIconView"), hasIcon) << level;
        EXPECT_FALSE(Sees("CookingEventIconView/Lock")) << level;
    }
}

} // namespace Tallow

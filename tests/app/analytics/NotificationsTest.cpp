/*
 * Puts a player at a chosen moment, makes him leave the game, and compares the notifications
 * planned for him with times on his own device. PlayUntilItIs has to come first in such a test, as
 * it sets the zone, the clock, the player's timers and the server's time together. Leaving plans
 * the notifications, and coming back or starting again clears them. Schedule reads the plan from
 * the device's side and so works after Quit, while Planned also needs the player of a running
 * game.
 */
#include "analytics/SharedAnalyticsData.h"
#include "analytics/notifications/NotificationController.h"
#include "analytics/notifications/NotificationLaunch.h"
#include "data/config/DataHolder.h"
#include "data/events/CookingEventProvider.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/ServerTime.h"
#include "tests/app/PlayTest.h"
#include "tests/app/analytics/AnalyticsLines.h"

namespace Tallow {
namespace {

using namespace std::chrono_literals;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;
using testing::StartsWith;

/// A player of level 9 who has accepted notifications, on a device that is two hours ahead of UTC.
struct NotificationsTest : PlayTest {
    static constexpr auto Zone = 2h;
    // The weekday matters: the lists below expect fixed weekdays after it, such as Friday the 12th
    // at 20:00 and Saturday the 13th at 11:00.
    static constexpr std::chrono::sys_days Wednesday = 2026y / 6 / 10;

    /// He has an offer for 20 hours, a generator for one, and all his lives in 50 minutes.
    void PlayUntilItIs(DateTime onTheDevice) {
        // The game counts in UTC, so noon on the device is 10:00 here. TimeOf adds the two hours
        // again.
        DateTime then = onTheDevice - Zone;
        SetTimeZone(Zone);
        Clock::SetDate(then - 1min);
        PreparePlayer(9, [now = DateTimeExtensions::ToIntDate(then)](UserDataContainer& player) {
            player.generalData.SetActivateNotification(true);
            player.generalData.SetIsDisableNotifications(false);
            // Timers are counted from the target moment, not from the clock, which is still a
            // minute behind. The generator began 600 seconds ago and takes 4200, so 3600 are left.
            // The lives are full after 3000 seconds.
            player.offers.AddOffer(1, now + 20 * 3600);
            player.workersData.AddTimer(
                {WorkersDataHelper::GetWorkerIdFromBonusType(BonusType::Basket), now - 600, 4200});
            player.playerData.SetProperty(GamePropertyNames::LivesCount, 3);
            player.playerData.SetProperty(GamePropertyNames::FullRecoveryTime, now + 3000);
        });
        Start(9);
        // The clock is set to the exact moment after the start, as the expected times are exact to
        // the second.
        Clock::SetDate(then);
        ServerTime::Init(DateTimeExtensions::ToIntDate(then));
    }

    // A new scheduler is made for each call and still finds the plan, so the plan does not live in
    // the object.
    static std::vector<ScheduledNotification> Schedule() { return LocalNotificationScheduler().Scheduled(); }
    static std::string TimeOf(const ScheduledNotification& one) {
        return FormatDate(DateTimeExtensions::ToDateTime(one.Due) + Zone, "%d %b %T");
    }
    // The times come in the order of planning, not sorted by date. The tests rely on that order,
    // also when they pick an entry by its index.
    static std::vector<std::string> Times() {
        std::vector<std::string> times;
        for (const auto& one : Schedule()) times.push_back(TimeOf(one));
        return times;
    }
    /// "10 Jun 12:50:00 notify_full_lives", of a game that still runs.
    static std::vector<std::string> Planned() {
        std::vector<std::string> lines = Times();
        // The key comes from the player's own list, matched by index. Both lists must hold the
        // same notifications in the same order, and at() throws if the player's is shorter.
        for (size_t i = 0; i < lines.size(); ++i)
            lines[i] += " " + Player().notificationsData.SceduledNotifications().at(i).Data.LocaleKey;
        return lines;
    }
    void Leave() { Scenes::SetFocus(false); }
};

TEST_F(NotificationsTest, ClosingTheGameAtNoon) {
    PlayUntilItIs(Wednesday + 12h);
    Quit();
    // The two-hour one would come at 14:00 but keeps four hours from the generator's 13:00, hence
    // 17:00. Noon plus 20 hours is 08:00, still night, so it moves to 09:00:01. The offer ends at
    // 08:00 and is announced two hours earlier.
    EXPECT_THAT(Times(),
                ElementsAre("10 Jun 12:03:00",                    // the first minutes
                            "10 Jun 13:00:00",                    // the generator, on time
                            "10 Jun 17:00:00",                    // two hours, put off behind it
                            "11 Jun 09:00:01", "12 Jun 09:00:01", // 20 and 40 hours, out of the night
                            "13 Jun 19:00:00", "17 Jun 19:00:00", // 3 and 7 days
                            "24 Jun 19:00:00", "01 Jul 19:00:00", "10 Jul 19:00:00", // 14, 21 and 30
                            "11 Jun 06:00:00", // the offer, night or not
                            "16 Jun 10:00:00", "14 Jun 12:00:00", "12 Jun 20:00:00",
                            "13 Jun 11:00:00",   // weekdays
                            "10 Jun 12:50:00")); // the lives
    EXPECT_EQ(Schedule().at(1).Title, "Tallowmere");
    EXPECT_EQ(Schedule().at(1).Text, "Work is done. Ready to pick up: Basket.");
    EXPECT_THAT(AnalyticsLines("product"),
                IsSupersetOf({StartsWith("Session Levels level_end=9 level_start=9 "),
                              StartsWith("Session Lives session_number=1 lives_start=3 lives_end=3 ")}));

    // Starting the game again takes back all that was planned.
    Start(8);
    EXPECT_THAT(Schedule(), IsEmpty());
}

TEST_F(NotificationsTest, ClosingTheGameLateAtNight) {
    PlayUntilItIs(Wednesday + 23h);
    Quit();
    // The generator is ready at midnight and moves to 09:00:01, and the two-hour one follows four
    // hours later. Plus 20 and 40 hours give 19:00 and 15:00, which are daytime and stay. At 23:00
    // the evening hour of 19:00 has passed, so the long ones slip by a day.
    EXPECT_THAT(Times(),
                ElementsAre("10 Jun 23:03:00", // he is still awake
                            "11 Jun 09:00:01", // the generator waits for the morning
                            "11 Jun 13:00:01", "11 Jun 19:00:00", "12 Jun 15:00:00", // 2, 20 and 40 hours
                            "14 Jun 19:00:00", "18 Jun 19:00:00", "25 Jun 19:00:00", "02 Jul 19:00:00",
                            "11 Jul 19:00:00", // each an evening later
                            "11 Jun 17:00:00", // the offer
                            "16 Jun 10:00:00", "14 Jun 12:00:00", "12 Jun 20:00:00",
                            "13 Jun 11:00:00",   // weekdays
                            "10 Jun 23:50:00")); // the lives
}

TEST_F(NotificationsTest, TheCalendarTheTownAndTheEventsHaveTheirSay) {
    PlayUntilItIs(std::chrono::sys_days(2026y / 3 / 4) + 12h);
    int now = ServerTime::ToUnixTimeSeconds();
    // The first date lies 2.5 hours back, so its two-hour mark was 30 minutes ago, within a stay
    // that began an hour ago.
    Player().generalData.SetFirstTimeNotificationDate(now - 9000);
    Player().generalData.InitializeDateTime =
        now - 3600; // so only the one of two hours fell due in this stay
    Player().generalData.SetIsGettingTreasure(false);
    Player().generalData.SetReadyTreasureTime(now + 9 * 3600);
    Player().offers.SetActiveDiscount(true);
    Player().offers.SetEndTimeDiscount(now + 3600);
    Player().bonusesData.AddGenerator(BuildingType::Mill, 1, now);
    The<CurrentLevelInfoContainerWrapper>().SetInfo({BuildingType::Mill});
    // Event 1 ends at 10:00 UTC, noon on the device, and is announced three hours before. Event 2
    // starts at 08:00 UTC, which is 10:00 there. The booster event asks for level 10, so this
    // player of level 9 must hear nothing of it.
    The<ServerConfigProvider>().SetConfig(FromJson<ServerConfig>(R"({"data": {"groupEvent": {
        "winnerEvent": {"minLevel": 9, "events": {"1": {"start": "2026-03-01", "end": "2026-03-05T10:00:00Z"},
                                                  "2": {"start": "2026-03-06T08:00:00Z", "end": "2026-03-09"}}},
        "boosterEvent": {"minLevel": 10, "events": {"1": {"start": "2026-03-06", "end": "2026-03-09"}}}}}})"));
    The<WinnersEventProvider>().SetCurrentEventId(1);
    Leave();

    // The treasure is ready nine hours after noon, at 21:00. The discount ends at 13:00 and is
    // announced half an hour before.
    EXPECT_THAT(Planned(),
                IsSupersetOf({"04 Mar 12:30:00 notify_first_session", "04 Mar 21:00:00 notify_treasure",
                              "08 Mar 10:00:00 notify_title", "01 Apr 12:00:00 notify_april",
                              "04 Mar 12:30:00 notify_discount", "05 Mar 09:00:00 notify_medals_finish",
                              "06 Mar 10:00:00 notify_medals_start"}));
    for (const char* absent : {"first_minutes", "blasts", "kitchen", "new_year", "bee_day"})
        EXPECT_THAT(Planned(), Not(Contains(HasSubstr(absent))));
    auto isOfTheMill = [](const Notification& one) {
        return one.Data.ActionableType == ActionableType::SevenDayBonus &&
               one.Data.GeneratorId == int(BuildingType::Mill);
    };
    // The mill's notifications are told by their type and building, and there must be exactly two.
    EXPECT_EQ(std::ranges::count_if(Player().notificationsData.SceduledNotifications(), isOfTheMill), 2);
}

/// Also one whom an older version let play on.
TEST_F(NotificationsTest, WhoHasWonTheLastLevelHearsOfNoOther) {
    PlayUntilItIs(Wednesday + 12h);
    Player().playerData.SetProperty(GamePropertyNames::Level, 105);
    Player().playerData.SetProperty(GamePropertyNames::LastLevelAttempt, 3);
    // Both events have the same dates and a minimum level he has passed. What differs is the
    // outcome: the blasts are still announced, the medals no longer.
    The<ServerConfigProvider>().SetConfig(FromJson<ServerConfig>(R"({"data": {"groupEvent": {
        "winnerEvent": {"minLevel": 9, "events": {"1": {"start": "2026-06-12", "end": "2026-06-14"}}},
        "boosterEvent": {"minLevel": 9, "events": {"1": {"start": "2026-06-12", "end": "2026-06-14"}}}}}})"));
    Leave();
    EXPECT_THAT(Planned(), Contains(HasSubstr("notify_blasts_start")));
    EXPECT_THAT(Planned(), Not(Contains(HasSubstr("notify_medals_start"))));
    for (const ScheduledNotification& one : Schedule()) EXPECT_THAT(one.Text, Not(HasSubstr("105")));
}

TEST_F(NotificationsTest, EveryTextOfThePackIsRealInEveryLanguage) {
    Start();
    std::set<std::string> keys;
    // The lambda is handed itself to walk nested values. Its return type is written out because it
    // could not be deduced while it calls itself.
    auto collect = [&](auto& self, const JsonValue& value) -> void {
        if (value.is_array())
            for (const JsonValue& item : value.get_array()) self(self, item);
        if (!value.is_object()) return;
        for (const auto& [key, item] : value.get_object()) {
            self(self, item);
            // Only filled texts count, and the tables hold them under an "android_" prefix. The
            // set keeps a key used twice from being checked twice.
            if ((key == "Title" || key == "Message") && item != "")
                keys.insert("android_" + std::string(item.as_string()));
        }
    };
    collect(collect, WriteJson(*DataHolder::Instance().TryGetData<NotificationsConfig>()));
    // Without this check an empty set would let the loop over the languages pass with nothing
    // tested.
    ASSERT_GT(keys.size(), 30u);
    // Buildings without a bonus yield no value and are skipped.
    for (BuildingType building : EnumValues<BuildingType>())
        if (auto bonus = BonusDataHelper::ConvertBuildingTypeToBonusType(building))
            keys.insert(Format("bonus_{0}", int(*bonus)));
    for (const LocalizationTable& table : The<ILocalizationLoader>().Load())
        for (const std::string& key : keys) EXPECT_TRUE(table.contains(key)) << key;
}

TEST_F(NotificationsTest, ComingBackOrSwitchingOffTakesAllBack) {
    PlayUntilItIs(Wednesday + 12h);
    auto& notifications = The<NotificationController>();
    LoseFocus();
    EXPECT_THAT(Schedule(), Not(IsEmpty()));
    GainFocus();
    EXPECT_THAT(Schedule(), IsEmpty());

    LoseFocus();
    // Switching off clears the plan at once, and the next loss of focus plans nothing either.
    notifications.DisableNotifications();
    EXPECT_THAT(Schedule(), IsEmpty());
    GainFocus();
    LoseFocus();
    EXPECT_THAT(Schedule(), IsEmpty());

    // Four days alone do not bring up the question; it also takes the five returns below. Once he
    // has agreed, it is not asked again and planning resumes.
    Player().notificationsData.ResetNotificationWindowData();
    Pass(std::chrono::days(4));
    EXPECT_FALSE(notifications.IsTimeToAsk());
    for (int session = 0; session < 5; ++session) GainFocus();
    EXPECT_TRUE(notifications.IsTimeToAsk());
    notifications.EnableNotifications();
    EXPECT_FALSE(notifications.IsTimeToAsk());
    LoseFocus();
    EXPECT_THAT(Schedule(), Not(IsEmpty()));

    Quit(); // without the focus: the session has ended already
    EXPECT_THAT(AnalyticsLines("product"), Contains(StartsWith("Session Levels")).Times(3));
}

TEST_F(NotificationsTest, ABuildersErrorLeavesNothingPlannedButThePlayerSaved) {
    PlayUntilItIs(Wednesday + 12h);
    NotificationsConfig pack = *DataHolder::Instance().TryGetData<NotificationsConfig>();
    // One empty list makes the choice of a Saturday text fail. The whole plan is then dropped, not
    // just Saturday's entry, while the session's end is still logged.
    pack.RegularSaturdayNotifications.clear();
    DataHolder::Instance().SetData(pack);
    Complaints.Expect("to choose from is empty");
    LoseFocus();
    EXPECT_THAT(Schedule(), IsEmpty());
    EXPECT_THAT(AnalyticsLines("product"), Contains(StartsWith("Session End Currency")));
}

TEST_F(NotificationsTest, TheOneThatOpensTheGameIsHeldForTheTown) {
    PlayUntilItIs(Wednesday + 12h);
    Quit();
    Pass(1h);
    // The id is read before the start, since starting clears the schedule. Entry 1 is the
    // generator's, due at 13:00, which is now.
    LocalNotificationScheduler::OpenedFrom = Schedule().at(1).Id;
    Start(8);

    const auto& pending = The<ActionableHandlerContainer>().Pending();
    // An ASSERT, because the lines after it look into the value.
    ASSERT_TRUE(pending);
    EXPECT_EQ(pending->ActionableType, ActionableType::BonusGenerator);
    EXPECT_EQ(pending->GeneratorId, int(BuildingType::Gardenbed));
    EXPECT_TRUE(SharedAnalyticsData::RunOnNotification);
    EXPECT_THAT(AnalyticsLines("product"),
                Contains(StartsWith(R"(Session Start start_trigger="homescreen" level=9 session_number=2)"))
                    .Times(1));

    Quit();
    // An id that belongs to no notification leaves nothing pending, and the flag of the start
    // before is false again.
    LocalNotificationScheduler::OpenedFrom = -5; // none of ours
    Start(8);
    EXPECT_FALSE(The<ActionableHandlerContainer>().Pending());
    EXPECT_FALSE(SharedAnalyticsData::RunOnNotification);
}

} // namespace
} // namespace Tallow

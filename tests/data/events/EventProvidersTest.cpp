/*
 * Checks which server events are open for a player, what a won or lost level earns in them, and
 * which levels the maps report. The fixture sets the clock, the level and the services; Configure
 * then hands the JSON below to ServerConfigProvider, from which the event providers take their
 * dates, levels and awards. Progress goes through wrappers whose scope decides whether the main
 * levels or those of the cooking event are counted. Tests move time with Clock::Pass and call
 * CheckSuitableEvents to have the current cooking event chosen anew.
 */
#include "data/events/CookingEventProvider.h"
#include "data/events/ServerEventsHelper.h"
#include "data/progress/MapProgression.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/ServerTime.h"
#include "tests/data/PlayerServices.h"

namespace Tallow {
namespace {

// Cooking event 4 has three levels where the others have ten, which rules it out. Event 9 is the
// tutorial, long past by its own dates. Its awards refer to 1 and 2, of which just 1 is defined,
// and that one contains an item of an unknown type. The medals are keyed by lost tries, with "-1"
// for numbers that are not listed.
constexpr const char* EventsOfJanuary = R"({"version": "7", "data": {
    "cookingEvent": {"minLevel": 20,
        "events": {
            "9": {"start": "2020-01-01", "end": "2020-01-02", "levels": [1,2,3,4,5,6,7,8,9,10], "isTutorial": true, "awards": {"3": 1, "6": 2}},
            "4": {"start": "2025-12-30", "end": "2026-01-09", "levels": [1,2,3]},
            "5": {"start": "2025-12-31", "end": "2026-01-02", "levels": [11,12,13,14,15,16,17,18,19,20]},
            "6": {"start": "2026-01-03", "end": "2026-01-05", "levels": [21,22,23,24,25,26,27,28,29,30]}},
        "awards": {"1": {"items": [{"type": "money", "count": 500}, {"type": "cake", "count": 1}]}}},
    "groupEvent": {
        "boosterEvent": {"minLevel": 15, "boosterTypes": {"dynamite": {"startCount": 12}},
            "events": {"3": {"start": "2025-12-31", "end": "2026-01-02", "booster": "dynamite"}}},
        "winnerEvent": {"minLevel": 16, "medals": {"0": 50, "1": 30, "-1": 10},
            "events": {"8": {"start": "2025-12-31", "end": "2026-01-02"}}}}}})";

/// A player of level 20, as the year 2026 begins.
class EventProviders : public PlayerServices {
protected:
    EventProviders() {
        ServerTime::Init(DateTimeExtensions::ToIntDate(Clock::UtcNow()));
        // High enough for the three kinds of event, whose minimum levels are 15, 16 and 20.
        user->playerData.SetProperty(GamePropertyNames::Level, 20);
        Register<ServerConfigProvider, BoosterEventProvider, WinnersEventProvider, CookingEventProvider,
                 Match3Progression, Match3EventProgression, Match3ProgressionWrapper, MapProgression,
                 EventProgression, MapProgressionWrapper>();
    }
    template <class... Service>
    void Register() {
        (Services->RegisterSingleton<Service>(), ...);
    }
    // Not part of the constructor, so that a test can also see the providers without a
    // configuration.
    void Configure() { Get<ServerConfigProvider>()->SetConfig(FromJson<ServerConfig>(EventsOfJanuary)); }
};

TEST_F(EventProviders, WithoutAConfigurationNothingOpens) {
    for (IEventsProvider* events : std::initializer_list<IEventsProvider*>{
             Get<BoosterEventProvider>().Get(), Get<WinnersEventProvider>().Get(),
             Get<CookingEventProvider>().Get()}) {
        // The largest int, a level that no player reaches, so missing data keeps the events
        // closed.
        EXPECT_EQ(events->MinLevel(), 2147483647);
        EXPECT_EQ(events->GetActiveEventId(), -1);
        EXPECT_FALSE(events->IsEventStarted());
    }
    EXPECT_FALSE(Get<CookingEventProvider>()->GetAwards());
}

TEST_F(EventProviders, TheConfigurationOutlivesTheRun) {
    Configure();
    // Reloading and then making a second provider shows that SetConfig saved the configuration and
    // did not just hold it in memory.
    Preferences::Reload();
    ServerConfigProvider next;
    EXPECT_EQ(next.ServerConfig().version, "7");
    EXPECT_EQ(next.ServerConfig().data->groupEvent->winnerEvent->events.at(8).end,
              Clock::UtcNow() + std::chrono::days(1));

    // Three spellings of one instant: 03:00 at an offset of +03:00 is midnight UTC. Text left over
    // after the date is an error.
    for (const char* text : {"2026-01-01T00:00:00Z", "2026-01-01 00:00:00", "2026-01-01T03:00:00.000+03:00"})
        EXPECT_EQ(FromJson<DateTime>(Format("\"{0}\"", text)), Clock::UtcNow()) << text;
    EXPECT_THROW(FromJson<DateTime>(R"("2026-01-01 at noon")"), JsonError);
}

TEST_F(EventProviders, AWinEarnsMedalsByItsTryAndALossCostsTheBlasts) {
    Configure();
    auto levels = Get<Match3ProgressionWrapper>();
    auto blasts = Get<BoosterEventProvider>();
    auto medals = Get<WinnersEventProvider>();
    // One win takes both calls, in this order.
    const auto win = [&] {
        levels->OnLevelWon();
        levels->OnLevelCompleted();
    };
    // Medals are not counted until the player has joined the event through SetCurrentEventId,
    // though it is already running.
    win();
    EXPECT_TRUE(medals->IsEmpty());

    blasts->SetCurrentEventId(blasts->GetActiveEventId());
    medals->SetCurrentEventId(medals->GetActiveEventId());
    EXPECT_EQ(blasts->CurrentBoosterType(), SlotType::Dynamite);
    // One lost try earns 30 and seven, which is not listed, the 10 of "-1". The win after the loop
    // has no lost tries and earns 50, together 90.
    for (int lostTries : {1, 7}) {
        levels->UpdateLevelAttempts(lostTries);
        win();
    }
    win(); // the next level counts its own tries
    EXPECT_EQ(medals->WonCount(), 30 + 10 + 50);
    EXPECT_EQ(medals->StartLevelFinished(), 1);

    // In the cooking scope a win still banks blasts but earns no medals, so those stay at 90.
    levels->SetScope(GameScope::CookingEvent);
    blasts->IncrementTempCount();
    win();
    // This blast is still temporary when the level is lost, so it goes, while the one banked by
    // the win before remains.
    blasts->IncrementTempCount();
    levels->OnLevelFailed();
    EXPECT_EQ(blasts->TempCount(), 0);
    EXPECT_EQ(blasts->WonCount(), 1) << "only the lost level's own blasts are gone";
    EXPECT_EQ(medals->WonCount(), 90);
    EXPECT_EQ(levels->GetLastLevel(), 2);
    // The four wins in the main scope lead from 20 to 24; the cooking win moved its own counter
    // from 1 to 2.
    EXPECT_EQ(user->playerData.GetLevel(), 24);
}

TEST_F(EventProviders, TheCookingTutorialStandsInForARunningEvent) {
    Configure();
    auto cooking = Get<CookingEventProvider>();
    auto steps = Get<Match3EventProgression>();
    ASSERT_EQ(cooking->CurrentEventId(), 9);
    // The tutorial borrows the end of event 5, the running one with enough levels. The configured
    // event 9 keeps its old end, as the next check shows.
    EXPECT_EQ(cooking->CurrentCookingEvent()->end, cooking->Events().at(5).end); // 4 has too few levels
    EXPECT_LT(cooking->CookingEventsConfig()->events.at(9).end, Clock::UtcNow());

    auto config = Get<ServerConfigProvider>();
    ServerConfig later = config->ServerConfig();
    // A configuration that arrives during the event moves the borrowed end as well.
    later.data->cookingEvent->events[5].end += std::chrono::hours(6);
    config->SetConfig(later);
    EXPECT_EQ(cooking->CurrentCookingEvent()->end, later.data->cookingEvent->events[5].end);

    // At level 4 three levels are done, which is the key "3" and so award 1. The cake is dropped
    // and the 500 money remain. At level 7 the key "6" leads to award 2, which is not defined.
    steps->SetLevel(4);
    ASSERT_EQ(cooking->GetAwards()->Awards.size(), 1u);
    EXPECT_EQ(cooking->GetAwards()->Awards[0].Count, 500);
    EXPECT_EQ(cooking->GetRewardIndex(), 0);
    // Checking again while the event runs must not reset its progress.
    cooking->CheckSuitableEvents();
    EXPECT_EQ(cooking->CurrentLevel(), 4);
    steps->SetLevel(7);
    EXPECT_FALSE(cooking->GetAwards()); // its award is missing
    // A step beyond the ten levels stays at the last one.
    steps->SetLevel(11);
    EXPECT_EQ(cooking->CurrentLevel(), 10);

    cooking->FinishEvent();
    // Event 5 is still within its dates, but it does not open once the tutorial is finished.
    cooking->CheckSuitableEvents();
    EXPECT_FALSE(cooking->IsEventStarted());

    // It is now 4 January, within event 6, whose first level is 21.
    Clock::Pass(3 * 86400);
    cooking->CheckSuitableEvents();
    EXPECT_EQ(cooking->CurrentLevel(), 21);
    // Exactly at its end the event does not yet count as passed; one second later it does.
    Clock::Pass(86400);
    EXPECT_FALSE(cooking->GetPassedUnfinishedEvent());
    Clock::Pass(1);
    EXPECT_TRUE(cooking->GetPassedUnfinishedEvent());
}

TEST_F(EventProviders, ADeveloperPlaysAnyCookingEventWithTenLevelsNow) {
    Configure();
    auto cooking = Get<CookingEventProvider>();
    cooking->FinishEvent();
    std::vector<int> chosen;
    // Forward from 9 the ids go 5, 6, 9 and back they go 6, 5, 9, wrapping at both ends. Event 4
    // is left out for its few levels.
    for (auto step : {&CookingEventProvider::GetNextEventId, &CookingEventProvider::GetPrevEventId})
        for (int i = 0; i < 3; ++i) {
            cooking->FakeEventId = (*cooking.*step)();
            cooking->CheckSuitableEvents();
            chosen.push_back(cooking->CurrentEventId());
            EXPECT_TRUE(cooking->IsEventStarted());
            // Holds even for event 9, which ended in 2020: a chosen event gets an end that lies
            // ahead.
            EXPECT_GT(cooking->CurrentCookingEvent()->end, Clock::UtcNow());
        }
    EXPECT_THAT(chosen, testing::ElementsAre(5, 6, 9, 6, 5, 9));
    cooking->FakeEventId = CookingEventProvider::NoFake;
    Clock::Pass(3 * 86400);
    cooking->CheckSuitableEvents();
    EXPECT_EQ(cooking->CurrentEventId(), 6);
}

TEST_F(EventProviders, TheNextEventGoesByIds) {
    auto in = [](int days) { return Clock::UtcNow() + std::chrono::days(days); };
    // After 5 comes the id 9, and after 9 nothing, which gives DateTime::min. The unknown 77 gives
    // the first id, 3, though its time is past. Without a current event the result is the first id
    // whose time lies ahead: 5, although 9 comes sooner.
    EventsSchedule events{{9, {in(4)}}, {3, {in(-1)}}, {5, {in(6)}}};
    using ServerEventsHelper::GetNextEventTime;
    EXPECT_EQ(GetNextEventTime(events, true, 5), in(4));
    EXPECT_EQ(GetNextEventTime(events, true, 9), DateTime::min());
    EXPECT_EQ(GetNextEventTime(events, true, 77), in(-1));
    EXPECT_EQ(GetNextEventTime(events, false, 0), in(6));
}

TEST_F(EventProviders, EachMapKnowsWhetherItsLevelIsNew) {
    auto map = Get<MapProgressionWrapper>();
    // Both wrappers need the same scope before OnMapLoaded, which settles whether the level is
    // new. Returning to level 20 later finds it already seen.
    auto load = [&](GameScope scope) {
        Get<Match3ProgressionWrapper>()->SetScope(scope);
        map->SetScope(scope);
        map->OnMapLoaded();
        return std::pair(map->GetCurrentLevel(), map->IsNewLevelOpened());
    };
    EXPECT_EQ(load(GameScope::Simple), std::pair(20, true));
    EXPECT_EQ(load(GameScope::CookingEvent), std::pair(1, true));
    EXPECT_EQ(load(GameScope::Preloader), std::pair(1, false));
    EXPECT_EQ(load(GameScope::Simple), std::pair(20, false));
}

} // namespace
} // namespace Tallow

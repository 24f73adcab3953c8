/*
 * Turns the loading of the game and the start and end of a session into named analytics events.
 * Some values come from the caller and others from live state, such as Gold(), Counters() and the
 * player's containers, read at the moment of the call, so the time of a call decides what it
 * reports. Session start and end share SendBonuses and SendBoosters, which gives both sides the
 * same keys. StartFirstLoading has to run before FinishFirstLoading, as the start time is kept in
 * SharedAnalyticsData between them.
 */
#include "analytics/events/AmplitudeEventsProvider.h"

#include "analytics/SharedAnalyticsData.h"

namespace Tallow {

// Serves both the start and the end of a session with only the name changed, so a key added here
// appears in both events and the two snapshots stay comparable. The bonuses are listed by hand: a
// new BonusType goes unreported until it is added.
void AmplitudeEventsProvider::SendBonuses(const std::string& name) {
    const BonusData& held = UserDataContainer->bonusesData;
    SendOfLevel(name, {{"basket", held.GetBonusCount(BonusType::Basket)},
                       {"rooster", held.GetBonusCount(BonusType::Rooster)},
                       {"broom", held.GetBonusCount(BonusType::Broom)}});
}

// Reports these three packages only, whereas LogEpisodeBuildingGetBoostersEvent walks every
// PackageType.
void AmplitudeEventsProvider::SendBoosters(const std::string& name) {
    const BoosterData& held = UserDataContainer->boostersData;
    SendOfLevel(name, {{"bombs", held.GetCountPackages(PackageType::TwoBombs)},
                       {"rainbow", held.GetCountPackages(PackageType::Rainbow)},
                       {"rnd", held.GetCountPackages(PackageType::RainbowAndDynamite)}});
}

// ---- Loading ----

void AmplitudeEventsProvider::StartFirstLoading() {
    // Kept in shared data for FinishFirstLoading to subtract; a second call restarts the
    // measurement.
    SharedAnalyticsData::FirstLoadingTime = ClientTime();
    Send("Start Loading");
}

void AmplitudeEventsProvider::FinishFirstLoading() {
    // The time is the difference of two ClientTime() readings: a start at 1000 and a finish at
    // 1012 send 12.
    Send("Finish Loading", {{"session_number", SessionNumber()},
                            {"time", ClientTime() - SharedAnalyticsData::FirstLoadingTime}});
}

void AmplitudeEventsProvider::LogAppOpenEvent() {
    SendOfLevel("App Open", {{"session_number", SessionNumber()}, {"day_number", General().GetDayInGame()}});
}

void AmplitudeEventsProvider::ClickGDPR(const std::string& reason) {
    Send("Click GDPR", {{"value", reason}, {"session_number", SessionNumber()}});
}

void AmplitudeEventsProvider::LogStartGameEvent(int sessionNumber) {
    // The number is the caller's here, while LogAppOpenEvent reads SessionNumber() itself.
    Send("Start Game", {{"session_number", sessionNumber}});
}

// ---- Sessions ----

void AmplitudeEventsProvider::LogSessionStartCommonEvent(const std::string& reason) {
    // Lifetime() goes out as life_time here but as lifetime in LogSessionStartCurrencyEvent, so a
    // query over both events needs both keys.
    Send(GetLevelPrefix() + "Session Start", {{"start_trigger", reason},
                                              {"level", GetLevel()},
                                              {"session_number", SessionNumber()},
                                              {"currency", Gold()},
                                              {"life_time", Lifetime()}});
}

void AmplitudeEventsProvider::LogSessionEndCommonEvent(const std::string& view) {
    Send(GetLevelPrefix() + "Session End", {{"screen", view},
                                            {"session_number", SessionNumber()},
                                            {"level", GetLevel()},
                                            {"time", General().GetSessionTime()}});
}

void AmplitudeEventsProvider::LogSessionStartCurrencyEvent() {
    SendOfLevel("Session Start Currency",
                {{"currency", Gold()}, {"session_number", SessionNumber()}, {"lifetime", Lifetime()}});
}

void AmplitudeEventsProvider::LogSessionStartBonusesEvent() { SendBonuses("Session Start Bonuses"); }

void AmplitudeEventsProvider::LogStartSessionBoostersEvent() { SendBoosters("Session Start Boosters"); }

void AmplitudeEventsProvider::LogSessionEndCurrencyEvent() {
    SendOfLevel(
        "Session End Currency",
        {{"currency", Gold()}, {"session_number", SessionNumber()}, {"time", General().GetSessionTime()}});
}

void AmplitudeEventsProvider::LogSessionEndBonusesEvent() { SendBonuses("Session End Bonuses"); }

void AmplitudeEventsProvider::LogSessionEndBoostersEvent() { SendBoosters("Session End Boosters"); }

void AmplitudeEventsProvider::LogSessionLevelsEvent(const std::vector<int>& levels) {
    // The end level is simply the level at the moment of the call: a session begun at 12 and now
    // at 15 sends level_start 12 and level_end 15. The games_count key carries the JSON made from
    // the list, not a number.
    Send(GetLevelPrefix() + "Session Levels", {{"level_end", GetLevel()},
                                               {"level_start", General().StartSessionLevel},
                                               {"games_count", GetJson(levels)},
                                               {"session_number", SessionNumber()}});
}

void AmplitudeEventsProvider::LogSessionCurrencyGetEvent(int currencyStart) {
    // The opening balance must be handed in, because Gold() gives only the current one. With 500
    // at the start and 650 now, the event carries both and leaves the difference to the reader.
    Send("Session Currency", {{"session_number", SessionNumber()},
                              {"currency_spent", Counters().CurrencyAllSpend()},
                              {"currency_earned", Counters().CurrencyAllGet()},
                              {"currency_start", currencyStart},
                              {"currency_end", Gold()},
                              {"currency_purchased", Counters().CurrencyAllPurchased()}});
}

void AmplitudeEventsProvider::LogSessionCurrencySpentEvent(int sessionNumber, int spentExtraMoves,
                                                           int spentBoosters, int spentOthers) {
    // The split is the caller's; nothing here checks that the three parts add up to the
    // currency_spent of LogSessionCurrencyGetEvent.
    Send("Session Currency Spent", {{"session_number", sessionNumber},
                                    {"spent_extra_moves", spentExtraMoves},
                                    {"spent_boosters", spentBoosters},
                                    {"spentOthers", spentOthers}});
}

void AmplitudeEventsProvider::LogSessionGamesEvent(int failCount, int winCount, int replayCount,
                                                   const std::vector<int>& m3LevelsPlayed) {
    Send("Session Games", {{"fail_count", failCount},
                           {"win_count", winCount},
                           {"replay_count", replayCount},
                           {"m3_levels_played", GetJson(m3LevelsPlayed)},
                           {"session_number", SessionNumber()},
                           {"total_m3", Counters().SessionGamesCount()}});
}

void AmplitudeEventsProvider::LogSessionGamesEvent() {
    // Feeds the logger's present totals to the overload above, which adds the session number and
    // the games counter, so both overloads send the same event.
    const auto& games = *Match3LevelsLogger;
    LogSessionGamesEvent(games.FailCount, games.WinCount, games.ReplayCount, games.GetLevels());
}

void AmplitudeEventsProvider::LogSessionContentEvent(const std::vector<int>& unlockedDecor,
                                                     const std::vector<int>& receivedBonus,
                                                     const std::vector<int>& receivedBoosters) {
    Send("Session Content", {{"session_number", SessionNumber()},
                             {"unlocked_decor", GetJson(unlockedDecor)},
                             {"received_bonus", GetJson(receivedBonus)},
                             {"received_boosters", GetJson(receivedBoosters)}});
}

void AmplitudeEventsProvider::LogSessionLivesEvent(int livesStart) {
    // Lives can also be gained, so lives_start minus lives_end need not equal the lives spent: 5
    // at the start, 2 gained and 4 spent leave 3.
    Send("Session Lives", {{"session_number", SessionNumber()},
                           {"lives_start", livesStart},
                           {"lives_end", Lives()},
                           {"lives_spent", Counters().TotalLivesSpend()}});
}

} // namespace Tallow

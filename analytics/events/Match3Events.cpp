/*
 * Sends what happens around a match-3 level, from the window before it through moves and purchases
 * to its end, and then the tutorial. Events with a fixed name and fixed values go through
 * SendOfLevel, which adds prefix and level. Those with the level or an id in their name, or with a
 * value that may be missing, build this themselves and call Send. Level Resource and the tutorial
 * events carry neither prefix nor level. The code only reads the player's state, except for the
 * flag in Match3LevelsLogger that keeps the currency event from going out twice.
 */
#include "analytics/events/AmplitudeEventsProvider.h"

#include "platform/core/Numbers.h"

namespace Tallow {

// ---- The start window and the running level ----

void AmplitudeEventsProvider::LobbyOpen(const std::string& trigger) {
    SendOfLevel("Lobby Open", {{"trigger", trigger}});
}

void AmplitudeEventsProvider::LobbyClose(const std::string& reason) {
    SendOfLevel("Lobby Close", {{"reason", reason}});
}

void AmplitudeEventsProvider::LogBoosterSelectEvent(PackageType boosterId) {
    SendOfLevel("Booster Select", {{"booster_id", EnumName(boosterId)}, {"lifetime", Lifetime()}});
}

void AmplitudeEventsProvider::LogBoosterDeselectEvent(PackageType boosterId) {
    SendOfLevel("Booster Deselect", {{"booster_id", EnumName(boosterId)}, {"lifetime", Lifetime()}});
}

void AmplitudeEventsProvider::LogStartLevelEvent(int attempt, int twoBombs, int rainbow, int dynamite,
                                                 int timeBetweenLevels) {
    // Built by hand because SendOfLevel takes a fixed list, to which no value can be added later.
    // The level and the prefix, which it would have supplied, must therefore be given here.
    EventParameters parameters{{"level", GetLevel()},
                               {"try", attempt},
                               {"two_bombs", twoBombs},
                               {"rainbow", rainbow},
                               {"dynamite", dynamite}};
    // At level 1 there is no previous level to measure from, so the key is left out. At level 2
    // with 30 passed, "time_from_prev" is 30. In the kitchen the kitchen's own level decides, so
    // its first level lacks the key too.
    if (GetLevel() > 1) parameters["time_from_prev"] = timeBetweenLevels;
    Send(GetLevelPrefix() + "Level Start", parameters);
}

void AmplitudeEventsProvider::BoosterSpent(const std::string& booster, int step) {
    SendOfLevel("Booster Spent", {{"booster", booster}, {"step", step}});
}

void AmplitudeEventsProvider::BonusSpent(const std::string& bonusId, int step) {
    SendOfLevel("Game Bonus", {{"bonus_id", bonusId}, {"step", step}});
}

void AmplitudeEventsProvider::ExtraMovesShow(const TaskProgress& taskProgress, int showCount) {
    SendOfLevel("Extra Moves Show", {{"task_progress", GetJson(taskProgress)}, {"show_count", showCount}});
}

void AmplitudeEventsProvider::ExtraMovesPurchase(const TaskProgress& taskProgress, int purchaseNumber,
                                                 int step) {
    SendOfLevel(
        "Extra Moves Purchase",
        {{"task_progress", GetJson(taskProgress)}, {"purchase_number", purchaseNumber}, {"step", step}});
}

void AmplitudeEventsProvider::GetSteps(int stepInfo, int price) {
    SendOfLevel("Get Steps", {{"step_info", stepInfo}, {"amount_spent", price}});
}

void AmplitudeEventsProvider::LogReshuffleEvent(int step, int number) {
    SendOfLevel("Reshuffle", {{"step", step}, {"play_time", number}});
}

void AmplitudeEventsProvider::LogLevelCancelEvent(bool spentLife) {
    SendOfLevel("Level Cancel", {{"life_spent", spentLife}});
}

void AmplitudeEventsProvider::SpendLife(int attemptNumber, int remainingLives) {
    SendOfLevel("SpendLife", {{"attempt_number", attemptNumber}, {"remaining_lives", remainingLives}});
}

void AmplitudeEventsProvider::GameMoves(int moves, int movesTimings, const std::string& result,
                                        int extraMoves) {
    SendOfLevel(
        "Game Moves",
        {{"moves", moves}, {"moves_timings", movesTimings}, {"result", result}, {"extra_moves", extraMoves}});
}

// ---- The end of a level ----

void AmplitudeEventsProvider::LogLevelEvent(bool win, const std::string& result, int steps, int extraMoves) {
    // The level is part of the name: level 12 gives "Level 12", or "CookingEvent Level 12" in the
    // kitchen. The extra moves go under one of two keys depending on the outcome, so an event
    // holds either "win_extra_moves" or "fail_extra_moves", never both.
    Send(Format("{0}Level {1}", GetLevelPrefix(), GetLevel()),
         {{"result", result}, {"steps", steps}, {win ? "win_extra_moves" : "fail_extra_moves", extraMoves}});
}

void AmplitudeEventsProvider::LogEndLevelEvent(int attempt, const std::string& reason, int steps,
                                               int timeToEnd, int stepsPurchased) {
    SendOfLevel("End Level", {{"try", attempt},
                              {"result", reason},
                              {"steps", steps},
                              {"time_to_end", timeToEnd},
                              {"steps_purchased", stepsPurchased}});
}

void AmplitudeEventsProvider::LogLevelCompleteEvent(int moves,
                                                    const std::vector<BoosterUseData>& boostersUsed,
                                                    bool bonusUsed,
                                                    const std::optional<std::string>& advantageActive,
                                                    int reward) {
    // The boosters are under "booster_used" here but under "boosters_used" in Level Fail, so a
    // query over both events needs both keys.
    SendOfLevel("Level Complete", {{"moves", moves},
                                   {"booster_used", GetJson(boostersUsed)},
                                   {"bonus_used", bonusUsed},
                                   {"advantage_active", WriteJson(advantageActive)},
                                   {"reward", reward}});
}

void AmplitudeEventsProvider::LogLevelFailEvent(const TaskProgress& taskProgress, int moves, int failNumber,
                                                std::optional<QuillEngine::AdvantageType> advantageActive,
                                                const std::vector<BoosterUseData>& boostersUsed) {
    // The enum's name is wrapped in an optional so that both branches of the choice have a common
    // type; a bare name and nullopt would not compile. The result then has the same form as the
    // optional name in Level Complete.
    SendOfLevel("Level Fail",
                {{"task_progress", GetJson(taskProgress)},
                 {"moves", moves},
                 {"fail_number", failNumber},
                 {"advantage_active",
                  WriteJson(advantageActive ? std::optional(EnumName(*advantageActive)) : std::nullopt)},
                 {"boosters_used", GetJson(boostersUsed)}});
}

void AmplitudeEventsProvider::LogLevelUpEvent(int currencyReceived) {
    // "currency" is the whole gold balance and "currency_received" only the gain. "bonus_count" is
    // the number of entries in the collection; its size is unsigned and is cast to the int used
    // for the other counts.
    SendOfLevel("Level Up", {{"currency", Gold()},
                             {"time", General().GetPlayTimeMinutes()},
                             {"session_count", Counters().SessionGamesCount()},
                             {"currency_received", currencyReceived},
                             {"bonus_count", int(UserDataContainer->bonusesData.Bonuses().size())}});
}

void AmplitudeEventsProvider::LogLevelCompleteCurrencyEvent(int currencySum) {
    SendOfLevel("LevelCompleteCurrency", {{"currency_sum", currencySum}});
}

void AmplitudeEventsProvider::LogLevelTimeEvent(const std::string& result, int extraMoves, int time) {
    SendOfLevel("Level Time", {{"result", result}, {"extra_moves", extraMoves}, {"time", time}});
}

void AmplitudeEventsProvider::LogLevelResourceEvent(int bonusSpent, int boosterSpent) {
    // Goes straight to Send, so nothing in this event tells which level it belongs to.
    Send("Level Resource", {{"bonus_spent", bonusSpent}, {"booster_spent", boosterSpent}});
}

void AmplitudeEventsProvider::LogGameAttemptEvents() {
    // Read once, so that both events rest on the same number of attempts.
    int attempts = Property(GamePropertyNames::LastLevelAttempt);
    SendOfLevel("Last Level Attempt", {{"count", attempts}});
    SendOfLevel("Last Level Attempt Sum", {{"count", LimitedSum(attempts, Counters().AttemptExitCount())}});
}

void AmplitudeEventsProvider::LogGameObstaclesEvent(const std::string& obstacleId, int obstacleCount,
                                                    int moveNumber) {
    SendOfLevel(
        "Game Obstacles",
        {{"obstacle_id", obstacleId}, {"obstacle_count", obstacleCount}, {"move_number", moveNumber}});
}

void AmplitudeEventsProvider::GameBalls(const std::string& ballId, int count) {
    SendOfLevel("Game Balls", {{"ball_is", ballId}, {"ball_count", count}});
}

void AmplitudeEventsProvider::LogGameX2Event(const std::string& x2Id, const std::string& result) {
    // An id of "A" gives "Game X2 A", after the prefix if there is one. Calling Send directly
    // keeps "x2_id" in front of "level", where SendOfLevel would put the level first. The result
    // is sent as "activation_type".
    Send(GetLevelPrefix() + "Game X2 " + x2Id,
         {{"x2_id", x2Id}, {"level", GetLevel()}, {"activation_type", result}});
}

void AmplitudeEventsProvider::LogGameAdvantageEvent(const std::string& advantageId,
                                                    const std::string& result) {
    SendOfLevel("Game Advantage", {{"advantage_id", advantageId}, {"result", result}});
}

void AmplitudeEventsProvider::LogBoosterUseEvent(BoosterUseData data, const std::string& gameResult) {
    // The same data goes out in the Game Boosters event, with the move under "step".
    SendOfLevel("Booster Use",
                {{"booster_id", EnumName(data.Type)}, {"move", data.Move}, {"result", gameResult}});
}

void AmplitudeEventsProvider::LogLevelBoosterEvent(BoosterUseData data, const std::string& gameResult) {
    SendOfLevel("Game Boosters",
                {{"booster_id", EnumName(data.Type)}, {"step", data.Move}, {"result", gameResult}});
}

void AmplitudeEventsProvider::LogLevelBonusEvent(BonusUseData data, const std::string& result) {
    SendOfLevel("Game Bonus", {{"bonus_id", EnumName(data.Type)}, {"step", data.Move}, {"result", result}});
}

void AmplitudeEventsProvider::LogLevelMovesEvent(float averageTime, const std::string& result) {
    // JSON has no number for NaN, which an average over nothing (0/0) yields, so it is spelled
    // out. Other averages are written with one decimal, 2.34 as "2.3". The value is thus text in
    // either case, and its type never changes between events.
    std::string average = std::isnan(averageTime) ? "NaN" : Format("{0:0.0}", averageTime);
    SendOfLevel("Game Moves", {{"average", average}, {"result", result}});
}

void AmplitudeEventsProvider::LogLevelMatchesEvent(int targetMatches, int otherMatches,
                                                   const std::string& result) {
    SendOfLevel("Game Matches", {{"target", targetMatches}, {"other", otherMatches}, {"result", result}});
}

void AmplitudeEventsProvider::LogLevelCurrencyEvent(const std::string& endType) {
    // The exchange sets the flag and returns its old value. The first call finds false and goes
    // on; the next finds true and returns. The flag is set before the sending, so an event that
    // fails is not tried again. Nothing here clears it, so it has to be false again before the
    // next level can report.
    if (std::exchange(Match3LevelsLogger->SendLevelCurrencyEvent, true)) return;
    // There are no spaces around the number: level 7 gives "Level7Currency", in the kitchen
    // "CookingEvent Level7Currency". The level is repeated as a value so that it can be read
    // without taking the name apart.
    Send(Format("{0}Level{1}Currency", GetLevelPrefix(), GetLevel()),
         {{"amount", Match3LevelsLogger->LevelCurrencyAmount()},
          {"level", GetLevel()},
          {"end_type", endType}});
}

// ---- The tutorial ----

void AmplitudeEventsProvider::LogTutorialStepEvent(int step, const std::string& reason) {
    // This network receives whatever step and reason it is given, while the attribution and social
    // networks pick out the end of the tutorial.
    Send("Tutorial", {{"step", step}, {"reason", reason}});
}

void AmplitudeEventsProvider::LogTutorialLevelStartEvent(int time) {
    Send("Tutorial Level Start", {{"time_since_launch", time}});
}

void AmplitudeEventsProvider::LogTutorialLevelEndEvent(const std::string& method, bool exitToMap, int time) {
    Send("Tutorial Level End", {{"method", method}, {"exit_to_map", exitToMap}, {"time", time}});
}

} // namespace Tallow

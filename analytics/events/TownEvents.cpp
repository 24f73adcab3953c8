/*
 * Reports what happens in the town: buildings and decor, workers and their boosts, achievements,
 * daily rewards and lives. Callers pass the ids, and the methods add totals from Counters(),
 * General() and the player's data as they stand at that moment, so a counter must be raised before
 * the call if it is to include the current action. One finished episode building is described by
 * four separate events, for the building, currency, lives and boosters, which are joined by
 * building_id. Some events carry an id in their name and others only among their values, which
 * decides how they can be grouped.
 */
#include "analytics/events/AmplitudeEventsProvider.h"

namespace Tallow {

// Common to gaining an episode building and raising its level, so both events keep the same keys.
// The session_count value is the games counter, not a number of sessions.
void AmplitudeEventsProvider::SendBuilding(const std::string& name, const std::string& buildingId,
                                           int m3Played) {
    SendOfLevel(name, {{"building_id", buildingId},
                       {"lifetime", Lifetime()},
                       {"session_count", Counters().SessionGamesCount()},
                       {"m3_played", m3Played}});
}

// ---- Buildings ----

void AmplitudeEventsProvider::LogDecorGetEvent(int decorId) {
    SendOfLevel("Decor Get", {{"decor_id", decorId}, {"lifetime", Lifetime()}});
}

void AmplitudeEventsProvider::LogEpisodeBuildingGetEvent(const std::string& buildingId, int m3Played) {
    SendBuilding("Episode Building Get", buildingId, m3Played);
}

void AmplitudeEventsProvider::LogEpisodeBuildingGetCurrencyEvent(const std::string& buildingId) {
    // Free, spent and purchased gold are kept apart so that none has to be worked out from the
    // others. The free part comes from CurrencyGetGame(), while the currency_earned of
    // LogSessionCurrencyGetEvent comes from CurrencyAllGet(), so the two figures are not
    // interchangeable.
    SendOfLevel("Episode Building Get - Currency",
                {{"building_id", buildingId},
                 {"currency_get_free", Counters().CurrencyGetGame()},
                 {"currency_spent", Counters().CurrencyAllSpend()},
                 {"currency_purchased", Counters().CurrencyAllPurchased()}});
}

void AmplitudeEventsProvider::LogEpisodeBuildingGetLivesEvent(const std::string& buildingId) {
    SendOfLevel("Episode Building Get - Lives", {{"building_id", buildingId},
                                                 {"lives_spent", Counters().TotalLivesSpend()},
                                                 {"lives_get", Counters().LivesAllGet()},
                                                 {"current_lives", Lives()}});
}

void AmplitudeEventsProvider::LogEpisodeBuildingGetBoostersEvent(const std::string& buildingId) {
    OrderedMap<int, int> held;
    // Every package type gets an entry, including those the player has none of, so a new
    // enumerator is reported without a change here. The key is the enumerator's number: a type
    // numbered 3 with 2 packages held becomes 3 to 2. Renumbering PackageType would therefore
    // change the meaning of the keys.
    for (PackageType type : EnumValues<PackageType>())
        held[int(type)] = UserDataContainer->boostersData.GetCountPackages(type);
    // The map is written to JSON first so that it travels as a single value beside the plain
    // numbers.
    SendOfLevel("Episode Building Get - Boosters", {{"building_id", buildingId},
                                                    {"boosters_spent", Counters().CurrencySpentBoosters()},
                                                    {"boosters_get", Counters().BoosterPurchaseCounter()},
                                                    {"current_boosters", WriteJson(held)}});
}

void AmplitudeEventsProvider::LogEpisodeBuildingLevelUpEvent(const std::string& buildingId, int m3Played) {
    SendBuilding("Episode Building Level Up", buildingId, m3Played);
}

void AmplitudeEventsProvider::LogMainBuildingLevelUpEvent(int m3Played) {
    // Does not go through SendBuilding, because there is no building id to give.
    SendOfLevel("Main Building Level Up", {{"lifetime", Lifetime()},
                                           {"session_count", Counters().SessionGamesCount()},
                                           {"m3_played", m3Played}});
}

// ---- Workers and amulets ----

void AmplitudeEventsProvider::LogBonusGeneratorPopupShow(const std::string& workerKey,
                                                         const std::string& source) {
    // The worker's key becomes part of the event name, so every worker has an event of its own:
    // the key "Cook" gives "Cook Bonus Generator Popup Show". An empty key would leave the name
    // starting with a space.
    SendOfLevel(workerKey + " Bonus Generator Popup Show", {{"interface", source}});
}

void AmplitudeEventsProvider::LogBonusGeneratorActivate(const std::string& workerKey,
                                                        const std::string& source,
                                                        const std::string& activationType) {
    // The key goes both into the name and into bonus_id, so activations can be grouped across
    // workers without taking the names apart. The count and the first-time flag are read now, so
    // the moment of the call relative to their update decides what they say.
    Send(GetLevelPrefix() + workerKey + " Bonus Generator Activate",
         {{"bonus_id", workerKey},
          {"level", GetLevel()},
          {"interface", source},
          {"activation_type", activationType},
          {"activation_count", Counters().ActivateGeneratorsCount()},
          {"is_first_activation", General().IsFirstTimeWorkerActivate()}});
}

void AmplitudeEventsProvider::BonusCollected(const std::string& bonusId) {
    Send(GetLevelPrefix() + "Bonus Collected", {{"bonus_id", bonusId}, {"level", GetLevel()}});
}

void AmplitudeEventsProvider::LogGetBonusFromGeneratorEvent(BonusType bonus, int endTime) {
    // The idle time is how long the bonus waited after endTime: ready at 900 and taken at 960
    // gives 60. An endTime still ahead of ClientTime() gives a negative value, which is sent as it
    // is.
    SendOfLevel("Bonus Get", {{"idle_time", ClientTime() - endTime},
                              {"bonus_id", EnumName(bonus)},
                              {"count", Counters().GetBonusesFromGenerator()}});
}

void AmplitudeEventsProvider::LogX2PopupShow(const std::string& x2Id, const std::string& source) {
    SendOfLevel(x2Id + " X2 Popup Show", {{"interface", source}});
}

void AmplitudeEventsProvider::LogX2ActivateEvent(const std::string& x2Id, const std::string& source,
                                                 const std::string& activationType) {
    // Here the id ends the name, while LogX2PopupShow puts it first: for the id "Gold" the names
    // contain "X2 Activated Gold" and "Gold X2 Popup Show".
    Send(GetLevelPrefix() + "X2 Activated " + x2Id,
         {{"x2_id", x2Id},
          {"level", GetLevel()},
          {"interface", source},
          {"activation_type", activationType},
          {"activation_count", Counters().ActivateX2Count()},
          {"is_first_activation", General().IsFirstTimeWorkerActivate()}});
}

void AmplitudeEventsProvider::LogAdvantagePopupShow(const std::string& advantageId,
                                                    const std::string& source) {
    SendOfLevel(advantageId + " Advantage Popup Show", {{"interface", source}});
}

void AmplitudeEventsProvider::LogAdvantageActivate(const std::string& advantageId, const std::string& source,
                                                   const std::string& activationType) {
    // The name stays the same for all advantages and the id is only a value, unlike the popup
    // event above, which has one name for each id.
    Send(GetLevelPrefix() + "Advantage Activated", {{"advantage_id", advantageId},
                                                    {"level", GetLevel()},
                                                    {"interface", source},
                                                    {"activation_type", activationType},
                                                    {"activation_count", Counters().ActivateAdvantageCount()},
                                                    {"lifetime", Lifetime()}});
}

// ---- Achievements, presents and lives ----

void AmplitudeEventsProvider::LogAchievementEvent(int id, int stage) {
    SendOfLevel(
        Format("Achievement {0}", id),
        {{"achievement_step", stage}, {"play_time", General().StartSessionTime}, {"lifetime", Lifetime()}});
}

void AmplitudeEventsProvider::LogAchievementReceivedEvent(int achievementId, bool rewardReceived) {
    Send("Achievement Received", {{"achievement_id", achievementId}, {"reward_received", rewardReceived}});
}

void AmplitudeEventsProvider::LogAchievementsOpenEvent(const std::string& action, int receivedId) {
    // Under reward_received this event carries an id, whereas LogAchievementReceivedEvent sends a
    // yes or no under the same key.
    Send("Achievements Open", {{"action", action}, {"reward_received", receivedId}});
}

void AmplitudeEventsProvider::LogAchievementClaimEvent(int achievementId, const std::string& interface) {
    Send("Achievement Claim", {{"achievement_id", achievementId}, {"interface", interface}});
}

void AmplitudeEventsProvider::DailyGet(int day, int getCount) {
    Send("Daily Get", {{"day", day}, {"count", getCount}});
}

void AmplitudeEventsProvider::LogDayCompleteEvent(const NewDayAwardData& rewardsList, bool rewardReceived) {
    OrderedMap<std::string, int> rewards;
    // Awards of the same kind are added up under one key, so Gold entries of 50 and 100 become
    // Gold 150. Items of other content types are left out, and with no awards the event still goes
    // out with an empty map.
    for (const AwardItemData& item : rewardsList.Awards) {
        if (item.AwardType == ContentType::Gold) rewards["Gold"] += item.Count;
        // An item's Id has meaning only together with its AwardType, so the type is checked before
        // the Id is cast to an enum.
        if (item.AwardType == ContentType::Booster)
            rewards["booster id = " + EnumName(PackageType(item.Id))] += item.Count;
        if (item.AwardType == ContentType::Bonus)
            rewards["bonus id = " + EnumName(BonusType(item.Id))] += item.Count;
    }
    Send("Day Complete", {{"reward_received", rewardReceived}, {"rewards_list", GetJson(rewards)}});
}

void AmplitudeEventsProvider::LogGetLifeEvent(const std::string& source, int amount,
                                              const std::string& senderId, const std::string& receiverId) {
    // The order of the arguments differs from LogSendLifeEvent, which takes the receiver first.
    // Both ids are texts, so the compiler will not notice a swap.
    Send("Get Life",
         {{"source", source}, {"amount", amount}, {"sender_id", senderId}, {"receiver_id", receiverId}});
}

void AmplitudeEventsProvider::LogSendLifeEvent(const std::string& receiverId, int amount,
                                               const std::string& senderId) {
    Send("Send Life", {{"receiver_id", receiverId}, {"amount", amount}, {"sender_id", senderId}});
}

void AmplitudeEventsProvider::LogTreasureCollectEvent(int levelTime, const std::string& trigger,
                                                      int playtime) {
    Send("TreasureCollect", {{"level_time", levelTime}, {"trigger", trigger}, {"play_time", playtime}});
}

} // namespace Tallow

/*
 * Declares the sender of the product events, with the small private readers that fill in what
 * callers do not pass. Two paths lead to the network: Send takes a finished name and its values,
 * while SendOfLevel first adds the prefix and the level and then calls Send. Prefix and level both
 * depend on IsCooking, which asks for the current scope anew each time. An event of a level must
 * therefore be sent before the scope changes, or it is counted under the wrong kind of level.
 */
#pragma once
#include "analytics/SessionCounters.h"
#include "analytics/events/BaseEventsProvider.h"
#include "data/resources/DaysDataContainer.h"

namespace Tallow {

/// A special chip that went off, and in which move.
struct BoosterUseData {
    // The empty braces give the enum its zero value, so a default-made object never holds an
    // indeterminate type.
    SlotType Type{};
    int Move = 0;
};
// Lists the members for reflection, which plain C++ lacks. Vectors of this struct are turned into
// JSON for the Level Complete and Level Fail events, so a new field has to be named here as well
// before code that walks the described members can see it.
BOOST_DESCRIBE_STRUCT(BoosterUseData, (), (Type, Move))

/// A bonus that was used, and in which move.
struct BonusUseData {
    // LogLevelBonusEvent sends the two fields one by one, so this struct needs no description of
    // its members as BoosterUseData does.
    BonusType Type{};
    int Move = 0;
};

/// The catalogue of the product analytics: a function for each event, which sends it at once and never stops
/// its caller. The caller passes what only he knows; the rest is read from the player's state, and left as it
/// is. In the kitchen, events of a level carry a prefix and the kitchen's level.
class AmplitudeEventsProvider : public BaseEventsProvider {
public:
    /// What is left of each goal, by its name.
    using TaskProgress = OrderedMap<std::string, int>;

    // The network chosen here is kept as a constant in the base class, and its Send functions
    // address that network alone.
    AmplitudeEventsProvider() : BaseEventsProvider(NetworkTypes::Amplitude) {}

    // Hands over only the network; no property is gathered or passed here.
    void SetUserProperties() { AnalyticsService->SetUserPropertiesFromNetwork(Network); }

    // ---- The account ----
    void LogAuthorizationEvent(bool success);
    // The caller gives the id and the source. Model, system version and kind of connection are
    // taken from the device during the call, so they describe the moment of registration.
    void CreateProfile(int profileId, const std::string& source);
    void EnterName(const std::string& name);
    // fbId matters only when isWasSocial is true; otherwise it is ignored and may be anything.
    void UpdateProfile(int profileId, const std::string& reason, bool isWasSocial, const std::string& fbId);
    void FacebookLogin(const std::string& source, int session, const std::string& socialId);
    // Has the same shape as FacebookLogin, but the id travels as "apple_id" and not as "fb_id".
    void AppleLogin(const std::string& source, int session, const std::string& appleId);
    void FacebookLogout(const std::string& source, int session, const std::string& socialId);
    void ProfileDelete(bool deleteSuccess, int profileId);
    void ProfileSync(const std::string& selectedProfile, const std::string& profileId);

    // ---- Settings and windows ----
    void ShowSettingsWindow();
    void LogShowSynchronizationWindowEvent();
    void SettingsAction(const std::string& action);
    // The player's lifetime in minutes is added to the two arguments.
    void LogShowDailyMissionWindowEvent(int day, const std::string& source);
    void LogShowLivesWindowEvent(const std::string& source);
    void LogDialogShowEvent(const std::string& key, int time);

    // ---- Offers ----
    void OfferPurchase(int showCount, const std::string& offerId, int purchaseTime, int sessionTime,
                       const std::string& triggerInterface);
    void OfferStart(const std::string& startTrigger, const std::string& offerId, int lifetime, int playtime);
    void OfferShow(const std::string& showTrigger, const std::string& offerId);
    void OfferClose(const std::string& offerId, const std::string& closeReason);
    void LogOfferEndEvent(int offerId, int showCount);
    void LogOneTimeShowEvent(int number);
    void LogOneTimePurchaseEvent(int oneTimeNumber);
    void LogOfferPurchaseEvent(int timeSinceStart, int showCount, const std::string& view);
    void LogSituationalShowEvent(const std::string& type, const std::string& entity);
    void LogSituationalPurchaseEvent(const std::string& type, const std::string& entity, bool discount);

    // ---- The bank and gold ----
    void BankShow(const std::string& source, int currency);
    void LogOpenBigBangEvent();
    void BankPurchase(int packId, const std::string& trigger, int currencyBalance, int sessionTime,
                      int sessionNumber, int lifeTime);
    /// Before the purchase is counted.
    void LogPurchaseRealEvent(bool purchaseValid, int packId, const std::string& bundleId,
                              const std::string& currency, const std::string& usdPrice);
    void LogPurchaseFailEvent(int packId, const std::string& reason, int failTime);
    void SpendCurrency(const std::string& purchaseType, const std::string& source, const std::string& itemId,
                       int count);
    void LogSoftPurchaseEvent(const std::string& item);
    void LogBoosterPurchaseEvent(PackageType type, const std::string& place);
    void LogBoosterReceivedEvent(const std::string& source, const std::string& boosterId,
                                 const std::string& price, int count);
    void LogGetCurrencyEvent(const EventParameters& values);

    // ---- The start window and the running level ----
    void LobbyOpen(const std::string& trigger);
    void LobbyClose(const std::string& reason);
    // The booster is sent by its name together with the player's lifetime in minutes, and so is a
    // deselected one.
    void LogBoosterSelectEvent(PackageType boosterId);
    void LogBoosterDeselectEvent(PackageType boosterId);
    // The three counts are sent even when they are zero. timeBetweenLevels is used only above
    // level 1, so a caller without an earlier level can pass any number for it.
    void LogStartLevelEvent(int attempt, int twoBombs, int rainbow, int dynamite, int timeBetweenLevels);
    void BoosterSpent(const std::string& booster, int step);
    // Shares the event name "Game Bonus" with LogLevelBonusEvent. Only that one adds a "result",
    // which is how the two can be told apart in the data.
    void BonusSpent(const std::string& bonusId, int step);
    // The goals travel as one JSON text under "task_progress", not as separate values of the
    // event.
    void ExtraMovesShow(const TaskProgress& taskProgress, int showCount);
    void ExtraMovesPurchase(const TaskProgress& taskProgress, int purchaseNumber, int step);
    void GetSteps(int stepInfo, int price);
    void LogReshuffleEvent(int step, int number);
    void LogLevelCancelEvent(bool spentLife);
    void SpendLife(int attemptNumber, int remainingLives);
    // Shares the event name "Game Moves" with LogLevelMovesEvent. This one carries "moves" and
    // "moves_timings", the other "average".
    void GameMoves(int moves, int movesTimings, const std::string& result, int extraMoves);

    // ---- The end of a level ----
    void LogLevelEvent(bool win, const std::string& result, int steps, int extraMoves);
    void LogEndLevelEvent(int attempt, const std::string& reason, int steps, int timeToEnd,
                          int stepsPurchased);
    // The advantage comes as a ready name here, while LogLevelFailEvent takes the enum and turns
    // it into a name itself. Without an advantage the key is still sent.
    void LogLevelCompleteEvent(int moves, const std::vector<BoosterUseData>& boostersUsed, bool bonusUsed,
                               const std::optional<std::string>& advantageActive, int reward);
    void LogLevelFailEvent(const TaskProgress& taskProgress, int moves, int failNumber,
                           std::optional<QuillEngine::AdvantageType> advantageActive,
                           const std::vector<BoosterUseData>& boostersUsed);
    // currencyReceived is what the level-up gave. The gold balance, play time, session count and
    // number of bonuses are read when the call is made, so whether the balance already holds the
    // reward depends on when the caller calls.
    void LogLevelUpEvent(int currencyReceived);
    void LogLevelCompleteCurrencyEvent(int currencySum);
    void LogLevelTimeEvent(const std::string& result, int extraMoves, int time);
    void LogLevelResourceEvent(int bonusSpent, int boosterSpent);
    // Sends two events, the attempts alone and the attempts combined with the exit count.
    void LogGameAttemptEvents();
    void LogGameObstaclesEvent(const std::string& obstacleId, int obstacleCount, int moveNumber);
    void GameBalls(const std::string& ballId, int count);
    // x2Id becomes part of the event's name as well as a value, so each new id creates a new event
    // in the network.
    void LogGameX2Event(const std::string& x2Id, const std::string& result);
    void LogGameAdvantageEvent(const std::string& advantageId, const std::string& result);
    // Differs from LogLevelBoosterEvent in the event's name and in the key for the move: "move"
    // here, "step" there.
    void LogBoosterUseEvent(BoosterUseData data, const std::string& gameResult);
    void LogLevelBoosterEvent(BoosterUseData data, const std::string& gameResult);
    void LogLevelBonusEvent(BonusUseData data, const std::string& result);
    // averageTime may be NaN, which is sent as text.
    void LogLevelMovesEvent(float averageTime, const std::string& result);
    void LogLevelMatchesEvent(int targetMatches, int otherMatches, const std::string& result);
    /// Only the first call of a level sends.
    void LogLevelCurrencyEvent(const std::string& endType);

    // ---- The tutorial ----
    /// Features call `AllAnalytics`, which tells all networks.
    void LogTutorialStepEvent(int step, const std::string& reason);
    // The time goes out as "time_since_launch", whereas the end event names its own simply "time".
    void LogTutorialLevelStartEvent(int time);
    void LogTutorialLevelEndEvent(const std::string& method, bool exitToMap, int time);

    // ---- Loading ----
    void StartFirstLoading();
    void FinishFirstLoading();
    void LogAppOpenEvent();
    void ClickGDPR(const std::string& reason);
    void LogStartGameEvent(int sessionNumber);

    // ---- Sessions ----
    void LogSessionStartCommonEvent(const std::string& reason);
    void LogSessionEndCommonEvent(const std::string& view);
    void LogSessionStartCurrencyEvent();
    void LogSessionStartBonusesEvent();
    void LogStartSessionBoostersEvent();
    void LogSessionEndCurrencyEvent();
    void LogSessionEndBonusesEvent();
    void LogSessionEndBoostersEvent();
    void LogSessionLevelsEvent(const std::vector<int>& levels);
    void LogSessionCurrencyGetEvent(int currencyStart);
    void LogSessionCurrencySpentEvent(int sessionNumber, int spentExtraMoves, int spentBoosters,
                                      int spentOthers);
    void LogSessionGamesEvent(int failCount, int winCount, int replayCount,
                              const std::vector<int>& m3LevelsPlayed);
    /// With the counts of `Match3LevelsLogger`.
    void LogSessionGamesEvent();
    void LogSessionContentEvent(const std::vector<int>& unlockedDecor, const std::vector<int>& receivedBonus,
                                const std::vector<int>& receivedBoosters);
    void LogSessionLivesEvent(int livesStart);

    // ---- Buildings ----
    void LogDecorGetEvent(int decorId);
    void LogEpisodeBuildingGetEvent(const std::string& buildingId, int m3Played);
    void LogEpisodeBuildingGetCurrencyEvent(const std::string& buildingId);
    void LogEpisodeBuildingGetLivesEvent(const std::string& buildingId);
    void LogEpisodeBuildingGetBoostersEvent(const std::string& buildingId);
    void LogEpisodeBuildingLevelUpEvent(const std::string& buildingId, int m3Played);
    void LogMainBuildingLevelUpEvent(int m3Played);

    // ---- Workers and amulets ----
    void LogBonusGeneratorPopupShow(const std::string& workerKey, const std::string& source);
    void LogBonusGeneratorActivate(const std::string& workerKey, const std::string& source,
                                   const std::string& activationType);
    void BonusCollected(const std::string& bonusId);
    void LogGetBonusFromGeneratorEvent(BonusType bonus, int endTime);
    void LogX2PopupShow(const std::string& x2Id, const std::string& source);
    void LogX2ActivateEvent(const std::string& x2Id, const std::string& source,
                            const std::string& activationType);
    void LogAdvantagePopupShow(const std::string& advantageId, const std::string& source);
    void LogAdvantageActivate(const std::string& advantageId, const std::string& source,
                              const std::string& activationType);

    // ---- Achievements, presents and lives ----
    void LogAchievementEvent(int id, int stage);
    void LogAchievementReceivedEvent(int achievementId, bool rewardReceived);
    void LogAchievementsOpenEvent(const std::string& action, int receivedId);
    void LogAchievementClaimEvent(int achievementId, const std::string& interface);
    void DailyGet(int day, int getCount);
    void LogDayCompleteEvent(const NewDayAwardData& rewardsList, bool rewardReceived);
    void LogGetLifeEvent(const std::string& source, int amount, const std::string& senderId,
                         const std::string& receiverId);
    void LogSendLifeEvent(const std::string& receiverId, int amount, const std::string& senderId);
    void LogTreasureCollectEvent(int levelTime, const std::string& trigger, int playtime);

private:
    // In the kitchen this is the last level of the match-3 progression, elsewhere the level in the
    // player's data. The two numberings are separate, so a level number means little without the
    // prefix.
    int GetLevel() const;
    // The space at the end belongs to the prefix, since callers join it directly to the name:
    // "Level Start" becomes "CookingEvent Level Start". Outside the kitchen the empty text leaves
    // the name unchanged.
    std::string GetLevelPrefix() const { return IsCooking() ? "CookingEvent " : ""; }
    // Used for lists and maps that are to travel as a single value. The layout is part of the text
    // the network receives, so changing it changes the data.
    template <class T>
    static std::string GetJson(const T& value) {
        return ToJson(value, JsonLayout::Indented);
    }
    int Gold() const { return Property(GamePropertyNames::Gold); }
    int Lives() const { return Property(GamePropertyNames::LivesCount); }
    // In minutes, and read anew on each call.
    int Lifetime() const { return General().GetLifeTimeMinutes(); }
    // The count of runs serves as the session's number.
    int SessionNumber() const { return General().RunCounter; }

    /// With the prefix, and with "level" as the first value.
    void SendOfLevel(const std::string& name, Parameters parameters);
    void SendBonuses(const std::string& name);
    void SendBoosters(const std::string& name);
    void SendBuilding(const std::string& name, const std::string& buildingId, int m3Played);

    // Holds the level's currency amount and the flag that LogLevelCurrencyEvent sets. The type is
    // written with its namespace because the member has the same name, and a class may not use one
    // name first for the type and then for the member.
    Dependency<Tallow::Match3LevelsLogger> Match3LevelsLogger{this};
};

} // namespace Tallow

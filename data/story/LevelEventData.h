#pragma once
#include "data/BuildingType.h"
#include "framework/queues/SortableQueueLayers.h"
#include "platform/core/Json.h"

/// What the designers' level events are made of.
namespace Tallow {

// clang-format off
// More names than one description can take at once.
#define TALLOW_LEVEL_EVENT_TYPES(Type) \
    Type(None, 0) Type(StartBuilding, 1) Type(Building, 2) Type(Upgrade, 3) Type(Decoration, 4) \
    Type(Present, 5) Type(AddWorker, 6) Type(OpenAmulet, 7) Type(Dialogue, 8) Type(OnLevelOpened, 9) \
    Type(LevelDetails, 10) Type(SetMainCharacterDialogues, 11) Type(OpenBuilding, 12) Type(NewDay, 13) \
    Type(ShowLevelTask, 14) Type(AchievementDone, 15) Type(ShowLocker, 16) Type(UnlockArea, 17) \
    Type(UnlockedBooster, 18) Type(ActivateDailyBonus, 19) Type(ActivateStartBundle, 20) \
    Type(ShowOfferWindow, 21) Type(ShowDailyBonusWindow, 22) Type(ShowNameWindow, 23) Type(OpenM3, 24) \
    Type(M3Tutorial, 25) Type(SetCharacterPosition, 26) Type(PostUnlockedAmulet, 27) \
    Type(PostUnlockedSupportWorker, 28) Type(UnlockInterface, 29) Type(NotificationHandler, 30) \
    Type(CheckSynchronizationWindow, 31) Type(ConfirmAccountWindow, 32) Type(SendTutorAnalyticsEvent, 33) \
    Type(ShowBuildX2, 34) Type(ForceSocialEvent, 35) Type(ForceSocialGetRewardEvent, 36) \
    Type(PlayBtnArrow, 37) Type(NewBuilding, 38) Type(UpgradeBuilding, 39) Type(BoosterEventIntro, 40) \
    Type(BoosterEventRating, 41) Type(RateUsLevelEvent, 42) Type(TreasureLevelEvent, 43) \
    Type(TreasureGetRewardEvent, 44) Type(PaymentDiscountEvent, 45) Type(ShowTreasureWindowEvent, 46) \
    Type(ShowUpdateLetterWindowEvent, 47) Type(PostUnlockedBonusGenerator, 48) Type(StartBoosterEvent, 49) \
    Type(StartCookingEvent, 50) Type(CashVaultIntroEvent, 51) Type(CashVaultIcon, 52) \
    Type(AddLivesAfterGame, 53) Type(StartWinnersEvent, 54) Type(WinnersEventIntro, 55) \
    Type(WinnersEventRating, 56) Type(DecorationTutorial2, 57) Type(CumulativeOfferIcon, 58) \
    Type(CumulativeOfferIntroEvent, 59) Type(ActivateDateTimeOffer, 60) Type(OffersIcons, 61) \
    Type(AnnouncementEvent, 62)
// clang-format on

/// The kinds of events that the town shows at a new level.
enum class LevelEventType {
#define TALLOW_TYPE(Name, Number) Name = Number,
    TALLOW_LEVEL_EVENT_TYPES(TALLOW_TYPE)
#undef TALLOW_TYPE
};
BOOST_DESCRIBE_ENUM_BEGIN(LevelEventType)
#define TALLOW_TYPE(Name, Number) BOOST_DESCRIBE_ENUM_ENTRY(LevelEventType, Name)
TALLOW_LEVEL_EVENT_TYPES(TALLOW_TYPE)
#undef TALLOW_TYPE
BOOST_DESCRIBE_ENUM_END(LevelEventType)
#undef TALLOW_LEVEL_EVENT_TYPES

/// The bonus generator that an `AddWorker` event introduces; `Default` for a support worker.
enum class WorkerTypeLevelEvent {
    Default = 0,
    GardenbedBonusGenerator = 1,
    PoultryBonusGenerator = 2,
    LivestockBonusGenerator = 3,
    MillBonusGenerator = 4
};
BOOST_DESCRIBE_ENUM(WorkerTypeLevelEvent, Default, GardenbedBonusGenerator, PoultryBonusGenerator,
                    LivestockBonusGenerator, MillBonusGenerator)

/// How hard a level is.
enum class LevelType { Default = 1, Hard = 2, SuperHard = 3 };
BOOST_DESCRIBE_ENUM(LevelType, Default, Hard, SuperHard)

/// What a level promises: shown at its start.
enum class LevelWindowContentType {
    Default = 0,
    NewBuilding = 1,
    NewSupportBuilding = 2,
    NewDecoration = 3,
    UpgradeBuilding = 4
};
BOOST_DESCRIBE_ENUM(LevelWindowContentType, Default, NewBuilding, NewSupportBuilding, NewDecoration,
                    UpgradeBuilding)

/// An animation of a character, or "None".
struct CharacterAnimationName {
    std::string Name = "None";
};
BOOST_DESCRIBE_STRUCT(CharacterAnimationName, (), (Name))

/// One event of a level. `Data` holds its arguments as a text; `ParserManager` tells how.
struct LevelEventData {
    LevelEventType Type = LevelEventType::None;
    std::string Data, Description, ImageName;
    SortableQueueLayers SortingLayer = SortableQueueLayers::Default;
    int AchievementId = 0;
    CharacterAnimationName AnimationClipName;
    WorkerTypeLevelEvent WorkerType = WorkerTypeLevelEvent::Default;
};

/// The events of all levels, by the level's number, in the order in which they run.
using LevelEventsConfig = OrderedMap<std::string, std::vector<LevelEventData>>;

/// Asks the town's queue of level events to take in another one: its layer decides the place, and among its
/// equals the index.
struct InsertIntoQueueEvent {
    int Index = 0;
    LevelEventData EventData;
};

} // namespace Tallow

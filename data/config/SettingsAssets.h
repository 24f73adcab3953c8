#pragma once
#include "data/story/LevelEventData.h"
#include "platform/core/Vectors.h"
#include "platform/graphics/Color.h"
#include "platform/motion/Curve.h"

/// Values that designers tune for what is seen: flights, bars, thresholds. One file each below `assets/`,
/// which the container reads with `RegisterSettingsAsset`. Durations and delays are seconds; curves go from 0
/// to 1 in time.
namespace Tallow {

/// What a level seems to give the town.
enum class SpecialContainerType {
    None = 0,
    ExtraCoins = 1,
    Decoration = 2,
    BuildingUpgradeStep = 3,
    BuildingUpgrade = 4,
    BuildingUnlockStep = 5,
    BuildingUnlock = 6,
    AreaUnlockStep = 7,
    AreaUnlock = 8
};
BOOST_DESCRIBE_ENUM(SpecialContainerType, None, ExtraCoins, Decoration, BuildingUpgradeStep, BuildingUpgrade,
                    BuildingUnlockStep, BuildingUnlock, AreaUnlockStep, AreaUnlock)

/// From one level up to, but without, another.
struct RewardDataHelper {
    int MinLevel = 0, MaxLevel = 0;
    SpecialContainerType Type = SpecialContainerType::None;
};
BOOST_DESCRIBE_STRUCT(RewardDataHelper, (), (MinLevel, MaxLevel, Type))

/// What is under construction in the town at which levels: it has to agree with the level events.
struct LevelRewardSettings {
    std::vector<RewardDataHelper> RewardSettings;

    SpecialContainerType GetTypeFromLevel(int level) const {
        for (const RewardDataHelper& reward : RewardSettings)
            if (reward.MinLevel <= level && level < reward.MaxLevel) return reward.Type;
        return SpecialContainerType::None;
    }
};
BOOST_DESCRIBE_STRUCT(LevelRewardSettings, (), (RewardSettings))

/// How far away a thing must be for the town's camera to go there.
struct CameraMoveSettings {
    float Threshold = 0, CameraZoomThreshold = 0, SharedThreshold = 0;
};
BOOST_DESCRIBE_STRUCT(CameraMoveSettings, (), (Threshold, CameraZoomThreshold, SharedThreshold))

/// The events that testers can switch off.
struct SkippedLevelEventsSettings {
    std::vector<LevelEventType> DefaultLevelEventsGroup, CustomLevelEventsGroup;
};
BOOST_DESCRIBE_STRUCT(SkippedLevelEventsSettings, (), (DefaultLevelEventsGroup, CustomLevelEventsGroup))

/// The flight of a bonus to its place.
struct BaseBonusMoveSetting {
    float Duration = 0, DelaySecondMoveItem = 0, DelayBeforeDestroy = 0, DelayBeforeShowGetButton = 0;
    Curve XMoveCurve, YMoveCurve, XScaleCurve, YScaleCurve;
    Ease Easing = Ease::Linear;
};
BOOST_DESCRIBE_STRUCT(BaseBonusMoveSetting, (),
                      (Duration, DelaySecondMoveItem, DelayBeforeDestroy, DelayBeforeShowGetButton,
                       XMoveCurve, YMoveCurve, XScaleCurve, YScaleCurve, Easing))

struct BonusMoveSetting : BaseBonusMoveSetting {};
BOOST_DESCRIBE_STRUCT(BonusMoveSetting, (BaseBonusMoveSetting), ())
struct DailyBonusMoveSetting : BaseBonusMoveSetting {};
BOOST_DESCRIBE_STRUCT(DailyBonusMoveSetting, (BaseBonusMoveSetting), ())

struct BoxAnimationSettings {
    float Duration = 0;
    Curve XMoveCurve, YMoveCurve, XScaleCurve, YScaleCurve;
};
BOOST_DESCRIBE_STRUCT(BoxAnimationSettings, (), (Duration, XMoveCurve, YMoveCurve, XScaleCurve, YScaleCurve))

struct CoinAnimationSettings {
    float Duration = 0, Delay = 0;
    Curve XMoveCurve, YMoveCurve;
    Ease Easing = Ease::Linear;
};
BOOST_DESCRIBE_STRUCT(CoinAnimationSettings, (), (Duration, Delay, XMoveCurve, YMoveCurve, Easing))

struct ExtraCoinAnimationSettings {
    float Duration = 0, Delay = 0;
    Curve XMoveCurve, YMoveCurve, ScaleCurve;
    SerializedVector3 InitialScale{1, 1, 1}; // that of the coin it starts from, set before each flight
    Ease Easing = Ease::Linear;
};
BOOST_DESCRIBE_STRUCT(ExtraCoinAnimationSettings, (),
                      (Duration, Delay, XMoveCurve, YMoveCurve, ScaleCurve, InitialScale, Easing))

struct MoveOfferIconSetting {
    float Duration = 0;
    Curve XMoveCurve, YMoveCurve;
    Ease Easing = Ease::Linear;
};
BOOST_DESCRIBE_STRUCT(MoveOfferIconSetting, (), (Duration, XMoveCurve, YMoveCurve, Easing))

struct AchievementProgressBarSettings {
    float Duration = 0;
    float TextInterval = 0; // in hundredths of the bar
};
BOOST_DESCRIBE_STRUCT(AchievementProgressBarSettings, (), (Duration, TextInterval))

/// The counter rises by so much at each step.
struct CashVaultTooltipSettings {
    int Count = 0;
    float Delay = 0;
};
BOOST_DESCRIBE_STRUCT(CashVaultTooltipSettings, (), (Count, Delay))

struct DecorationFlashSettings {
    float EndValue = 0, FlashSpeed = 0;
    Color FlashColor;
};
BOOST_DESCRIBE_STRUCT(DecorationFlashSettings, (), (EndValue, FlashSpeed, FlashColor))

struct StarsMoveSettings {
    float IdleGlowAnimationDuration = 0, StarShowAnimationDuration = 0, DelayBeforeWindowHide = 0;
    std::string StarShowAnimation, TurnOffState, IdleGlowAnimation; // states of the stars' animator
};
BOOST_DESCRIBE_STRUCT(StarsMoveSettings, (),
                      (IdleGlowAnimationDuration, StarShowAnimationDuration, DelayBeforeWindowHide,
                       StarShowAnimation, TurnOffState, IdleGlowAnimation))

struct WellDoneScreenSettings {
    int HideRewardUiAnimationLength = 0; // milliseconds
};
BOOST_DESCRIBE_STRUCT(WellDoneScreenSettings, (), (HideRewardUiAnimationLength))

} // namespace Tallow

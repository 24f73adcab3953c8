#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// The steps of the screen after a won level, in milliseconds. Only the last one is waited for: the others
/// are in the clips.
struct WellDoneScreenSettings {
    int DelayAfterFirstStep = 0, DelayAfterSecondStep = 0;
    int ShowGirlAnimationLength = 0;
    bool ShowSpecialWithMoney = false;
    int DelayAfterLikeAnimation = 0;
    int HideRewardUiAnimationLength = 0;
};
BOOST_DESCRIBE_STRUCT(WellDoneScreenSettings, (),
                      (DelayAfterFirstStep, DelayAfterSecondStep, ShowGirlAnimationLength,
                       ShowSpecialWithMoney, DelayAfterLikeAnimation, HideRewardUiAnimationLength))

} // namespace Tallow

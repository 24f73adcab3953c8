#pragma once
#include "framework/events/EventsBus.h"
#include "platform/core/Json.h"
#include "platform/core/Random.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// What Hazel can do beside a board or a window.
enum class AnimationType {
    None,
    FixedPreStart,
    Start,
    FixedPreLook,
    Look,
    Like,
    Lose,
    FixedSituatioational1,
    FixedSituatioational2,
    Situational1,
    Situational2,
    LikeIdle,
    Idle,
    SecondIdle
};
BOOST_DESCRIBE_ENUM(AnimationType, None, FixedPreStart, Start, FixedPreLook, Look, Like, Lose,
                    FixedSituatioational1, FixedSituatioational2, Situational1, Situational2, LikeIdle, Idle,
                    SecondIdle)

/// Asks Hazel of a level or of the kitchen to come or to go. What she has been asked already is dropped,
/// `OnComplete` included.
struct ShowMatch3CharacterEvent {
    bool HideCharacter = true; // once she has gone, her object is switched off
    bool Value = false;
    AnimationType WithAnimation = AnimationType::None;
    std::string Animation = "Show", HideAnimation = "Hide"; // states of her animator
    std::function<void()> OnComplete;
};

/// She does it as soon as she has appeared.
struct PlayMatch3CharacterAnimationEvent {
    AnimationType Type = AnimationType::None;
};

/// The bubble in which she warns that a life is at stake.
struct ShowCharacterBubbleEvent {
    bool Value = false;
};

/// Chooses once in a run of the game how Hazel points at offers.
class AnimationRandomizer : public NSSingleton<AnimationRandomizer> {
public:
    AnimationType GetPointingAnimation() const {
        return _firstVariant ? AnimationType::Situational1 : AnimationType::Situational2;
    }

private:
    bool _firstVariant = Random::Looks().Next(2) == 0;
};

/// She points at an offer's window, or goes with it. After a loss she is there already, and downcast.
inline void PointAtAnOffer(bool value) {
    const AnimationType pointing = AnimationRandomizer::Instance()->GetPointingAnimation();
    EventsBus::Publish(
        ShowMatch3CharacterEvent{.HideCharacter = false, .Value = value, .WithAnimation = pointing});
    if (value) EventsBus::Publish(PlayMatch3CharacterAnimationEvent{pointing});
}

} // namespace Tallow

#pragma once
#include "data/progress/Match3Progression.h"
#include "match3/session/screens/BaseMatch3Screen.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "ui/windows/CloseTapManager.h"

namespace Tallow {

/// Slides in above the start screen, and tells which medal a win at this try would bring.
class Match3WinnersEventStartPanel : public Component, public IDependent {
public:
    /// Does nothing unless the competition runs for this level, and one of its three best medals can be had.
    void Show();

private:
    Field<Handle<Image>> medalImage{this, "Medal"};
    Field<Handle<Text>> description{this, "Description"};
    Field<Handle<Animator>> animator{this, "Animator"};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<WinnersEventProvider> WinnersEvent{this};
};

/// Hands over the medal of a won level. A tap ends it early.
class Match3WinnersEventFinishScreenView : public BaseMatch3Screen {
public:
    /// By the tries that were lost before the win.
    void SetImageAndValue(int levelAttempt);
    Task<> RunAwaitable();
    /// Called by the medal's clip.
    void PlayMedalSound();

private:
    Task<> Show();

    Field<Handle<Animator>> animator{this, "Animator"};
    Field<Handle<Text>> medalValue{this, "Value"};
    Field<Handle<Image>> medalImage{this, "Medal"};
    Field<Handle<CloseTapEventManager>> closeTapEventManager{this, "Catcher"};
    // From gold to common
    Field<std::vector<Color>> medalsShine{this, "Shines"};
    Field<std::vector<std::shared_ptr<const Clip>>> animationClips{this, "Clips"};
    Dependency<WinnersEventProvider> WinnersEvent{this};

    size_t _medal = 0;
};

} // namespace Tallow

#pragma once
#include "data/progress/Match3Progression.h"
#include "match3/session/LevelStatsProvider.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Tallow {

/// A note in a window that tells what giving up would cost in a timed event.
class BaseLeaveWarning : public Component, public IDependent {
public:
    /// Shows it, if something is at stake and it isn't shown already; tells whether it did.
    bool Warn();
    void Hide() { Object().SetActive(false); }

protected:
    virtual bool IsAtStake() const = 0;
    virtual void Fill() = 0;
};

/// The medal of this try, and the lesser one that the next could win.
class WinnersEventConfirmLoseMedalView : public BaseLeaveWarning {
public:
    /// Called by its clip.
    void PlayConfirmLoseLevelSound();

private:
    bool IsAtStake() const override;
    void Fill() override;

    Field<Handle<Text>> description{this, "Description"};
    Field<Handle<Image>> leftMedal{this, "NextMedal"}, rightMedal{this, "MedalAtStake"};
    Dependency<WinnersEventProvider> WinnersEvent{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<LevelStatsProvider> Stats{this};
};

/// The points that this level has earned in the competition for blasts.
class ConfirmLoseBooster : public BaseLeaveWarning {
    bool IsAtStake() const override { return BoosterEvent->TempCount() > 0; }
    void Fill() override;

    Field<Handle<Image>> image{this, "Image"};
    Field<Handle<Text>> count{this, "Count"};
    Dependency<BoosterEventProvider> BoosterEvent{this};
};

} // namespace Tallow

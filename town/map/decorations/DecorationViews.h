#pragma once
#include "data/story/SavedLevelData.h"
#include "framework/container/Dependency.h"
#include "platform/motion/Tween.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/input/Clickable.h"
#include "town/map/decorations/ChooseDecorItemTooltip.h"
#include "town/map/transitions/LevelUpObjects.h"

namespace Tallow {

class DecorationController;

/// Shows one decoration of a building, once that is available. It hops when it is tapped; a long press opens
/// its skins.
/// docs/town.md tells what its template holds.
class BaseDecorationView : public Component, public IDependent, public IClickable {
public:
    BaseDecorationView();

    const DecorationData& Data() const { return _data; }
    void UpdateData(const DecorationData& data) { _data = data; }
    LevelUpObjects LevelObjects() const { return FindLevelUpObjects(Object()); }
    /// None for a decoration without skins.
    ChooseDecorItemTooltip* DecorItemTooltip() const {
        return Object().GetInChildren<ChooseDecorItemTooltip>();
    }

    bool Activated() const { return Object().IsActive(); }
    virtual void SetActive(bool isActive) { Object().SetActive(isActive); }
    /// In a puff.
    virtual void AppearWithEffectAsync();
    /// A little hop.
    void AnimateOnShow();
    void StartFlash();
    void StopFlash();

    void OnCreated() override;
    void OnClick(glm::vec2) override;

protected:
    virtual void EnableAnimator(bool isEnabled);

private:
    void StartLoading();
    void StopLoading();
    Task<> Hold();

    Field<DecorationData> _data{this, "Data"};
    Dependency<DecorationController> Decorations;
    Dependency<IAudioCommandsExecuter> Audio{this};
    Routine _press;
    Tween _hop;
};

/// A decoration of several `DecorationItemRoot`s, each of which appears in a puff of its own.
class CompositeDecorationView : public BaseDecorationView {
public:
    void SetActive(bool isActive) override;
    void AppearWithEffectAsync() override;

protected:
    void EnableAnimator(bool isEnabled) override;
};

/// The same with figures, which go on moving while it flashes.
class SkeletonDecorationView : public CompositeDecorationView {
    void EnableAnimator(bool) override {}
};

} // namespace Tallow

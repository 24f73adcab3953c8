#pragma once
#include "analytics/events/AllAnalytics.h"
#include "framework/timers/TimerViews.h"
#include "platform/interface/Image.h"
#include "town/workers/views/WorkerViews.h"

namespace Tallow {

struct ShowDecorationTooltipsEvent;

/// Something that hangs over a worker and passes taps on to him. It gives way to the decorations' bubbles and
/// panel, and is out of sight whenever he is.
class BaseWorkerBadge : public Component, public IDependent, public IClickable {
public:
    void OnCreated() override;
    void OnClick(glm::vec2 position) override;

protected:
    /// Its animator has the states of that name with "Appear" and "Disappear".
    explicit BaseWorkerBadge(std::string name) : _name(std::move(name)) {}
    /// None takes it down.
    void Attach(BaseWorkerView* worker);

private:
    // Bound as members, so that a badge which goes with its building's stage hears no more: the worker comes
    // back in the frame in which that is destroyed.
    void Refresh();
    void GiveWay();
    void TakePlace();
    void OnDecorationTooltips(const ShowDecorationTooltipsEvent& event);

    Field<Handle<Animator>> _animator{this, "Animator"};
    std::string _name;
    Handle<BaseWorkerView> _workerView;
    bool _isShown = false, _givesWay = false;
    Subscription _showings, _hidings, _tooltips, _panelShown, _panelHidden;
};

/// A ring that fills as a hire runs out.
class WorkerTimerView : public BaseWorkerBadge, public ITimerView<float> {
public:
    WorkerTimerView() : BaseWorkerBadge("Timer") {}

    void Show(BaseWorkerView& worker) { Attach(&worker); }
    void Hide() override { Attach(nullptr); }
    bool IsTimerStarted() const override { return _isTimerStarted; }
    void StartTimer(float timeLeft) override;
    void UpdateTimer(float timeLeft) override;
    void StopTimer() override { _timerImage->SetFillAmount(1); }
    /// Its clip calls this.
    void OnDisappearAnimationFinish() { Object().SetActive(false); }

private:
    Field<Handle<Image>> _timerImage{this, "TimerImage"};
    bool _isTimerStarted = false;
};

/// The bubble in which a generator holds up his bonus.
class GeneratedBonusByWorkerView : public BaseWorkerBadge {
public:
    GeneratedBonusByWorkerView() : BaseWorkerBadge("Bonus") {}

    void SetData(std::shared_ptr<const Sprite> sprite) { _bonusImage->SetSprite(std::move(sprite)); }
    SceneObject& BonusImageTransform() const { return _bonusImage->Object(); }
    /// With `isTutor` an arrow points at it.
    void Show(BaseWorkerView& worker, bool isTutor);
    void Hide();
    /// Its clip calls this.
    void OnDisappearAnimationFinish() { Object().SetActive(false); }

private:
    Field<Handle<Image>> _bonusImage{this, "BonusImage"};
    Field<Handle<SceneObject>> _tutorialArrow{this, "TutorialArrow"};
    Dependency<AllAnalytics> Analytics{this};
    bool _isTutor = false;
};

namespace GeneratedBonusViewFactory {
GeneratedBonusByWorkerView& Build(SceneObject& root, std::shared_ptr<const Sprite> sprite);
}

} // namespace Tallow

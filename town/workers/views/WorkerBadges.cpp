/*
 * Hangs a hire's ring or a generator's bonus over a worker and keeps it in step with him. What can
 * change its standing, such as the worker coming or going, the decorations' panel or a new Attach,
 * ends in Refresh, which weighs it all afresh and plays a clip when the answer differs. Going is
 * done in two parts: Refresh starts the clip, and the clip's last call switches the object off.
 * The bonus alone doesn't wait for that and also keeps the tutorial's log of the first bonus.
 */
#include "town/workers/views/WorkerBadges.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/helpers/EngineExtensions.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Method.h"
#include "town/map/decorations/IChooseDecorPanel.h"
#include "town/skins/ChooseDecorPanel.h"

namespace Tallow {

REGISTER_COMPONENT(WorkerTimerView);
REGISTER_COMPONENT(GeneratedBonusByWorkerView);
// Registered for the clips: without this call a badge that has faded out would stay active.
REGISTER_METHOD(WorkerTimerView, OnDisappearAnimationFinish);
REGISTER_METHOD(GeneratedBonusByWorkerView, OnDisappearAnimationFinish);

void BaseWorkerBadge::OnCreated() {
    DIContainerShell::BuildUp(*this);
    using Self = BaseWorkerBadge;
    _tooltips = EventsBus::Listen<ShowDecorationTooltipsEvent>(Bind(this, &Self::OnDecorationTooltips));
    _panelShown = EventsBus::Listen<ShowChooseDecorPanelEvent>(Bind(this, &Self::GiveWay));
    _panelHidden = EventsBus::Listen<HideChooseDecorPanelEvent>(Bind(this, &Self::TakePlace));
    Object().SetActive(false);
}

void BaseWorkerBadge::OnDecorationTooltips(const ShowDecorationTooltipsEvent& event) {
    if (!event.WithChooseDecorPanel) event.Value ? TakePlace() : GiveWay();
}

void BaseWorkerBadge::GiveWay() {
    _givesWay = true;
    Refresh();
}

void BaseWorkerBadge::TakePlace() {
    _givesWay = false;
    Refresh();
}

void BaseWorkerBadge::Attach(BaseWorkerView* worker) {
    // The same worker attached again needs no new subscriptions. With none the old ones are kept,
    // but then _workerView is empty, so a late OnShow of the former worker leaves the badge down.
    if (worker && _workerView.Get() != worker) {
        _showings = worker->OnShow.Subscribe(Bind(this, &BaseWorkerBadge::Refresh));
        _hidings = worker->OnHide.Subscribe(Bind(this, &BaseWorkerBadge::Refresh));
    }
    _workerView = worker;
    Refresh();
}

void BaseWorkerBadge::Refresh() {
    const bool isDue = _workerView && _workerView->IsVisible() && !_givesWay;
    // The new state is stored whether or not it differs. Without the early return, two causes at
    // once, say a hidden worker and an open panel, would play "Disappear" twice.
    if (std::exchange(_isShown, isDue) == isDue) return;
    // Switched on before its clip is played; for "Disappear" it has to stay on until the clip
    // ends.
    if (isDue) Object().SetActive(true);
    _animator->Play(_name + (isDue ? "Appear" : "Disappear"));
}

void BaseWorkerBadge::OnClick(glm::vec2 position) {
    if (_workerView) _workerView->OnClick(position);
}

void WorkerTimerView::StartTimer(float timeLeft) {
    _isTimerStarted = true;
    // timeLeft is a share of the whole, not seconds: with 0.25 left the ring is three quarters
    // full.
    _timerImage->SetFillAmount(1 - timeLeft);
}

void WorkerTimerView::UpdateTimer(float timeLeft) {
    Tween::Fill(**_timerImage, 1 - timeLeft, 1).SetEase(Ease::Linear);
}

static constexpr int FirstBonusTutorialStep = 87;

void GeneratedBonusByWorkerView::Show(BaseWorkerView& worker, bool isTutor) {
    // The start is logged as the flag goes from false to true, so showing the same tutorial bonus
    // again adds no second line.
    if (!std::exchange(_isTutor, isTutor) && isTutor)
        Analytics->LogTutorialEvent(FirstBonusTutorialStep, TutorialReason::start);
    _tutorialArrow->SetActive(isTutor);
    Attach(&worker);
}

void GeneratedBonusByWorkerView::Hide() {
    // Clearing the flag here pairs one finish with one start; a second Hide, or one for an
    // ordinary bonus, logs nothing.
    if (std::exchange(_isTutor, false))
        Analytics->LogTutorialEvent(FirstBonusTutorialStep, TutorialReason::finish);
    _tutorialArrow->SetActive(false);
    Attach(nullptr);
    Object().SetActive(false); // at once, or the still picture of the town behind the award would hold it
}

GeneratedBonusByWorkerView& GeneratedBonusViewFactory::Build(SceneObject& root,
                                                             std::shared_ptr<const Sprite> sprite) {
    auto& view = EngineExtensions::InstantiateFromResources<GeneratedBonusByWorkerView>(
        &root, "Map/UI/WorldUI/GeneratedBonusViews/GeneratedBonusByWorkerView");
    view.Object().PutIntoRootAndReset(&root);
    view.SetData(std::move(sprite));
    return view;
}

} // namespace Tallow

/*
 * Finds the parts of a window's template once, then brings the window in and out for each opening.
 * `Show` binds the view to one model and puts it in front, but the opening animation waits until
 * the pictures have loaded. The close button and the tap area hide nothing themselves: they hand
 * the bound model to the close command. `_isShown` links the two sides, as it tells a late picture
 * load whether the window is still wanted.
 */
#include "ui/windows/BaseWindowView.h"

#include "framework/container/DIContainerShell.h"
#include "framework/scenes/SceneLoader.h"

namespace Tallow {

void BaseWindowView::OnCreated() {
    windowAnimator = Object().Get<Animator>();
    windowCanvas = Object().Get<Canvas>();
    if (const SceneObject* close = Object().Find("Frame/Close")) closeButton = close->Get<CustomButton>();
    if (const SceneObject* catcher = Object().Find("Catcher"))
        closeTapManager = catcher->Get<CloseTapEventManager>();
    if (closeButton) closeButton->AddListener(Bind(this, &BaseWindowView::HideClick_Handler));
    if (closeTapManager) closeTapManager->AddListener(Bind(this, &BaseWindowView::HideTap_Handler));
    DIContainerShell::BuildUp(*this); // if a service is missing, the window can still be closed
    OnAwake();
}

// The state alone isn't enough: at a normalized time of 0.6 the window is still coming in, and
// from 1 on the animation has played through.
bool BaseWindowView::IsOpen() const {
    return windowAnimator->State() == "OpenWindow" && windowAnimator->NormalizedTime() >= 1;
}

void BaseWindowView::Show(IWindowModel& model) {
    constexpr int AmongWindows = 12, AboveThePopupsFade = 260;
    // Must come before `PassThoseThatLeave`, which looks at this view too: if it still held a
    // model that has left the stack, this window would be put beneath the others as well.
    _model = &model;
    windowCanvas->SetSortingLayer("ActiveUI");
    windowCanvas->SetSortingOrder(model.IsPopup() ? AboveThePopupsFade : AmongWindows);
    PassThoseThatLeave();
    Object().SetSiblingIndex(std::numeric_limits<int>::max());
    _exitType = Tallow::ExitType::Normally;
    ShowMatch3Character(true);
    // Sets `_isShown`, without which the task below doesn't play the animation; an override has to
    // call the base.
    OnShow();
    // The view is passed as a parameter, not captured: the lambda is gone after this statement,
    // while the coroutine's parameters live on in its frame. If the window is covered or hidden
    // during the loading, `_isShown` is false and it doesn't pop up late.
    Tasks().Run([](BaseWindowView& view) -> Task<> {
        co_await Image::LoadPicturesOf(view.Object());
        if (view._isShown) view.windowAnimator->Play("OpenWindow");
    }(*this));
}

// A figure stands above its window, so it would stand above this one, too.
void BaseWindowView::PassThoseThatLeave() const {
    // Less than both orders in `Show`: a popup that is leaving drops from 260 to 10, and so lies
    // under a new window at 12.
    constexpr int BeneathWindows = 10;
    for (const SceneObject* other : Object().Parent()->Children())
        if (const auto* view = other->Get<BaseWindowView>();
            view && view->_model && !view->_model->IsOnStack())
            view->windowCanvas->SetSortingOrder(BeneathWindows);
}

// A covered window plays its closing animation though its model may stay on the stack; `Hide`
// checks for that state later.
void BaseWindowView::OnWindowFocus(bool value) {
    _isShown = value;
    ShowMatch3Character(value);
    windowCanvas->SetSortingLayer(value ? "ActiveUI" : "UI");
    windowAnimator->Play(value ? "OpenWindow" : "CloseWindow");
}

void BaseWindowView::Hide() {
    // One that left the screen when it was covered mustn't flash up to leave again.
    if (windowAnimator->State() != "CloseWindow") windowAnimator->Play("CloseWindow");
    OnHide();
}

void BaseWindowView::OnHide() {
    ShowMatch3Character(false);
    _isShown = false;
}

void BaseWindowView::HideTap_Handler() {
    if (SceneLoader::Instance()->CurrentSceneType != SceneType::Match3) HideClick_Handler();
}

void BaseWindowView::HideClick_Handler() {
    if (_model) CloseWindowCommand->Execute(*_model);
}

void BaseWindowView::HideClick_HandlerWithoutHud() {
    if (_model) CloseWindowCommand->ExecuteWithoutHud(*_model);
}

// This also removes `HideClick_Handler`, so the button closes the window only if `action` does.
// The template must have the button.
void BaseWindowView::OverrideCloseButtonHandler(Delegate<void()> action) {
    closeButton->ClearListeners();
    closeButton->AddListener(std::move(action));
}

} // namespace Tallow

/*
 * Takes a tooltip from its data to the destruction of its object. SetData has to come before Show,
 * because OnShow starts the timer or the counter from the stored values. Both of these end in
 * Hide, which plays the closing clip and then destroys the object. The view counts as closed only
 * once its object is disabled, not when hiding begins.
 */
#include "ui/tooltips/TooltipViews.h"

#include "data/config/settings/CashVaultTooltipSettings.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "toolkit/input/BasicInputGesters.h"

namespace Tallow {

REGISTER_COMPONENT(DefaultTooltipView);
REGISTER_COMPONENT(AnimatedTooltipView);
REGISTER_COMPONENT(StartLevelWindowTooltipView);
REGISTER_COMPONENT(CashVaultTooltipView);

Task<> ITooltipView::WaitClosed() {
    // The view stays Active while "HideTooltip" plays, so the wait covers that clip too. The
    // handle is tested first because the object may be gone after any frame.
    for (const Handle<ITooltipView> self = this; self && self->Active();) co_await NextFrame();
}

void ITooltipView::Show() {
    Object().SetActive(true);
    _closed = false;
    OnShow();
}

void ITooltipView::Hide() {
    // The flag is never reset: a second call, say a press during the closing clip, must not start
    // the clip again.
    if (std::exchange(_alreadyHiding, true)) return;
    StopRoutines();
    StartRoutine(PlayAndVanish("HideTooltip"));
}

Task<> ITooltipView::PlayAndVanish(std::string state) {
    co_await EngineExtensions::PlayAwaitable(*_animator, std::move(state));
    Object().Destroy();
}

void DefaultTooltipView::SetData(const TooltipData& data) {
    Object().SetPosition(data.Position);
    _messageText->SetValue(data.Text);
    _time = data.Time;
}

void DefaultTooltipView::OnShow() {
    _animator->Play("ShowTooltip");
    StopRoutines();
    StartRoutine(Closing());
}

Task<> DefaultTooltipView::Closing() {
    co_await Seconds(_time);
    Hide();
}

void StartLevelWindowTooltipView::OnStarted() {
    DIContainerShell::Container().Resolve<IBasicInputGesters>()->OnPointerDown +=
        Bind(this, &ITooltipView::Hide);
}

void CashVaultTooltipView::SetData(const CashVaultTooltipData& data) {
    _data = data;
    if (data.WithoutPosition) return;
    if (data.Parent) Object().SetParent(data.Parent);
    Object().SetPosition(data.Position);
}

void CashVaultTooltipView::OnShow() {
    // DisableSound has to be called after Show, since this line undoes an earlier call.
    _disableSound = false;
    if (!_data.WithoutAppearAnimation) _animator->Play("ShowTooltip");
    StopRoutines();
    if (IsRunning()) StartRoutine(Count());
}

Task<> CashVaultTooltipView::Count() {
    const auto settings = FromAsset<CashVaultTooltipSettings>("Settings/CashVaultTooltipSettings.json");
    int value = _data.StartValue;
    _messageText->SetValue(std::to_string(value));
    while (value < _data.FinishValue) {
        if (!_disableSound) EnvironmentSoundController::AudioRequest<PlayEffectCommand>("safe_pb_growth");
        // The last step is cut to land on the target: from 0 to 25 with a Count of 10 the text
        // reads 0, 10, 20, 25. A start at or above the target skips the loop.
        value = std::min(value + settings.Count, _data.FinishValue);
        _messageText->SetValue(std::to_string(value));
        co_await Seconds(settings.Delay);
    }
    if (!_data.WithoutClose) Hide();
}

} // namespace Tallow

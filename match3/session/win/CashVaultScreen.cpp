/*
 * Shows the coins of a win dropping into the vault, as a race between the show and a tap.
 * `SetCoinsCount` has to come before `RunAwaitable`, as the amounts are worked out when the show
 * begins. Whichever side wins the race, the tooltip is hidden and the closing animation is played
 * to its end.
 */
#include "match3/session/win/CashVaultScreen.h"

#include "framework/helpers/EngineExtensions.h"
#include "platform/core/Waits.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(ColliderTapManager);
REGISTER_COMPONENT(CashVaultScreen);

Task<> CashVaultScreen::RunAwaitable() {
    if (!Vault->IsActiveEvent() || Vault->IsFull()) co_return;
    Completion<> tap;
    colliderTapManager->AddListener(Delegate<void()>([tap] { tap.Set(); }));
    co_await FirstOf(Show(), AsTask(tap));
    colliderTapManager->ClearListeners();
    // A tap may come before the tooltip was made; then there is nothing to hide.
    if (_view) _view->Hide();
    co_await EngineExtensions::PlayAwaitable(animator.Value.Get(), "Hide");
}

Task<> CashVaultScreen::Show() {
    constexpr double Unrolling = 0.4, Dropping = 1.4, Admiring = 2;
    const int shown = std::min(Vault->MaxValue(), _coinsCount * Vault->Count());
    const int after = Vault->CoinsAfter(_coinsCount);
    coinsCount->SetValue(Format("+{0}", shown));
    animator->Play("Show");
    co_await Seconds(Unrolling);
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::SafeTabletAppear);
    co_await Until([this] { return animator->State() != "Show"; });
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::SafeCoinsDropMatch3);
    co_await Seconds(Dropping);
    // The start is counted back from the end: if 30 coins are shown and the vault will hold 130,
    // the tooltip counts from 100 to 130.
    _view = Tooltips->Show(CashVaultTooltip{{.Parent = *root,
                                             .Position = root->Position(),
                                             .StartValue = after - shown,
                                             .FinishValue = after,
                                             .WithoutClose = true}},
                           TooltipRoot::Interface);
    co_await Seconds(Admiring);
}

} // namespace Tallow

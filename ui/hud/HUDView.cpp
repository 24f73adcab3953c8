/*
 * Starts the clips that bring the HUD in or take it away, with or without the gold. SetVisible and
 * SetWalletVisible settle the flags first, as Play aims both shares by them, and each HudSlide
 * then follows its share. FinishHide, called from the clips, settles the gold's canvas order.
 */
#include "ui/hud/HUDView.h"

#include "platform/scene/Method.h"

namespace Tallow {

REGISTER_COMPONENT(HUDView);
REGISTER_COMPONENT(HudSlide);
REGISTER_METHOD(HUDView, FinishHide);

void HUDView::SetVisible(bool value, bool immediate, bool needWallet) {
    if (_isHUDVisible == value) return;
    const bool walletStays = needWallet || (value && _isWalletVisible);
    _isHUDVisible = value;
    _isWalletVisible = needWallet ? !value : value;
    if (value) OnShowHUDEvent.Raise();
    if (needWallet && !value) _goldPanel->SetCanvasOrder(AboveWindows);
    Play(std::string(value ? "Show" : "Hide") + (walletStays ? "LeaveWallet" : ""), immediate ? 1 : 0);
}

void HUDView::SetWalletVisible(bool value) {
    if (_isHUDVisible || _isWalletVisible == value) return;
    _isWalletVisible = value;
    if (value) _goldPanel->SetCanvasOrder(AboveWindows);
    Play(value ? "ShowWallet" : "HideWallet", 0);
}

void HUDView::Play(const std::string& state, float normalizedTime) {
    const auto turned = [](float from, bool isIn) { return Way{float(isIn), isIn ? 1 - from : from}; };
    // The shares are read before the clip restarts, so a turn halfway doesn't jump. Hiding from
    // 0.6 gives Goal 0 and Length 0.6: clip 1 yields 0.6, clip 0 yields 0.
    _panelsWay = turned(PanelsShare(), _isHUDVisible);
    _walletWay = turned(WalletShare(), _isHUDVisible || _isWalletVisible);
    _animator->Play(state, normalizedTime);
}

void HUDView::FinishHide() {
    if (_isHUDVisible || !_isWalletVisible) _goldPanel->SetCanvasOrder(BeneathWindows);
}

void HudSlide::OnLateUpdate() {
    if (!_hud) return;
    const float share = _isWallet ? _hud->WalletShare() : _hud->PanelsShare();
    if (share == _share) return;
    RectTransform& rectangle = RectTransform::Of(Object());
    // Only the difference is added: with _away (0, 200), a share falling from 1 to 0.25 moves it
    // by 150.
    rectangle.SetPosition(rectangle.Position() + *_away * (std::exchange(_share, share) - share));
    _group->SetAlpha(std::clamp(share * 4, 0.f, 1.f));
    _group->SetBlocksRaycasts(share > 0.9f);
}

} // namespace Tallow

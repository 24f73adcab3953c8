#pragma once
#include "platform/motion/Animator.h"
#include "ui/hud/HudButtons.h"
#include "ui/hud/ResourcePanels.h"

namespace Tallow {

/// The controls that stay over the town and the kitchen. It begins hidden. Its animator moves two numbers,
/// and each `HudSlide` below it follows one of them.
class HUDView : public Component {
public:
    /// Raised each time it turns visible.
    Event<> OnShowHUDEvent;

    void Init() { _settingsButton->Init(); }
    /// With `needWallet` the gold stays in sight, above the windows.
    void SetVisible(bool value, bool immediate, bool needWallet);
    /// The gold alone, while the rest is hidden.
    void SetWalletVisible(bool value);
    bool IsVisible() const { return _isHUDVisible; }
    bool IsWalletVisible() const { return _isWalletVisible; }
    /// How far they have come in: 0 to 1, and a little more in the overshoot.
    float PanelsShare() const { return _panelsWay.ShareAt(_panelsShare); }
    float WalletShare() const { return _walletWay.ShareAt(_walletShare); }

    /// Called by the clips: a wallet that is no longer needed goes back beneath the windows.
    void FinishHide();
    void OnCreated() override { _animator->Play("Hide", 1); }

private:
    static constexpr int BeneathWindows = 11, AboveWindows = 13;

    /// The clips go from one end to the other. Whoever turns round on his way goes only what he has to.
    struct Way {
        float Goal = 0, Length = 1;
        float ShareAt(float clip) const { return Goal + (clip - Goal) * Length; }
    };
    void Play(const std::string& state, float normalizedTime);

    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<SettingsMapButton>> _settingsButton{this, "SettingsButton"};
    Field<Handle<ResourcePanelUI>> _goldPanel{this, "GoldPanel"};
    Field<float> _panelsShare{this, "Panels"}, _walletShare{this, "Wallet"};
    Way _panelsWay, _walletWay;
    bool _isHUDVisible = false, _isWalletVisible = false;
};

/// A part of the HUD that leaves the screen with it, by the way `Away`. It needs a `CanvasGroup` beside it.
class HudSlide : public Component {
public:
    void OnCreated() override { _hud = Object().GetInParents<HUDView>(); }
    void OnLateUpdate() override;

private:
    Handle<HUDView> _hud;
    Field<Handle<CanvasGroup>> _group{this, "Group"};
    Field<glm::vec2> _away{this, "Away"};
    Field<bool> _isWallet{this, "IsWallet"};
    float _share = 1;
};

} // namespace Tallow

#pragma once
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "ui/awards/BaseAwardScreenView.h"
#include "ui/windows/WindowsFadeScreen.h"

namespace Tallow {

/// The stage on which a bonus rests, between the building that made it and the play button.
class BonusAwardScreenView : public BaseAwardScreenView {
public:
    void Initialize(int bonusType);
    /// Where the bonus is to fly.
    SceneObject& BonusRoot() const { return **_bonusRoot; }
    void OnBonusMovedToRoot() { _effects->Play("Activate"); }
    /// Ends when the screen begins to hide, or is gone.
    Task<> WaitHideCall();

    void Init() override;

private:
    Task<> ShowingAwaitable() override;
    Task<> HidingAwaitable() override;
    void OnHidden() override;

    Field<Handle<Text>> _header{this, "Header"};
    Field<Handle<Animator>> _animator{this, "Animator"}, _effects{this, "Effects"};
    Field<Handle<SceneObject>> _bonusRoot{this, "BonusRoot"};
    std::optional<WindowsFadeScreen> _windowsFadeScreen;
    bool _hiding = false;
};

} // namespace Tallow

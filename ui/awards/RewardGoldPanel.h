#pragma once
#include "platform/graphics/renderers/ParticleSystem.h"
#include "platform/motion/Animator.h"
#include "ui/hud/ResourcePanels.h"

namespace Tallow {

/// The player's gold on an award screen: it slides in, and sparkles as coins land in it. Its template is
/// "Map/UI/Awards/RewardGoldPanel".
class RewardGoldPanel : public ResourcePanelUI {
public:
    /// Coins have landed.
    void SetValue(int value) override;
    /// Shows a value without ado.
    void UpdateCoins(int value) { ResourcePanelUI::SetValue(value); }
    /// Where coins fly to.
    SceneObject& GoldTransform() const { return **_goldTransform; }

    void Show() { _animator->Play("Show"); }
    void Hide() { _animator->Play("Hide"); }
    void FinishAnimation();

private:
    Field<Handle<SceneObject>> _goldTransform{this, "GoldTransform"};
    Field<Handle<ClipPlayer>> _animation{this, "Animation"};
    Field<Handle<ParticleSystem>> _sparks{this, "Sparks"};
    Field<Handle<Animator>> _animator{this, "Animator"};
};

} // namespace Tallow

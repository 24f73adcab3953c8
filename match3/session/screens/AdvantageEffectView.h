#pragma once
#include "engine/model/Enumerations.h"
#include "framework/container/Dependency.h"
#include "match3/session/GameFieldCenterPosition.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/motion/ClipPlayer.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// The figure of a building's amulet, which comes over the board and bursts.
class AdvantageEffectView : public Component, public IDependent {
public:
    /// The moment at which the board should feel it.
    Event<> OnComplete;

    /// Once: it then removes itself.
    void AnimateAsync(QuillEngine::AdvantageType advantage);
    /// Called by its clip.
    void ReadyToApplyEffect() { OnComplete.Raise(); }

private:
    Task<> RemoveAfterClip();

    Field<Handle<SpriteRenderer>> _renderer{this, "Figure"};
    Field<OrderedMap<QuillEngine::AdvantageType, std::shared_ptr<const Sprite>>> AdvantageSprites{this,
                                                                                                  "Figures"};
    Field<Handle<ClipPlayer>> _animation{this, "Animation"};
    Dependency<GameFieldCenterPosition> Center{this};
    Dependency<ICamerasContainer> CamerasContainer{this};
};

} // namespace Tallow

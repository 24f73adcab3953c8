#pragma once
#include "framework/container/Dependency.h"
#include "match3/session/GameFieldCenterPosition.h"
#include "platform/core/Delegate.h"
#include "platform/scene/SceneObject.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// A tap skips what the board shows from now on, or no longer does.
struct SkipEvent {
    bool Show = false;
};

/// The words that say so, below the middle of the board.
class TapToSkip : public Component, public IDependent {
public:
    void OnCreated() override;

private:
    void OnSkip(const SkipEvent& e);

    Dependency<GameFieldCenterPosition> FieldCenter{this};
    Dependency<ICamerasContainer> Cameras{this};
    Field<Handle<SceneObject>> _label{this, "Label"};
    Subscription _requests;
};

} // namespace Tallow

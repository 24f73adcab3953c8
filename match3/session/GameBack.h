#pragma once
#include "data/BuildingType.h"
#include "framework/container/Dependency.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/interface/RectTransform.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// The landscape behind the board, with what belongs to the level's building in front of it. It stands on the
/// lower edge of the screen and fills it, whatever its shape; the objects stand beside the settings' button.
class GameBack : public Component, public IDependent {
public:
    void Init(BuildingType building);
    void OnLateUpdate() override;

private:
    Dependency<ICamerasContainer> CamerasContainer{this};
    Field<Handle<SpriteRenderer>> objects{this, "Objects"}, bg{this, "Bg"};
    Field<Handle<RectTransform>> settings{this, "Settings"};
};

} // namespace Tallow

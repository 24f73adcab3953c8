#pragma once
#include "data/BuildingType.h"
#include "framework/container/Dependency.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// The landscape behind the board, with what belongs to the level's building in front of it. It stands on the
/// lower edge of the screen and fills it, whatever its shape.
class GameBack : public Component, public IDependent {
public:
    void Init(BuildingType building);
    void OnLateUpdate() override;

private:
    Dependency<ICamerasContainer> CamerasContainer{this};
    Field<Handle<SpriteRenderer>> objects{this, "Objects"}, bg{this, "Bg"};
};

} // namespace Tallow

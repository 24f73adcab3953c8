#pragma once
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/input/InputSystem.h"
#include "town/map/tooltips/TownTooltips.h"

namespace Tallow {

/// A place in the town that answers a tap on its collider with a floating text, one at a time.
class BaseAreaTooltipObject : public Component, public IDependent, public IClickable {
public:
    void OnClick(glm::vec2 screenPosition) override;

protected:
    virtual Handle<ITooltipView> ShowTooltip(glm::vec2 place) = 0;
    Dependency<TooltipController> Tooltips{this};

private:
    Dependency<ICamerasContainer> Cameras{this};
    Handle<ITooltipView> _tooltip;
};

/// Says the line of its number.
class AreaTooltipObject : public BaseAreaTooltipObject {
    Handle<ITooltipView> ShowTooltip(glm::vec2 place) override {
        return Tooltips->Show(AreaTooltip{place, _index}, TooltipRoot::World);
    }
    Field<int> _index{this, "Index"};
};

/// Says when a building's closed area opens.
class LockerAreaTooltipObject : public BaseAreaTooltipObject {
    Handle<ITooltipView> ShowTooltip(glm::vec2 place) override {
        return Tooltips->Show(LockerAreaTooltip{place, _buildingType}, TooltipRoot::World);
    }
    Field<BuildingType> _buildingType{this, "BuildingType"};
};

} // namespace Tallow

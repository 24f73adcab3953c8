#pragma once
#include "toolkit/PositionsSmoother.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "town/map/camera/CameraMovementController.h"
#include "ui/hud/HUDView.h"
#include "ui/tooltips/TooltipViews.h"

namespace Tallow {

/// A text that floats up from a place in the town for as long as its clip "ShowTooltip" plays. It keeps its
/// size on the screen at any zoom.
class WorldFloatingTextTooltipView : public DefaultTooltipView, public IDependent {
public:
    void OnCreated() override;
    void OnUpdate() override;

private:
    void OnShow() override;
    /// Into the screen, and out from under what the HUD shows there.
    Rect MoveIntoSight(Rect area) const;

    Dependency<CameraMovementController> Camera{this};
    Dependency<ICamerasContainer> Cameras{this};
    Dependency<HUDView> Hud{this};
};

/// Keeps a tooltip halfway between where its holder was at first and where it is now.
class ToolipFollower : public Component {
public:
    void Init(Delegate<glm::vec2()> tooltipPosition);
    void OnUpdate() override;

private:
    Delegate<glm::vec2()> _tooltipPosition;
    Vector3PositionsSmoother _positionSmoother;
};

} // namespace Tallow

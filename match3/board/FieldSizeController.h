#pragma once
#include "framework/container/Dependency.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/cameras/ResolutionManager.h"

namespace Tallow {

/// Zooms the board's cameras out until the board fits the screen beside its panels.
class FieldSizeController : public IDependent {
public:
    /// Before the board has moved from its place in the scene.
    void Init();
    float Ratio() const { return _ratio; }
    float ReversedRatio() const { return 1 / _ratio; }

private:
    Dependency<IResolutionManager> ResolutionManager{this};
    Dependency<ICamerasContainer> CamerasContainer{this};
    float _ratio = 1;
};

} // namespace Tallow

#pragma once
#include "app/map/MapFlow.h"
#include "framework/scenes/ISceneIniter.h"

namespace Tallow {

/// The logic of the town's scene: it has the flow build the town, and start it once it can be seen.
class BaseMapIniter : public ISceneIniter {
public:
    void OnAwake() override;
    void OnStart() override;
    void OnUpdate() override {}
    void OnDestroy() override;
    void OnApplicationFocus(bool) override {}
    BaseController* Controller() override { return _mapController.get(); }

private:
    std::shared_ptr<BaseController> _mapController;
    MapFlow _mapFlow;
    TaskScope _tasks;
};

} // namespace Tallow

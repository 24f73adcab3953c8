#pragma once
#include "app/map/CookingEventFlow.h"
#include "framework/scenes/ISceneIniter.h"

namespace Tallow {

/// The logic of the kitchen's scene: it has the flow lay the table, and brings Hazel once that can be seen.
class CookingEventIniter : public ISceneIniter {
public:
    void OnAwake() override;
    void OnStart() override;
    void OnUpdate() override {}
    void OnDestroy() override;
    void OnApplicationFocus(bool) override {}
    BaseController* Controller() override { return _cookingEventController.get(); }

private:
    std::shared_ptr<BaseController> _cookingEventController;
    CookingEventFlow _cookingEventFlow;
    TaskScope _tasks;
};

} // namespace Tallow

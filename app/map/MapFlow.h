#pragma once
#include "framework/controllers/BaseController.h"
#include "town/workers/WorkersController.h"

namespace Tallow {

class BaseQueueRunner;
class ChracterGreetingsProcessor;
class TreasureTimeController;

/// Puts a map's scene together.
class IMapFlow {
public:
    virtual ~IMapFlow() = default;
    /// Behind the loading screen: builds the scene, with its controllers below that root.
    virtual void Init(BaseController& root) = 0;
    /// Starts what must wait until the scene can be seen.
    virtual Task<> StartAwaitable() = 0;
    virtual void Dispose() = 0;
};

/// The town's flow. The order of its steps matters: the town is restored before any controller starts, and
/// they start as they were made. A step that throws is reported and skipped, so the town always opens.
class MapFlow : public IMapFlow {
public:
    void Init(BaseController& root) override;
    Task<> StartAwaitable() override;
    void Dispose() override;

private:
    void SelectMainGame();
    void InitServices();
    void AddControllers();
    void RestoreTown();
    Task<> ResetGirlAndCamera();
    /// After the last level event, and before the controllers hear of it.
    void OnQueueExecuted();

    template <class Controller, class... Data>
    void Add(Data... data);

    BaseController* _root = nullptr;
    std::shared_ptr<ChracterGreetingsProcessor> _greetings;
    std::shared_ptr<BaseQueueRunner> _startQueue;
    Handle<TreasureTimeController> _treasure;
    Reference<WorkersController> _workers;
    TaskScope _tasks;
};

} // namespace Tallow

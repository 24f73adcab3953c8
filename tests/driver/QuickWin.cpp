#include "tests/driver/QuickWin.h"

#include "data/state/UserDataContainer.h"
#include "data/town/WorkersContainer.h"
#include "tests/driver/Driver.h"

namespace Tallow::QuickWin {

// Three red pieces are asked for and nine moves given, so most are left after the win.
const char* const Map = R"(
MoveLimit 9
BuildingType None
Colours Red Blue Green Yellow Purple
CollectColor Red 3

cells
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ v v v v v v v v _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ _ _ _ _ _ _ _ _ _ _
where
  v  Entry Slots
)";

namespace {

/// All that a level sees of a worker.
struct DistantWorker : IWorker {
    Tallow::WorkerInfo Info;

    // Asked anew at each call, so a worker who is hired after he was added becomes active too.
    bool Active() const override { return Driver::Player().workersData.IsWorkerEternal(Info.GetId()); }
    const Tallow::WorkerInfo& WorkerInfo() const override { return Info; }
    BaseWorkerView* WorkerView() const override { return nullptr; }
    void Init() override {}
    void StartTimer() override {}
    void Activate(std::shared_ptr<NormalizedWorkerTimerProvider>, Delegate<void()>) override {}
    void OnClick() override {}
    void Show() override {}
    void ShowForTheFirstTime() override {}
    void Hide() override {}
    void Dispose() override {}
};

} // namespace

void AddWorker(BuildingType building) {
    auto worker = std::make_shared<DistantWorker>();
    worker->Info.ForBuilding = building;
    Driver::The<WorkersContainer>().AddWorker(worker);
}

void HireWorker(BuildingType building) {
    // The id comes from a WorkerInfo made for the same building, as in AddWorker.
    Driver::Player().workersData.AddWorkerEternal(WorkerInfo{building}.GetId());
}

} // namespace Tallow::QuickWin

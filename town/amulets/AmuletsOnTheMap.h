#pragma once
#include "analytics/events/AllAnalytics.h"
#include "data/story/ISaveRestorer.h"
#include "framework/controllers/BaseController.h"
#include "town/amulets/AmuletsController.h"
#include "town/events/BaseLevelEventProcessor.h"

namespace Tallow {

/// Where the town's flow, its records and its story meet the amulets.

class AmuletsSaveRestorer : public BaseViewableSaveRestorer {
    void RestoreData(const SavedLevelData& data, int level) override;

    Dependency<AmuletsController> Amulets{this};
};

/// Takes an amulet out of the builders' way.
class AmuletsAnimationsController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _updates.End(); }
    void OnDispose() override {}

    Dependency<AmuletsContainer> Amulets{this};
    Subscription _updates;
};

/// "PoultryYard/3/-520|660|Middle": introduces an amulet, which is free for this level, at each visit; then
/// it waits so many seconds. The garden's is a gift for good, and isn't introduced again once it is taken.
class OpenAmuletLevelEventProcessor : public BaseLevelEventProcessor {
public:
    Task<> SkipEvent() override { return Controller->ShowAmuletForTheFirstTime(_building); }

private:
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;
    void LogStep(const char* reason);

    Dependency<AmuletsController> Controller{this};
    Dependency<AmuletsContainer> Amulets{this};
    Dependency<AmuletTextsContainer> Texts{this};
    Dependency<FreeAmuletsContentContainer> FreeAmulets{this};
    Dependency<BuildingsContainer> Buildings{this};
    Dependency<IOpenWindowCommand> Windows{this};
    Dependency<AllAnalytics> Analytics{this};
    BuildingType _building = BuildingType::None;
    int _seconds = 0;
};

/// "PoultryYard": a level later, offers the amulet that was free.
class PostUnlockedAmuletLevelEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override { _building = fields.Enum<BuildingType>(0); }
    Task<> ExecuteView() override;
    void LogStep(const char* reason);

    Dependency<IOpenWindowCommand> Windows{this};
    Dependency<AllAnalytics> Analytics{this};
    BuildingType _building = BuildingType::None;
};

} // namespace Tallow

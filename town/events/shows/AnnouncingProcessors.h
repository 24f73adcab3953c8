#pragma once
#include "town/events/BaseLevelEventProcessor.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Points at the play button, and doesn't wait for the press.
class ArrowPlayBtnEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;
};

/// "Mill", and the key of a description: the window that announces a building, or its next stage.
class NewBuildingWindowEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override { _building = fields.Enum<BuildingType>(0); }
    Task<> ExecuteView() override;

    Dependency<IOpenWindowCommand> Windows{this};
    BuildingType _building = BuildingType::None;
};

} // namespace Tallow

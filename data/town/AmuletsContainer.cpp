/*
 * Keeps the amulets of the scene and works out the state of each. AddAmulet opens a building's
 * amulet; GetState then joins that with what the player has bought or got for free.
 */
#include "data/town/AmuletsContainer.h"

namespace Tallow {

void AmuletsContainer::Init() {
    _amuletModels.clear();
    _amuletsCameraData.clear();
}

void AmuletsContainer::AddAmulet(BuildingType building, std::shared_ptr<IAmuletModel> model,
                                 std::vector<CameraData> cameras) {
    // Comes first, so that a second amulet throws before the cameras of the first are replaced.
    if (!_amuletModels.TryAdd(building, std::move(model)))
        throw ArgumentError(Format("{0} has an amulet already", EnumName(building)));
    _openedAmulets.insert(building);
    _amuletsCameraData[building] = std::move(cameras);
}

std::shared_ptr<IAmuletModel> AmuletsContainer::GetModel(BuildingType building) const {
    return _amuletModels.ValueOr(building, nullptr);
}

SupportState AmuletsContainer::GetState(BuildingType building) const {
    // Asked before ownership: a bought amulet that wasn't added is still Closed.
    if (!_openedAmulets.contains(building)) return SupportState::Closed;
    return IsBought(building) || FreeAmulets->Contains(building) ? SupportState::Activated
                                                                 : SupportState::Opened;
}

CameraData AmuletsContainer::GetCameraData(BuildingType building, int buildingLevel) const {
    const auto* cameras = _amuletsCameraData.TryGet(building);
    // Stages count from 1: with three cameras, stage 1 takes index 0, and stages 0 and 4 get the
    // default.
    if (!cameras || buildingLevel < 1 || buildingLevel > int(cameras->size())) return {};
    return (*cameras)[size_t(buildingLevel - 1)];
}

} // namespace Tallow

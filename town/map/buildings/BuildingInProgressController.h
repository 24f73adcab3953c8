#pragma once
#include "data/resources/IMapProgression.h"
#include "data/story/SavedLevelData.h"
#include "framework/container/Dependency.h"

namespace Tallow {

class NewBuildingProgressView;

/// Shows that a building is under construction over a stretch of levels, and fills the bar of that.
class BuildingInProgressController : public IDependent {
public:
    BuildingInProgressController();
    void ShowProgress(const BuildingProgressSave& progress);

private:
    Dependency<IMapProgression> MapProgression{this};
    Dependency<NewBuildingProgressView> ProgressView;
};

} // namespace Tallow

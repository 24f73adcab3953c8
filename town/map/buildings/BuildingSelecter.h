#pragma once
#include "town/map/buildings/SelectActions.h"

namespace Tallow {

/// Answers taps on buildings, once the level events of the visit are done: the first of its actions that
/// takes a tap has it.
class BuildingSelecter : public IDependent {
public:
    void OnInjected() override;
    void OnBuildingClicked(BuildingType type, glm::vec2 mousePosition);

private:
    Dependency<BuildingsContainer> Buildings{this};
    std::vector<std::unique_ptr<ISelectAction>> _selectActions;
    Subscription _levelEvents;
    bool _isActive = false;
};

} // namespace Tallow

#pragma once
#include "data/BuildingType.h"
#include "platform/core/Delegate.h"

/// What the windows are opened with that announce the town's growth.
namespace Tallow {

struct Sprite;

struct NewBuildingData {
    std::string BuildingName; // of its type
    std::string Description;  // a key; {0} is the building's title
    bool IsUpgrade = false;
    Delegate<void()> OnHide;
};

struct NewDecorationWindowModelData {
    std::string DecorationKey; // of its picture and of its title
};

/// The model fills in banner and description.
struct UnlockAreaWindowData {
    std::shared_ptr<const Sprite> BannerSprite;
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    std::string Description;
    std::vector<Tallow::BuildingType> BuildingTypes;
};

} // namespace Tallow

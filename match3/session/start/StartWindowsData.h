#pragma once

#include "data/BuildingType.h"
#include "data/config/packs/StartLevelPackagesData.h"
#include "data/story/LevelEventData.h"
#include "platform/core/Delegate.h"

/// What the windows that start a level, and those around them, are opened with.
namespace Tallow {

struct Sprite;

/// In the place of a booster package's number.
inline constexpr int NoPackage = -1;

/// The town's.
struct StartLevelWindowModelData {
    int Level = 0;
    Tallow::LevelType LevelType = Tallow::LevelType::Default;
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    LevelWindowContentType ContentType = LevelWindowContentType::Default;
    std::string AwardImageName;
    std::vector<StartLevelPackageData> PackagesData;
    int SelectedPackageId = NoPackage;
    /// "manual" for the player's own press, else "auto".
    std::string Trigger;
};

/// The kitchen's.
struct StartEventLevelWindowModelData {
    int Level = 0;
    Tallow::LevelType LevelType = Tallow::LevelType::Default;
    Tallow::BuildingType BuildingType = Tallow::BuildingType::Kitchen;
    std::string AwardImageName;
    std::vector<StartLevelPackageData> PackagesData;
    int SelectedPackageId = NoPackage;
    std::string Trigger, WindowTitle;
    /// Its place among the event's levels, from 1.
    int levelIndex = 0;
};

/// The one in a level, for another try.
struct StartGameWindowModelData {
    int Level = 0;
    Tallow::LevelType LevelType = Tallow::LevelType::Default;
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    std::vector<StartLevelPackageData> PackagesData;
    int SelectedPackageId = NoPackage, BoughtPackageIndex = NoPackage;
    /// Empty: the name of the building.
    std::string WindowTitle;
    bool IsBoostersUnlocked = false;
    /// The try that has ended cost a life.
    bool IsMovesSpent = false;
};

struct BuyBoosterWindowModelData {
    int Index = 0;
    std::shared_ptr<const Tallow::Sprite> Sprite;
    Delegate<void()> OnBoughtAction;
};

struct UnlockedBoosterWindowModelData {
    int Index = 0;
};

} // namespace Tallow

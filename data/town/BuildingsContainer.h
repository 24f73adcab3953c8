#pragma once
#include "data/town/IBuildingView.h"
#include "framework/container/Dependency.h"
#include "platform/core/OrderedMap.h"

namespace Tallow {

/// A building as it stands in the town just now.
struct BuildingData {
    BuildingType Type = BuildingType::None;
    bool Unlocked = false;
    /// Its stage, from 0.
    int Level = 0;
    BuildingType SupportFor = BuildingType::None;

    bool SupportBuilding() const { return SupportFor != BuildingType::None; }
};

struct BuildingSaveModel {
    bool Unlocked = false;
    int Level = 0;
};

/// Met while that building has at least that stage.
struct BuildingDependency {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(BuildingDependency, (), (BuildingType, Level))

/// Remembers what was built in this run, from one visit of the town to the next. Nothing of it is stored.
class BuildingsSaver {
public:
    BuildingSaveModel GetBuildingSaveData(BuildingType type) { return _buildings[type]; }
    void SaveBuildingLevel(BuildingType type, BuildingSaveModel model) { _buildings[type] = model; }

private:
    OrderedMap<BuildingType, BuildingSaveModel> _buildings;
};

/// The state of all buildings, and their views while the town is shown. A record is shared by all who hold
/// it.
class BuildingsContainer : public IDependent {
public:
    /// Begins anew with the town of a new player and what the saver remembers: whichever has come further.
    void Init();

    /// A `NotFoundError` where there is none.
    std::shared_ptr<BuildingData> GetBuildingData(BuildingType type) const;
    std::shared_ptr<BuildingData> GetSupportBuildingDataForBuilding(BuildingType type) const;
    /// 0 for one that the town hasn't got.
    int GetBuildingLevel(BuildingType type) const;

    /// Makes the building's view, unless it has one.
    void CreateBuilding(BuildingType type, SceneObject* root);
    bool HasView(BuildingType type) const { return bool(_buildings.ValueOr(type, nullptr)); }
    /// A view that is missing is made on the spot, with an error in the log.
    IBuildingView& GetBuilding(BuildingType type);
    /// A view of another class is an error.
    template <class T>
    T& GetBuilding(BuildingType type) {
        return dynamic_cast<T&>(GetBuilding(type));
    }

private:
    OrderedMap<BuildingType, Handle<IBuildingView>> _buildings;
    Dependency<Tallow::BuildingsSaver> BuildingsSaver{this};
    OrderedMap<BuildingType, std::shared_ptr<BuildingData>> _buildingDatas, _supports;
};

} // namespace Tallow

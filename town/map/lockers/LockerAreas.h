#pragma once
#include "framework/container/Dependency.h"
#include "platform/scene/SerializableDictionary.h"
#include "town/map/characters/FlippablePositionHolder.h"
#include "town/map/transitions/LevelUpObjects.h"

namespace Tallow {

/// A building's closed area is to go, as it stood before work began there.
struct HideLockerEvent {
    Tallow::BuildingType BuildingType;
};

/// A building's area is being opened: its view is there.
struct UnlockInProgressEvent {
    Tallow::BuildingType BuildingType;
};

/// What closes a part of the town: as it stands in the land, or with the work that will open it.
class LockerArea : public Component {
public:
    void Init();
    LevelUpObjects Objects() const { return FindLevelUpObjects(Object()); }
    FlippablePosition CharacterPosition() const { return _characterPosition->Position(); }

private:
    Field<Handle<FlippablePositionHolder>> _characterPosition{this, "CharacterPosition"};
};

using LockerAreas = OrderedMap<BuildingType, Handle<LockerArea>>;
using LockerObjectsDictionary = SerializableDictionary<BuildingType, Handle<LockerArea>>;

/// The closed areas that stand in the land.
class LockersContainer {
public:
    void SetContainer(LockerAreas areas) { _areas = std::move(areas); }
    bool ContainsKey(BuildingType type) const { return _areas.contains(type); }
    LockerArea& Get(BuildingType type) const { return *_areas.at(type); }

private:
    LockerAreas _areas;
};

/// The areas that are being opened, one for a building at most.
class LockerAreaViewsContainer {
public:
    void Add(BuildingType type, LockerArea& view);
    /// A `NotFoundError` where there is none.
    LockerArea& Get(BuildingType type) const;
    /// The one that was added first, or none.
    LockerArea* FirstOrDefault() const { return _views.empty() ? nullptr : _views.begin()->second.Get(); }

private:
    LockerAreas _views;
};

/// Puts the work at a building's closed area into the town.
class LockerAreaViewsFactory : public IDependent {
public:
    LockerArea& Build(BuildingType type);

private:
    Dependency<LockerAreaViewsContainer> Views{this};
};

} // namespace Tallow

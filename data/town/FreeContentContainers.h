#pragma once

#include "data/town/WorkerTimersContainer.h"

namespace Tallow {

/// Helpers that the player was introduced to, and has for free until he wins a level.
template <class Value, auto Section>
class DuringLevelFreeContentContainer : public IDependent {
public:
    bool Contains(int key) const { return GetData().Contains(key); }
    void Add(int key, const Value& value) { GetData().Add(key, value); }
    void Remove(int key) { GetData().Remove(key); }
    void Clear() { GetData().Clear(); }
    std::vector<Value> Container() const { return GetData().Container(); }

private:
    auto& GetData() const { return (*UserData).*Section; }

    Dependency<UserDataContainer> UserData{this};
};

/// The amulets among them, by their buildings.
class FreeAmuletsContentContainer
    : public DuringLevelFreeContentContainer<BuildingType, &UserDataContainer::freeAmuletsData> {
public:
    /// Those that the player has switched on for nothing in a window. They are forgotten with the run.
    std::vector<BuildingType> Data;

    bool Contains(BuildingType building) const;
    void Clear();
};

/// The support workers among them, by their ids. Their timers don't run out.
class FreeSupportWorkersContainer
    : public DuringLevelFreeContentContainer<WorkerInfo, &UserDataContainer::freeSupportWorkersData> {
public:
    void Add(int workerId, const WorkerInfo& info);
    void Clear();

private:
    Dependency<WorkerTimersContainer> Timers{this};
};

} // namespace Tallow

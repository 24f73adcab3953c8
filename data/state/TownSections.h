/*
 * Holds the free amulets and support workers, the unlocked boosters and the last state of the
 * working characters. The two free sections share their logic through BaseFreeContentData, which
 * works on a map that the derived class owns and describes. WorkerInfo packs a building and a
 * worker type into the single id that serves as a key elsewhere.
 */
#pragma once
#include "data/BuildingType.h"
#include "data/state/AbstractUserData.h"
#include "platform/core/Vectors.h"

/// Sections that the town's features keep.
namespace Tallow {

/// A worker's slot in the town. Its position only travels along.
struct WorkerInfo {
    BuildingType ForBuilding = BuildingType::None;
    Tallow::WorkerType WorkerType = Tallow::WorkerType::Support;
    glm::vec2 Position{0};

    // Building 3 with type 1 gives 3 * 100 + 1 + 100 = 401. FromId undoes it: 401 / 100 - 1 = 3
    // and 401 % 100 = 1. This holds only while worker types stay within 0 to 99; a change to one
    // formula needs the same in the other.
    int GetId() const { return int(ForBuilding) * 100 + int(WorkerType) + 100; }
    /// "Mill_Support"
    std::string GetKey() const { return EnumName(ForBuilding) + "_" + EnumName(WorkerType); }
    // The id doesn't carry the position, so the result has it at zero.
    static WorkerInfo FromId(int id) { return {BuildingType(id / 100 - 1), Tallow::WorkerType(id % 100)}; }
    friend bool operator==(const WorkerInfo& a, const WorkerInfo& b) { return a.GetId() == b.GetId(); }
};
BOOST_DESCRIBE_STRUCT(WorkerInfo, (), (ForBuilding, WorkerType, Position))

/// What the player may use without paying until he wins a level.
template <class T, class Value>
class BaseFreeContentData : public UserData<T> {
public:
    bool Contains(int key) const { return Map().contains(key); }
    void Add(int key, const Value& value) {
        // An existing key keeps its first value, and nothing is reported as changed.
        if (Map().TryAdd(key, value)) this->Invalidate();
    }
    void Remove(int key) {
        if (Map().erase(key)) this->Invalidate();
    }
    void Clear(bool = false) override {
        // An empty map is left alone, so that clearing nothing doesn't count as a change.
        if (Map().empty()) return;
        Map().clear();
        this->Invalidate();
    }
    std::vector<Value> Container() const {
        std::vector<Value> values;
        for (const auto& [key, value] : Map()) values.push_back(value);
        return values;
    }

private:
    // The cast is valid only if T is the class that derives from this base, and T must have a
    // member named `container`.
    auto& Map() { return static_cast<T*>(this)->container; }
    const auto& Map() const { return static_cast<const T*>(this)->container; }
};

/// Buildings whose amulet is free.
class FreeAmuletsData : public BaseFreeContentData<FreeAmuletsData, BuildingType> {
    // Lets the base reach `container`, which is private here.
    friend BaseFreeContentData;
    OrderedMap<int, BuildingType> container;
    BOOST_DESCRIBE_CLASS(FreeAmuletsData, (), (), (), (container))
};

/// Support workers who are free, by their id.
class FreeSupportWorkersData : public BaseFreeContentData<FreeSupportWorkersData, WorkerInfo> {
    friend BaseFreeContentData;
    OrderedMap<int, WorkerInfo> container;
    BOOST_DESCRIBE_CLASS(FreeSupportWorkersData, (), (), (), (container))
};

/// The booster packages that were announced to the player.
class UnlockedBoostersData : public UserData<UnlockedBoostersData> {
public:
    const std::vector<int>& UnlockedBoosters() const { return unlockedBoosters; }
    bool BoosterTutorialDone() const { return boosterTutorialDone; }
    void Set(const std::vector<int>& boosters) { Store(unlockedBoosters, boosters); }
    void OnBoosterUnlocked(int type) {
        // Duplicates aren't filtered: a type unlocked twice is listed twice.
        unlockedBoosters.push_back(type);
        // Each unlocked booster makes the tutorial due again, even if it was done before.
        Store(boosterTutorialDone, false);
    }
    void OnBoosterTutorialDone() { Store(boosterTutorialDone, true); }

private:
    std::vector<int> unlockedBoosters;
    bool boosterTutorialDone = false;
    BOOST_DESCRIBE_CLASS(UnlockedBoostersData, (), (), (), (unlockedBoosters, boosterTutorialDone))
};

/// What the working characters did last.
class WorkingCharacterBehaviourData : public UserData<WorkingCharacterBehaviourData> {
public:
    int LastRunningState() const { return lastRunningState; }
    void SetLastState(int index) { Store(lastRunningState, index); }

private:
    int lastRunningState = 0;
    BOOST_DESCRIBE_CLASS(WorkingCharacterBehaviourData, (), (), (), (lastRunningState))
};

} // namespace Tallow

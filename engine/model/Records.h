#pragma once
#include "engine/model/Enumerations.h"
#include "engine/model/Index2D.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

/// The small records that components, events and field commands carry.
namespace Tallow::QuillEngine {

/// Which special chip caused a refill. `To` is the other chip of a combination, or none.
struct SpecialFilled {
    QuillEngine::SlotType SlotType{};
    Index2D From, To;
    bool IsFilled = false;

    SpecialFilled() = default;
    SpecialFilled(QuillEngine::SlotType type, Index2D from, Index2D to)
        : SlotType(type), From(from), To(to), IsFilled(true) {}
};

/// Board places grouped by the side on which they lie.
class DirectionGroupIndexes {
public:
    /// The direction is one of the four single sides.
    void Add(FenceDirection direction, Index2D index) { Group(direction).push_back(index); }
    const std::vector<Index2D>& GetByDirection(FenceDirection direction) const {
        return const_cast<DirectionGroupIndexes*>(this)->Group(direction);
    }
    bool IsEmpty() const;
    bool IsNotEmpty() const { return !IsEmpty(); }
    /// Takes the given places out of every group.
    void Skip(const std::vector<Index2D>& skippedIndexes);
    /// All places, each once, in the order of the groups: bottom, top, left, right.
    std::vector<Index2D> GetAllIndexes() const;

private:
    std::vector<Index2D>& Group(FenceDirection direction);
    std::array<std::vector<Index2D>, 4> _groupIndexes;
};

/// One step of a conveyor belt; a boundary step leads from its end back to its start.
struct ConveyorData {
    Index2D From, To;
    bool IsBoundary = false;
};

/// A chip's way from its first to its last place, and how far it leads.
struct MovingMergeData {
    bool HasEntry = false;
    Index2D From, To;
    int EntryOrder = 0;
    int Range = 0;

    void UpdateRange(int range) { Range = range; }
};

/// The report of one removed cell layer.
struct RemovedCellData {
    QuillEngine::CellType CellType{};
    Index2D Index;
    QuillEngine::RemoveSource RemoveSource{};
};

/// The cell layers removed by one match, blast, bonus or advantage.
struct RemovedCellIndexes {
    std::vector<RemovedIndex> Direct, Around;

    bool IsNotEmpty() const { return !Direct.empty() || !Around.empty(); }
    RemovedCellIndexes& operator+=(const RemovedCellIndexes& other);
    friend RemovedCellIndexes operator+(RemovedCellIndexes a, const RemovedCellIndexes& b) { return a += b; }
};

/// The aid of the colour generation: for some chips it favours one colour in chosen columns.
struct GeneratorCheatData {
    SlotColor Color{};
    std::vector<int> Positions;
    int Count = 0;
    int MinWeight = 0;

    bool IsValid(int position) const;
    bool IsActive() const { return Count > 0; }
    void Apply() { --Count; }
};

/// How one kind of extra chip is generated; the probability is in percent.
struct TrashData {
    SlotType SlotId{};
    int Probability = 0;
    int LayersCount = 0;
};

/// A goal as it is told outside the engine.
struct GoalData {
    QuillEngine::GameMode GameMode{};
    int Id = 0;
    int Count = 0;
    bool IsGrowing = false; // by each such cell that comes up; known only in a running level
};
BOOST_DESCRIBE_STRUCT(GoalData, (), (GameMode, Id, Count))

/// A place on a bonus's path and the trigger of the field commands to release there.
struct TriggerByIndex {
    Index2D Index;
    std::string TriggerId;
};

/// The partner of a swapped special chip; only a coloured one has a colour.
struct SpecialMatchData {
    int CreationIndex = 0;
    Index2D Position;
    SlotType Type{};
    std::optional<SlotColor> Color;
};

/// One match as the finders describe it.
struct CombinationInfo {
    SlotColor Color{};
    MatchDisposition CombinationMatchDisposition{};
    /// A line's from its top or left end; a cross's from its first line.
    std::vector<RemovedIndex> MatchIndexes;
    /// Where the two lines of a cross meet.
    std::optional<Index2D> CrossIndex;

    SlotCombinations CombinationType() const;
    Index2D TopIndex() const;
};

/// Time inside the rules. It counts engine updates of 1/60 second, so a fast run agrees with play.
class Stopwatch {
public:
    bool IsRunning() const { return _started >= 0; }
    void Restart(int update) { _started = update; }
    void Reset() { _started = -1; }
    int ElapsedMilliseconds(int update) const { return IsRunning() ? (update - _started) * 1000 / 60 : 0; }

private:
    int _started = -1;
};

} // namespace Tallow::QuillEngine

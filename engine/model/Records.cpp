/*
 * Groups board places by side, joins removal lists and derives a match's size and top place, by
 * plain linear passes over vectors. One switch ties each side to its list; the other group methods
 * walk the four lists in that order.
 */
#include "engine/model/Records.h"

#include "platform/core/Exception.h"

namespace Tallow::QuillEngine {

std::vector<Index2D>& DirectionGroupIndexes::Group(FenceDirection direction) {
    switch (direction) {
    case FenceDirection::Bottom: return _groupIndexes[0];
    case FenceDirection::Top: return _groupIndexes[1];
    case FenceDirection::Left: return _groupIndexes[2];
    case FenceDirection::Right: return _groupIndexes[3];
    // Combined bits such as `All` (15) end here too, since a place is filed under one side.
    default: throw ArgumentError("No single side: " + std::to_string(int(direction)));
    }
}

bool DirectionGroupIndexes::IsEmpty() const {
    return std::ranges::all_of(_groupIndexes, [](auto& group) { return group.empty(); });
}

void DirectionGroupIndexes::Skip(const std::vector<Index2D>& skippedIndexes) {
    for (auto& group : _groupIndexes)
        std::erase_if(group, [&](Index2D index) {
            return std::ranges::find(skippedIndexes, index) != skippedIndexes.end();
        });
}

std::vector<Index2D> DirectionGroupIndexes::GetAllIndexes() const {
    std::vector<Index2D> all;
    // The slot numbers in `Group` set this order. A place under both Top and Left appears once,
    // where Top put it.
    for (auto& group : _groupIndexes)
        for (Index2D index : group)
            if (std::ranges::find(all, index) == all.end()) all.push_back(index);
    return all;
}

RemovedCellIndexes& RemovedCellIndexes::operator+=(const RemovedCellIndexes& other) {
    // Nothing is merged: a layer in both operands is listed twice.
    Direct.insert(Direct.end(), other.Direct.begin(), other.Direct.end());
    Around.insert(Around.end(), other.Around.begin(), other.Around.end());
    return *this;
}

bool GeneratorCheatData::IsValid(int position) const {
    return std::ranges::find(Positions, position) != Positions.end();
}

SlotCombinations CombinationInfo::CombinationType() const {
    // Five chips give 3, `Match5`; two or fewer give `None`, eight or more stay `Match7`. The cast
    // precedes the subtraction, as an unsigned size below 2 would wrap.
    return SlotCombinations(std::clamp<int>(int(MatchIndexes.size()) - 2, 0, 5));
}

Index2D CombinationInfo::TopIndex() const {
    auto row = [](const RemovedIndex& removed) { return removed.Index.y; };
    // Needs at least one chip. A line already starts at its top or left end; a cross must be
    // searched for its smallest y.
    return CrossIndex ? std::ranges::min_element(MatchIndexes, {}, row)->Index : MatchIndexes.front().Index;
}

} // namespace Tallow::QuillEngine

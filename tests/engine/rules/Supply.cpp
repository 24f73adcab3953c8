/*
 * Compares what each goal still misses with what the board can still give. `FindLostGoal` asks a
 * `Supply` for every goal, and `Of` chooses the way of counting by the goal's kind. The counts are
 * of what lies on the board at that moment. Where an entry, a generator or an obstacle can go on
 * bringing more, the answer is `Endless` instead of a count.
 */
#include "tests/engine/rules/Supply.h"

#include "engine/level/Honeycombs.h"
#include "engine/level/LevelText.h"
#include "engine/rules/Cells.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

namespace {

// An ordinary number, so that it compares like any count: no goal that misses up to a million is
// told as lost.
constexpr int Endless = 1'000'000;

/// How much of each thing can still be collected.
class Supply {
public:
    explicit Supply(const Services& board) : _board(board) {}

    // The kind decides what `target` means: a colour, a type of cell or a type of chip. Some kinds
    // don't look at it.
    int Of(GameMode kind, int target) const {
        switch (kind) {
        case GameMode::CollectColor: return Colors(SlotColor(target));
        case GameMode::CollectCell: return Layers(CellType(target));
        case GameMode::CollectSlot:
            // Ice is counted in its own way, since it lies on chips of other types and one chip
            // can have several layers of it.
            return SlotType(target) == SlotType::Ice ? Ice() : Chips(SlotType(target));
        case GameMode::CollectItem: return Eggs();
        case GameMode::FillField: return Fields(CellType(target));
        case GameMode::CollectHoney: return Combs();
        case GameMode::CollectRoses: return HasLayer(CellType::Flowerbed) ? Endless : 0;
        case GameMode::PickApples: return HasEntry(EntryType::Apple) ? Endless : 0;
        }
        // A kind without a case has nothing left, so its goal is told as soon as it misses
        // anything.
        return 0;
    }

private:
    bool HasEntry(EntryType kind) const {
        return std::ranges::any_of(
            _board.cells, [=](auto* cell) { return cell->isEntry() && HasAll(cell->entryType(), kind); });
    }
    bool HasLayer(CellType type) const {
        return std::ranges::any_of(_board.cells, [=](auto* cell) { return HasChildWithType(*cell, type); });
    }
    int CountChips(auto test) const { return int(std::ranges::count_if(_board.chips, test)); }
    int CountCells(auto test) const { return int(std::ranges::count_if(_board.cells, test)); }

    int Colors(SlotColor color) const {
        bool isDrawn = std::ranges::count(_board.config.Metadata.Colours, int(color)) > 0;
        bool isBaked = color == SlotColor::White && HasLayer(CellType::Stove);
        // A colour that is drawn still needs an entry to come in by. White needs neither where
        // there is a stove. Otherwise only the chips that lie there count.
        if ((isDrawn && HasEntry(EntryType::Slots)) || isBaked) return Endless;
        return CountChips([=](auto* chip) { return chip->isColored() && chip->slotColor() == color; });
    }

    /// A goal that grows with the layers that are made is never nearer for them.
    int Layers(CellType type) const {
        bool isGrowing = std::ranges::any_of(
            _board.goals, [=](auto* goal) { return goal->isIsGrowing() && goal->goalTarget() == int(type); });
        bool isMade = (type == CellType::Box && HasLayer(CellType::BoxGenerator)) ||
                      (type == CellType::Water && HasLayer(CellType::WaterGenerator));
        // With a growing goal the generator is passed over, and only the layers there now are
        // counted.
        if (isMade && !isGrowing) return Endless;
        int count = 0;
        // The walk starts below the cell itself. A layer that is collected only with its last
        // counts just at 1: three of them at 3, 2 and 1 give 1, where others would give 3.
        for (auto* cell : _board.cells)
            for (auto* layer = Below(*cell); layer; layer = Below(*layer))
                count += layer->cellType() == type && !layer->isNotForGoals() &&
                         (!layer->isLastCollectOnly() || layer->layer() == 1);
        return count;
    }

    // Adds up layers, not chips: chips with 3, 1 and no ice give 4.
    int Ice() const {
        if (_board.contexts.game.hasIceGenerate() && HasEntry(EntryType::Ice)) return Endless;
        int count = 0;
        for (auto* chip : _board.chips) count += chip->hasIce() ? chip->ice() : 0;
        return count;
    }

    int Chips(SlotType type) const {
        auto& game = _board.contexts.game;
        // The settings are read only when the game has them, and the variation only when there is
        // one.
        if (game.hasTrashGenerate() && HasEntry(EntryType::Trash)) {
            auto& trash = game.trashGenerate();
            if (trash.Data.SlotId == type || (trash.HasVariation() && trash.VariationData->SlotId == type))
                return Endless;
        }
        return CountChips([=](auto* chip) {
            // The ice is part of `layer()` and is taken off first. With 4 layers, 1 of them ice, 3
            // hits remain, which is enough for a goal layer of 3; with 2 of ice it isn't. A chip
            // without layers is worth one hit.
            int hits = chip->hasLayer() ? chip->layer() - (chip->hasIce() ? chip->ice() : 0) : 1;
            return chip->slotType() == type && (!chip->hasGoalLayer() || hits >= chip->goalLayer());
        });
    }

    /// With each that is collected the next one is due.
    int Eggs() const {
        return HasEntry(EntryType::Egg) ? Endless
                                        : CountChips([](auto* chip) { return chip->hasDropDown(); });
    }

    // Counts the cells that can still be filled. A cell drops out if the type already lies in it
    // or if one of its layers can't go; one with nothing below it counts.
    int Fields(CellType type) const {
        return CountCells([=](auto* cell) {
            for (auto* layer = Below(*cell); layer; layer = Below(*layer)) {
                bool canGo = layer->hasDestructable() || layer->isGroupingRemove() || layer->hasMouse() ||
                             layer->isTransparent();
                if (layer->cellType() == type || !canGo) return false;
            }
            return true;
        });
    }

    // A comb counts while all its cells have honey and at least one still has wax. An empty comb
    // passes the first test but not the second, so it never counts.
    int Combs() const {
        auto combs = GetHoneyGroups(_board.config.Metadata);
        return int(std::ranges::count_if(combs, [this](const HoneyGroup& comb) {
            auto holds = [this](CellType type) {
                // The type is captured by copy, as the inner test is used after `holds` has
                // returned.
                return [=, this](Index2D index) { return HasChildWithType(*_board.Cell(index), type); };
            };
            return std::ranges::all_of(comb, holds(CellType::Honey)) &&
                   std::ranges::any_of(comb, holds(CellType::Wax));
        }));
    }

    const Services& _board;
};

} // namespace

std::string FindLostGoal(const Services& board) {
    std::string lost;
    for (auto* goal : board.goals) {
        // A goal that is reached misses 0 or less and is never told. With 7 of 10 collected 3 are
        // missing: 2 left gives a line, 3 left gives none.
        int missing = goal->goalCount() - goal->goalCollected();
        int left = Supply(board).Of(goal->goalType(), goal->goalTarget());
        if (left < missing)
            lost += Format("{0} {1} are missing, and {2} are left\n", missing,
                           GoalTargetName(goal->goalType(), goal->goalTarget()), left);
    }
    return lost;
}

} // namespace Tallow::QuillEngine

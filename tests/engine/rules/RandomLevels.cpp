#include "tests/engine/rules/RandomLevels.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Matches.h"

namespace Tallow::QuillEngine {

QuillConfig MakeRandomLevel(int seed, bool) {
    Random random(std::uint64_t(seed) + 1000);
    QuillConfig config;
    config.Settings.Cols = 5 + random.Next(8);
    config.Settings.Rows = 5 + random.Next(5);
    auto [cols, rows] = std::pair(config.Settings.Cols, config.Settings.Rows);
    auto& level = config.Metadata = MakeEmptyLevel(config.Settings);
    level.Colours.resize(size_t(3 + random.Next(4)));
    level.MoveLimit = 5 + random.Next(25);
    level.ColorsToCollect = {{0, 5 + random.Next(40), false}, {1, 5 + random.Next(40), false}};

    int holes = random.Next(3) ? 0 : random.Next(cols * rows / 6),
        fences = random.Next(3) ? 0 : random.Next(10);
    auto add = [&](size_t cell, CellType type, std::vector<std::string>& list, int value) {
        level.TileMap[cell] |= Bit(type);
        list[cell] +=
            (list[cell].empty() ? "" : ",") + std::to_string(int(type)) + "-" + std::to_string(value);
    };
    for (; holes > 0; --holes) level.TileMap[size_t(random.Next(cols * rows))] = 0;
    for (; fences > 0; --fences) {
        auto cell = size_t(random.Next(cols * rows));
        if (level.TileMap[cell] == Bit(CellType::Normal))
            add(cell, CellType::Fence, level.AdditionalData, 1 + random.Next(15));
    }
    if (random.Next(4) == 0)
        for (int& ice : level.IceLayer) ice = random.Next(6) ? 0 : 1 + random.Next(2);
    if (random.Next(4) == 0) {
        level.TrashSlotId = SlotType::Nut;
        level.TrashProbability = random.Next(20);
        level.TrashLayersCount = random.Next(3);
    }
    if (random.Next(4) == 0) level.IceProbability = random.Next(20);
    if (random.Next(4) == 0) {
        // A portal from the bottom of one column to the top of another.
        int from = random.Next(cols), to = random.Next(cols);
        auto in = size_t((rows - 1) * cols + from), out = size_t(cols + to);
        if (from != to && level.TileMap[in] && level.TileMap[out]) {
            level.TileMap[out] |= Bit(CellType::PortalOut);
            add(in, CellType::PortalIn, level.AdditionalData, to * 32 + 1);
        }
    }
    for (int x = 0; x < cols; ++x)
        for (int y = 0; y < rows; ++y) {
            auto cell = size_t(y * cols + x);
            if (!level.TileMap[cell]) continue;
            level.TileMap[cell] |= Bit(CellType::Entry);
            level.Entry[cell] = int(EntryType::Slots | EntryType::Trash | EntryType::Ice);
            break;
        }
    return config;
}

std::string FindFault(const Game& game) {
    auto& board = game.engine.State();
    std::string fault;
    for (auto* cell : board.cells) {
        Index2D index = cell->position();
        int count = 0;
        for ([[maybe_unused]] auto* chip : board.contexts.slot.GetEntitiesWithPosition(index)) ++count;
        bool isLocked = IsLockedForActions(*cell, ActionType::Moving);
        if (count > 1) fault += index.ToString() + " holds several chips\n";
        if (count == 0 && cell->isEntry() && !isLocked && IsAvailableForSlot(*cell))
            fault += index.ToString() + " is an empty entry\n";
        if (count > 0 && !isLocked && board.Slot(index)->isMovable() && CanMove(board, index))
            fault += index.ToString() + " holds a chip that can fall\n";
    }
    for (auto& match : FindAllMatches(board, {0, 0, board.Cols(), board.Rows()}))
        fault += "A line is ready: " + ToString(match) + "\n";
    return fault;
}

} // namespace Tallow::QuillEngine

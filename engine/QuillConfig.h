#pragma once
#include "engine/level/LevelMetadata.h"

namespace Tallow::QuillEngine {

/// How the aid of the colour generation is tuned.
struct GeneratorCheatSettings {
    int CountMax = 0, CountByGenerator = 0, MinWeight = 0, MoveFrom = 0, MoveTo = 0, TryCountFrom = 0,
        TryCountTo = 0;
};
BOOST_DESCRIBE_STRUCT(GeneratorCheatSettings, (),
                      (CountMax, CountByGenerator, MinWeight, MoveFrom, MoveTo, TryCountFrom, TryCountTo))

/// The settings that all levels share.
struct QuillSettings {
    int Cols = 12, Rows = 9;
    /// Where a level asks for it, chips can't stand on cells of these types.
    std::vector<CellType> CellsTypesToOverrideAvailableForSlot;
    GeneratorCheatSettings GeneratorCheat;

    /// A level's file doesn't tell how large its board is: with another size none could be read.
    bool IsUsable() const { return Cols == 12 && Rows == 9; }
};
BOOST_DESCRIBE_STRUCT(QuillSettings, (), (Cols, Rows, CellsTypesToOverrideAvailableForSlot, GeneratorCheat))

/// What the engine is given to play a level.
struct QuillConfig {
    /// The level file's bytes. Without any, `Metadata` must be the level.
    std::vector<std::uint8_t> Data;
    /// The level's number, for the session log.
    int Level = 0;
    QuillSettings Settings;
    LevelMetadata Metadata;
    /// Of all chance, to play the same game again. Without it nobody can foretell the board.
    std::optional<std::uint64_t> Seed;
};

/// Where the engine asks for the player's gestures, once an update.
class ITouchProcessor {
public:
    virtual ~ITouchProcessor() = default;
    /// The direction of the latest swipe.
    virtual TouchDirection Direction() const = 0;
    virtual void Update() = 0;
    /// The place of such a gesture since the last update, or `Index2D::None`.
    virtual Index2D Processing(TouchFieldType type) = 0;
};

} // namespace Tallow::QuillEngine

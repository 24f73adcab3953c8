#pragma once
#include "engine/session/GameSessionLogger.h"

#include <functional>

namespace Tallow::QuillEngine {

class Contexts;
class SlotEntity;

enum class DiagonalDirection { BottomLeft = 0, BottomRight = 1 };

/// Each random decision of the board is asked of a policy, so that a replay can answer it.
struct Policies {
    using Color = std::function<std::optional<SlotColor>(int column)>;
    /// Whether a chance, in percent, comes true.
    using Probability = std::function<bool(float percent)>;
    /// A number from `from` to below `end`.
    using Position = std::function<int(int from, int end)>;

    /// The colour of a new chip. Without an answer the level's weighted colours are drawn.
    Color ColorPolicy;
    Probability TrashPolicy, TrashVariationPolicy, IcePolicy;
    std::function<DiagonalDirection()> DiagonalPolicy;
    std::function<std::optional<SlotColor>(Contexts&)> RainbowColorPolicy;
    Position PigAppearPolicy, AdvantagePolicy, WaterGeneratePolice;
    /// The place of a chip that passes the test, for a white chip.
    std::function<std::optional<Index2D>(Contexts&, const std::function<bool(const SlotEntity&)>&)>
        CookiePolicy;
};

/// A recorded game that is played again. Everything may be missing; what is there is used up.
struct Player : Policies {
    /// Whether the engine plays the recorded moves by itself.
    bool IsAutomatic = false;
    /// The colours of the first chips.
    std::vector<int> Slots;
    std::optional<std::vector<MovesData>> Moves;
    std::map<int, std::vector<CheatData>> Cheats;  // by moves left
    std::map<int, std::vector<BonusData>> Bonuses; // by moves left
    std::vector<CheatData> BonusesPurchase, BonusesOnStart;
    MovesByMovesLeft MixingData;
    /// Of the random decisions that the log doesn't record one by one.
    std::optional<int> Seed;
};

} // namespace Tallow::QuillEngine

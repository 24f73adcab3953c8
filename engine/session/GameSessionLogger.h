#pragma once
#include "engine/model/Enumerations.h"
#include "engine/model/Index2D.h"

#include <array>
#include <map>
#include <optional>
#include <vector>

namespace Tallow::QuillEngine {

/// A place as the log writes it: [x, y].
using Coordinates = std::array<int, 2>;

/// A move of the player; a double tap leads from a place to itself.
struct MovesData {
    Coordinates From{}, To{};

    MovesData() = default;
    MovesData(Index2D from, Index2D to) : From{from.x, from.y}, To{to.x, to.y} {}
    Index2D FromIndex() const { return {From[0], From[1]}; }
    Index2D ToIndex() const { return {To[0], To[1]}; }
    bool operator==(const MovesData&) const = default;
};
BOOST_DESCRIBE_STRUCT(MovesData, (), (From, To))

/// A chip put on the board.
struct CheatData {
    SlotType Type{};
    int X = 0, Y = 0;

    Index2D Index() const { return {X, Y}; }
    bool operator==(const CheatData&) const = default;
};
BOOST_DESCRIBE_STRUCT(CheatData, (), (Type, X, Y))

/// A bonus used at a place, with all the places where it could have been.
struct BonusData {
    BonusType Type{};
    std::vector<Coordinates> Ids;
    int X = 0, Y = 0;

    Index2D Index() const { return {X, Y}; }
    std::vector<Index2D> Indexes() const;
    bool operator==(const BonusData&) const = default;
};
BOOST_DESCRIBE_STRUCT(BonusData, (), (Type, Ids, X, Y))

struct IndexData {
    int X = 0, Y = 0;

    IndexData() = default;
    IndexData(Index2D index) : X(index.x), Y(index.y) {}
    operator Index2D() const { return {X, Y}; }
    bool operator==(const IndexData&) const = default;
};
BOOST_DESCRIBE_STRUCT(IndexData, (), (X, Y))

using MovesByMovesLeft = std::map<int, std::vector<std::vector<MovesData>>>;

/// The record of one level: every move, every chip that was put on the board and every random decision, in
/// order, so that the level can be examined and played again. As JSON it goes into error reports. The log of
/// a level that plays itself records nothing.
class GameSessionLogger {
public:
    int Level = 0;
    /// Of the random decisions that aren't recorded one by one.
    int Seed = 0;
    std::vector<int> StartedColors, GeneratedColors;
    std::vector<int> TrashProbability, TrashVariationProbability, IceProbability;
    std::vector<int> DiagonalDirections, PigAppearIds, AdvantageTargetIds, WaterGenerateIds;
    std::vector<MovesData> Moves;
    std::map<int, std::vector<CheatData>> Cheats;  // by moves left
    std::map<int, std::vector<BonusData>> Bonuses; // by moves left
    std::vector<CheatData> BonusesPurchase, BonusesOnStart;
    std::vector<std::optional<SlotColor>> RainbowColors;
    MovesByMovesLeft MixingData;
    std::vector<IndexData> Cookies;
    bool WithAdvantage = false;
    int BuildingType = 0;

    GameSessionLogger() = default;
    GameSessionLogger(int level, bool automatic) : Level(level), _automatic(automatic) {}

    void AddStartedColors(const std::vector<int>& colors);
    void AddGeneratedColor(int color) { Add(GeneratedColors, color); }
    void AddTrashProbability(int result) { Add(TrashProbability, result); }
    void AddTrashVariationProbability(int result) { Add(TrashVariationProbability, result); }
    void AddIceProbability(int result) { Add(IceProbability, result); }
    void AddDiagonalDirection(int direction) { Add(DiagonalDirections, direction); }
    void AddMove(Index2D from, Index2D to) { Add(Moves, MovesData(from, to)); }
    void AddMove(Index2D index) { AddMove(index, index); }
    void AddCheat(int movesLeft, SlotType type, Index2D index);
    /// Before the first move a booster belongs to the start, afterwards it was bought.
    void AddBonusPurchase(SlotType type, Index2D index);
    void AddPigAppearId(int id) { Add(PigAppearIds, id); }
    void AddAdvantageTargetId(int id) { Add(AdvantageTargetIds, id); }
    void AddWaterGenerateId(int id) { Add(WaterGenerateIds, id); }
    void AddRainbowColor(std::optional<SlotColor> color) { Add(RainbowColors, color); }
    void AddMixingData(int movesLeft, const std::vector<std::pair<Index2D, Index2D>>& positioning);
    void AddBonus(int movesLeft, BonusType type, const std::vector<Index2D>& indexes = {},
                  Index2D index = {});
    void AddCookie(Index2D index) { Add(Cookies, IndexData(index)); }

private:
    template <class T>
    void Add(std::vector<T>& list, T value) {
        if (!_automatic) list.push_back(std::move(value));
    }
    bool _automatic = false;
};
BOOST_DESCRIBE_STRUCT(GameSessionLogger, (),
                      (Level, Seed, StartedColors, GeneratedColors, TrashProbability,
                       TrashVariationProbability, IceProbability, DiagonalDirections, PigAppearIds,
                       AdvantageTargetIds, WaterGenerateIds, Moves, Cheats, Bonuses, BonusesPurchase,
                       BonusesOnStart, RainbowColors, MixingData, Cookies, WithAdvantage, BuildingType))

} // namespace Tallow::QuillEngine

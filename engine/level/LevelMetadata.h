#pragma once
#include "engine/model/Matrix2D.h"
#include "engine/model/Records.h"

#include <cstdint>
#include <map>

namespace Tallow::QuillEngine {

/// One goal entry of a level: what `Id` names depends on the list it stands in.
struct ItemMetadata {
    int Id = 0;
    int Count = 0;
    /// Cells only: new cells of the type are to be collected too.
    bool IsGrowing = false;

    bool operator==(const ItemMetadata&) const = default;
};
BOOST_DESCRIBE_STRUCT(ItemMetadata, (), (Id, Count, IsGrowing))

/// A chip that the level puts on the board in place of an ordinary one.
struct BoosterMetadata {
    SlotType Type{};
    /// Its layers, or the moves of a bubble; 0 is none.
    int Layers = 0;
};

/// A place as one number, the way a portal entrance names its exit.
constexpr int PackPlace(Index2D place) { return place.x * 32 + place.y; }
constexpr Index2D UnpackPlace(int value) { return {value >> 5, value & 31}; }

/// What the level says of one board cell.
class CellMetadata {
public:
    std::map<CellType, int> Layers;
    /// A direction, a state or a packed place, by type.
    std::map<CellType, int> AdditionalData;
    QuillEngine::EntryType EntryType{};
    /// Whether a chip stands here at the start.
    bool HasSlotOnStart = true;
    std::optional<BoosterMetadata> Booster;

    CellMetadata() = default;
    explicit CellMetadata(std::int64_t tileMap) : _tileMap(tileMap) {}

    bool IsCellExists() const { return _tileMap != 0; }
    bool IsEntry() const { return BitIsOne(CellType::Entry); }
    bool IsBasket() const { return BitIsOne(CellType::Basket); }
    bool HasFence() const { return BitIsOne(CellType::Fence); }
    bool IsPortalIn() const { return BitIsOne(CellType::PortalIn); }
    bool IsPortalOut() const { return BitIsOne(CellType::PortalOut); }
    bool BitIsOne(CellType type) const { return _tileMap >> int(type) & 1; }
    /// 0 without an entry.
    int GetLayer(CellType type) const;
    std::optional<int> GetAdditionalData(CellType type) const;

private:
    std::int64_t _tileMap = 0;
};

/// The description of a level. Its field names are the keys of the level file. A list of cells has one entry
/// for each place of the board, row by row; an empty one was not given.
struct LevelMetadata {
    /// In `Slots`: the chip's colour is drawn.
    static constexpr int AnyColor = 99;

    QuillEngine::GameMode GameMode{};
    Matrix2D<CellMetadata> CellsMap{0, 0};
    std::vector<int> Colours, ColoursWeight;
    /// Each cell's layers as "type-count", joined by commas.
    std::vector<std::string> Layers;
    /// Each cell's additional values as "type-value", joined by commas.
    std::vector<std::string> AdditionalData;
    /// The colours of the first chips, in the order of their places.
    std::vector<int> Slots;
    std::vector<int> SlotLayers;
    std::vector<int> IceLayer;
    std::vector<int> SlotOnStart;
    std::vector<int> Entry;
    /// Special chips at the start, as "x-y,type".
    std::vector<std::string> Boosters;
    /// Each cell's types as bits; 0 is a hole.
    std::vector<std::int64_t> TileMap;
    std::vector<ItemMetadata> ColorsToCollect, CellsToCollect, CollectHoney, CollectRoses;
    std::vector<ItemMetadata> SlotsToCollect, ItemsToCollect, FillField, PickApples;
    int MoveLimit = 0;
    /// The bonus that the level offers, as a number of `BonusType`.
    int BuildingType = 0;
    SlotType TrashSlotId{}, TrashVariationSlotId{};
    int TrashProbability = 0, TrashVariationProbability = 0;
    int TrashLayersCount = 0, TrashVariationLayersCount = 0;
    int ApplesProbability = 0, ApplesLayersCount = 0;
    int IceLayersCount = 0, IceProbability = 0;
    int MovesBeforeItem = 0, MaxItemsOnScreen = 0;
    bool OverrideAvailableForSlot = false;
};
BOOST_DESCRIBE_STRUCT(LevelMetadata, (),
                      (GameMode, Colours, ColoursWeight, Layers, AdditionalData, Slots, SlotLayers, IceLayer,
                       SlotOnStart, Entry, Boosters, TileMap, ColorsToCollect, CellsToCollect, CollectHoney,
                       CollectRoses, SlotsToCollect, ItemsToCollect, FillField, PickApples, MoveLimit,
                       BuildingType, TrashSlotId, TrashVariationSlotId, TrashProbability,
                       TrashVariationProbability, TrashLayersCount, TrashVariationLayersCount,
                       ApplesProbability, ApplesLayersCount, IceLayersCount, IceProbability, MovesBeforeItem,
                       MaxItemsOnScreen, OverrideAvailableForSlot))

} // namespace Tallow::QuillEngine

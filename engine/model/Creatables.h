#pragma once
#include "engine/model/Enumerations.h"
#include "engine/model/Index2D.h"

#include <memory>
#include <optional>

namespace Tallow::QuillEngine {

class CellEntity;
class SlotEntity;

/// What the presentation needs of a chip, as it was when the snapshot was made.
struct CreatableSlot {
    int CreationIndex = 0;
    bool IsColored = false;
    int IceLayers = 0;
    int LayersCount = 1;
    int AdditionalData = 0;
    QuillEngine::SlotType SlotType{};
    QuillEngine::SlotColor SlotColor{};
    Index2D Position;

    CreatableSlot() = default;
    explicit CreatableSlot(const SlotEntity& chip);
};

/// What the presentation needs of a cell or cell layer, with all layers beneath it, as it was when the
/// snapshot was made. What the cell doesn't have is empty.
struct CreatableCell {
    int creationIndex = 0;
    CellType cellType{};
    bool isEntry = false, isBasket = false, isPortalIn = false, isPortalOut = false;
    std::optional<int> layer;
    std::optional<ConveyorDirection> conveyor;
    std::optional<Direction> boxGenerator;
    std::optional<FenceDirection> fence;
    std::optional<MouseTypes> mouse;
    std::optional<int> additionalData;
    /// From a board cell to its top layer, from each layer to the one beneath.
    std::shared_ptr<const CreatableCell> childCell;

    CreatableCell() = default;
    explicit CreatableCell(const CellEntity& cell);
};

} // namespace Tallow::QuillEngine

/*
 * Redraws what depends on more than one cell or layer: ground shapes, pieces that join their
 * neighbours, and chips hidden by layers. At the start of a level IsReady() looks for a layer type
 * in the level's data, and Process() then works on the finished views. During play CellsUpdate
 * asks the update processors before a change and runs those concerned after it, because only the
 * old state tells which chips were hidden. Both ways draw grounds through GroundUpdateProcessor,
 * so the results agree.
 */
#include "match3/board/cells/CellProcessors.h"

#include "engine/rules/Geometry.h"
#include "match3/board/AnimatorNames.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/BoardShapes.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/cells/AppleCellViews.h"
#include "match3/board/cells/MachineCellViews.h"
#include "match3/board/cells/StoveCellView.h"
#include "match3/board/slots/BaseSlotView.h"

namespace Tallow {
namespace {

BaseSlotView* SlotAt(IGameWorkedGameFieldView& field, Index2D index) {
    return dynamic_cast<BaseSlotView*>(field.SlotViews().GetItem(index).Get());
}

bool IsCovered(ICellView& cell) {
    ICellView* top = cell.TryGetChild(false);
    return top && TopLevelProvider::IsValid(*top);
}

bool IsFlooded(ICellView& cell) {
    ICellView* top = cell.TryGetChild(false);
    return top && top->Type() == CellType::Water;
}

int LayersOf(const ICellView& layer) {
    auto* layered = dynamic_cast<const IViewWithLayers*>(&layer);
    return layered ? layered->Layer() : 1;
}

Index2D IndexOf(ICellView& cell) { return GameFieldHelper::WorldToIndex(cell.Transform().LocalPosition()); }

// Grounds

struct GroundKind {
    CellType Type;
    const char* Shape;
    const char* Sound; // at the start of a level
};
// Processors keep references to these, so they must stay constants that live as long as the
// program.
constexpr GroundKind Dirt{CellType::Dirt, ShapeType::Dirt, AudioClipNames::DirtDestroyed},
    Wheat{CellType::Wheat, ShapeType::Wheat, AudioClipNames::WheatAdded},
    Water{CellType::Water, ShapeType::Water, nullptr};

// Dirt and wheat count at any depth, even under another layer. Water counts only on top, and its
// generator counts as water too, so the shape includes the generator's cell.
bool HasGround(ICellView& cell, CellType type) {
    if (type != CellType::Water)
        return cell.HasChildBy([type](const ICellView& layer) { return layer.Type() == type; });
    const ICellView* top = cell.TryGetChild(false);
    return top && (top->Type() == CellType::Water || top->Type() == CellType::WaterGenerator);
}

/// Draws anew what all cells of one type share. Water hides the chips in it.
class GroundUpdateProcessor : public ICellUpdateProcessor {
public:
    explicit GroundUpdateProcessor(const GroundKind& kind) : _kind(kind) {}

    bool NeedToUpdate(const std::vector<ICellView*>& cells) override {
        return std::ranges::any_of(cells, [this](ICellView* cell) { return HasGround(*cell, _kind.Type); });
    }
    void Process(IGameWorkedGameFieldView& field) override {
        auto hasGround = [this](ICellView& cell) { return HasGround(cell, _kind.Type); };
        CommandsExecuter::Execute<BuildShapeCommand>(ShapeData{
            _kind.Shape, CellExtension::CreateShapeMask(field.CellViews(), hasGround), &field.Transform()});
        if (_kind.Type != CellType::Water) return;
        // A generator's cell belongs to the shape, but IsFlooded() leaves it out, so its chip
        // isn't hidden here.
        for (const Handle<ICellView>& cell : field.CellViews())
            if (cell && IsFlooded(*cell)) HideCoveredSlot(field, IndexOf(*cell));
    }

private:
    const GroundKind& _kind;
};

/// The base of those that finish the look of one type of layer.
class LayerProcessor : public ICellProcessor {
public:
    explicit LayerProcessor(CellType type) : _type(type) {}

    // Walks down the chain of layers of each cell, starting with its first child; the type of the
    // cell itself isn't compared.
    bool IsReady(const LevelCells& cells) const override {
        for (const auto& [index, cell] : cells)
            for (auto* layer = cell.childCell.get(); layer; layer = layer->childCell.get())
                if (layer->cellType == _type) return true;
        return false;
    }

private:
    CellType _type;
};

/// Draws a ground with which the level begins.
class GroundProcessor : public LayerProcessor {
public:
    explicit GroundProcessor(const GroundKind& kind) : LayerProcessor(kind.Type), _kind(kind) {}

    void Process(IGameWorkedGameFieldView& field) override {
        if (_kind.Sound) PlayFieldSound(_kind.Sound);
        GroundUpdateProcessor(_kind).Process(field);
    }

private:
    const GroundKind& _kind;
};

// Layers that look to their neighbours

using GameFieldExtension::LayerAt;

/// The layers of a class with their places, column by column.
template <class View>
std::vector<std::pair<Index2D, View*>> AllLayers(IGameWorkedGameFieldView& field) {
    // The order is x first, then y: (0, 0), (0, 1) and so on, then (1, 0). StoveProcessor relies
    // on it to meet the upper left cell of a stove before the other three.
    std::vector<std::pair<Index2D, View*>> all;
    for (int x = 0; x < field.FieldDimensions().x; ++x)
        for (int y = 0; y < field.FieldDimensions().y; ++y)
            if (View* view = LayerAt<View>(field, {x, y})) all.emplace_back(Index2D{x, y}, view);
    return all;
}

/// Joins the cells of a belt that run the same way.
class ConveyorCellProcessor : public LayerProcessor {
public:
    ConveyorCellProcessor() : LayerProcessor(CellType::Conveyor) {}

    void Process(IGameWorkedGameFieldView& field) override {
        for (auto [index, belt] : AllLayers<ConveyorCellView>(field)) {
            // A step of -1 is the cell behind and 1 the one ahead. For a belt at (2, 3) running
            // towards greater x these are (1, 3) and (3, 3); a belt there with another direction
            // doesn't join.
            auto isSameAt = [&, index = index, way = belt->Direction()](int steps) {
                auto* other = LayerAt<ConveyorCellView>(field, Move(index, ToDirection(way), steps));
                return other && other->Direction() == way;
            };
            belt->SetNeighbors(isSameAt(-1), isSameAt(1));
        }
    }
};

class RoadCellProcessor : public LayerProcessor {
public:
    RoadCellProcessor() : LayerProcessor(CellType::AppleRoad) {}

    void Process(IGameWorkedGameFieldView& field) override {
        using enum QuillEngine::Direction;
        for (auto [index, road] : AllLayers<AppleRoadCellView>(field)) {
            auto has = [&, index = index](QuillEngine::Direction side) {
                return LayerAt<AppleRoadCellView>(field, Move(index, side)) != nullptr;
            };
            road->SetNeighbors(has(Top), has(Right), has(Bottom), has(Left));
        }
    }
};

/// Turns the girl towards her road.
class AppleGirlCellProcessor : public LayerProcessor {
public:
    AppleGirlCellProcessor() : LayerProcessor(CellType::AppleGirl) {}

    void Process(IGameWorkedGameFieldView& field) override {
        // Returns at the first girl, so at most one is turned. Without road at x - 1 she faces
        // right.
        for (auto [index, girl] : AllLayers<AppleGirlCellView>(field))
            return girl->Face(LayerAt<AppleRoadCellView>(field, {index.x - 1, index.y}) != nullptr);
    }
};

/// Lets the upper left of each two by two cells show their stove. No cell belongs to two of them.
class StoveProcessor : public LayerProcessor {
public:
    StoveProcessor() : LayerProcessor(CellType::Stove) {}

    void Process(IGameWorkedGameFieldView& field) override {
        // With stoves on x 0 to 2 and y 0 to 1, (0, 0) finds four free cells and takes them. (0,
        // 1), (1, 0) and (1, 1) are then taken, and (2, 0) has no stove at x = 3, so only (0, 0)
        // is ready.
        std::vector<Index2D> taken;
        auto isFree = [&](Index2D index) {
            return LayerAt<StoveCellView>(field, index) && !std::ranges::count(taken, index);
        };
        for (auto [index, stove] : AllLayers<StoveCellView>(field)) {
            auto [x, y] = index;
            const Index2D parts[] = {{x, y}, {x + 1, y}, {x, y + 1}, {x + 1, y + 1}};
            stove->SetIsReady(std::ranges::all_of(parts, isFree));
            if (stove->IsReady()) taken.insert(taken.end(), std::begin(parts), std::end(parts));
        }
    }
};

// Chips that come to light

/// The base of those that remember which cells hid their chips.
class RevealingProcessor : public ICellUpdateProcessor {
public:
    // Must run before the change, as it notes which cells hide a chip now. The notes are never
    // cleared, so each change needs a new processor.
    bool NeedToUpdate(const std::vector<ICellView*>& cells) override {
        for (ICellView* cell : cells)
            if (IsHiding(*cell)) _cells.emplace_back(cell);
        return !_cells.empty();
    }
    void Process(IGameWorkedGameFieldView& field) override {
        for (const Handle<ICellView>& cell : _cells) {
            // Skips cells that are gone or still hiding: if stone is removed and a box lies under
            // it, the chip stays hidden.
            BaseSlotView* slot = cell && !IsHiding(*cell) ? SlotAt(field, IndexOf(*cell)) : nullptr;
            if (slot && Reveal(*slot)) slot->SetTrigger(AnimatorTriggerTypes::Unfreeze);
        }
    }

protected:
    virtual bool IsHiding(ICellView& cell) const = 0;
    virtual bool Reveal(BaseSlotView& slot) = 0;

private:
    std::vector<Handle<ICellView>> _cells;
};

class SpecialSlotUpdateProcessor : public RevealingProcessor {
    bool IsHiding(ICellView& cell) const override { return IsCovered(cell); }
    // A chip that doesn't hide under cells wasn't hidden by the cover; returning false keeps it
    // from being triggered to unfreeze.
    bool Reveal(BaseSlotView& slot) override {
        if (slot.IsHideUnderCells()) slot.Transform().SetActive(true);
        return slot.IsHideUnderCells();
    }
};

class SlotUnderWaterUpdateProcessor : public RevealingProcessor {
    bool IsHiding(ICellView& cell) const override { return IsFlooded(cell); }
    bool Reveal(BaseSlotView& slot) override {
        // Activating is for a chip that the water hid; one that stayed afloat was active already
        // and has to be told that it no longer floats.
        slot.Transform().SetActive(true);
        if (auto* floating = dynamic_cast<IAboveWaterSwitcher*>(&slot)) floating->AboveWaterUpdate(false);
        return true;
    }
};

} // namespace

std::vector<std::shared_ptr<ICellProcessor>> MakeCellProcessors() {
    return {std::make_shared<ConveyorCellProcessor>(),  std::make_shared<RoadCellProcessor>(),
            std::make_shared<GroundProcessor>(Dirt),    std::make_shared<GroundProcessor>(Wheat),
            std::make_shared<AppleGirlCellProcessor>(), std::make_shared<StoveProcessor>(),
            std::make_shared<GroundProcessor>(Water)};
}

// Order matters: revealing comes before water, which hides again the chips of cells that are
// flooded now. The other way round, a chip could end up showing in water.
std::vector<std::shared_ptr<ICellUpdateProcessor>> MakeCellUpdateProcessors() {
    return {std::make_shared<GroundUpdateProcessor>(Dirt), std::make_shared<GroundUpdateProcessor>(Wheat),
            std::make_shared<SpecialSlotUpdateProcessor>(), std::make_shared<SlotUnderWaterUpdateProcessor>(),
            std::make_shared<GroundUpdateProcessor>(Water)};
}

CellsUpdate::CellsUpdate(IGameWorkedGameFieldView& field, const std::vector<Index2D>& indexes)
    : _field(field), _processors(MakeCellUpdateProcessors()) {
    std::vector<ICellView*> cells;
    for (Index2D index : indexes)
        if (ICellView* cell = field.CellViews().GetItem(index); cell && !std::ranges::count(cells, cell))
            cells.push_back(cell);
    // NeedToUpdate() is more than a question here: it makes the revealing processors note their
    // cells, so it has to be called once for each of them, before the change.
    std::erase_if(_processors, [&](const auto& processor) { return !processor->NeedToUpdate(cells); });
}

void CellsUpdate::Process() {
    for (const auto& processor : _processors) processor->Process(_field);
}

// Draws without asking NeedToUpdate(), so it also runs when the last cell of the ground has gone
// and the mask is empty.
void UpdateGround(IGameWorkedGameFieldView& field, CellType type) {
    for (const GroundKind* kind : {&Dirt, &Wheat, &Water})
        if (kind->Type == type) GroundUpdateProcessor(*kind).Process(field);
}

bool TopLevelProvider::IsValid(const ICellView& layer) {
    switch (layer.Type()) {
    case CellType::Grass:
    case CellType::Milk:
    case CellType::Stone:
    case CellType::Box: return true;
    // Straw of 2 layers hides a chip; its last layer lets it show.
    case CellType::Straw: return LayersOf(layer) > 1;
    default: return false;
    }
}

// Only hides; the revealing processors show chips again. Does nothing without a chip view or a top
// layer.
void HideCoveredSlot(IGameWorkedGameFieldView& field, Index2D index) {
    BaseSlotView* slot = SlotAt(field, index);
    ICellView* top = GameFieldExtension::TopLayerAt(field, index);
    if (!slot || !top) return;
    if (top->Type() == CellType::Water) {
        auto* floating = dynamic_cast<IAboveWaterSwitcher*>(slot);
        // One layer of water leaves a floating chip active and tells it that it is afloat; with 2
        // layers even that chip is hidden.
        if (floating && slot->IsAboveWater() && LayersOf(*top) == 1)
            floating->AboveWaterUpdate(true);
        else
            slot->Transform().SetActive(false);
    } else if (slot->IsHideUnderCells() && TopLevelProvider::IsValid(*top)) {
        slot->Transform().SetActive(false);
    }
}

} // namespace Tallow

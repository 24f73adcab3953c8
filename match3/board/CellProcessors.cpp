/*
 * Keeps grounds and chips in step with the cells. GroundProcessor redraws the ground that all
 * cells of a type share; the revealing processors show chips whose cover has gone; HideCoveredSlot
 * switches off chips that lie under one. A CellsUpdate works in two steps around a change of
 * cells: its constructor, run before the change, picks the processors concerned and lets the
 * revealing ones remember which cells hide chips. Its Process, run after the change, compares and
 * acts.
 */
#include "match3/board/CellProcessors.h"

#include "framework/container/DIContainerShell.h"
#include "match3/board/AnimatorNames.h"
#include "match3/board/BaseSlotView.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/BoardShapes.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {
namespace {

// Null for an empty place, and also for a view that is no BaseSlotView.
BaseSlotView* SlotAt(IGameWorkedGameFieldView& field, Index2D index) {
    return dynamic_cast<BaseSlotView*>(field.SlotViews().GetItem(index).Get());
}

ICellView* TopLayerAt(IGameWorkedGameFieldView& field, Index2D index) {
    ICellView* cell = field.CellViews().GetItem(index);
    return cell ? cell->TryGetChild(false) : nullptr;
}

bool IsCovered(ICellView& cell) {
    ICellView* top = cell.TryGetChild(false);
    return top && TopLevelProvider::IsValid(*top);
}

bool IsFlooded(ICellView& cell) {
    ICellView* top = cell.TryGetChild(false);
    return top && top->Type() == CellType::Water;
}

// A layer that keeps no count of its own counts as one.
int LayersOf(const ICellView& layer) {
    auto* layered = dynamic_cast<const IViewWithLayers*>(&layer);
    return layered ? layered->Layer() : 1;
}

Index2D IndexOf(ICellView& cell) { return BoardGeometry::IndexAt(cell.Transform().LocalPosition()); }

// Grounds

struct GroundKind {
    CellType Type;
    const char* Shape;
    const char* Sound; // at the start of a level
};
// The processors keep references to these rows, which is sound because the table lasts as long as
// the program.
constexpr GroundKind Grounds[] = {{CellType::Dirt, ShapeType::Dirt, AudioClipNames::DirtDestroyed},
                                  {CellType::Wheat, ShapeType::Wheat, AudioClipNames::WheatAdded},
                                  {CellType::Water, ShapeType::Water, nullptr}};

/// The number of the ground's picture there, or 0.
int GroundAt(ICellView& cell, CellType type) {
    // Dirt and wheat are looked for among all the cell's layers and give 1 or 0. Water is judged
    // by the top layer alone, so water beneath something else isn't drawn.
    if (type != CellType::Water) return cell.HasChildBy([type](const ICellView& layer) { return layer.Type() == type; });
    const ICellView* top = cell.TryGetChild(false);
    if (!top) return 0;
    // A generator is drawn like a single layer of water, while water two layers deep gives 2.
    return top->Type() == CellType::WaterGenerator ? 1 : top->Type() == CellType::Water ? LayersOf(*top) : 0;
}

/// Draws what all cells of one type share.
class GroundProcessor : public ICellProcessor, public ICellUpdateProcessor {
public:
    explicit GroundProcessor(const GroundKind& kind) : _kind(kind) {}

    bool IsReady(const LevelCells& cells) const override {
        // Only the layers inside a cell are compared, not the type of the outermost cell itself.
        for (const auto& [index, cell] : cells)
            for (auto* layer = cell.childCell.get(); layer; layer = layer->childCell.get())
                if (layer->cellType == _kind.Type) return true;
        return false;
    }
    void Process(IGameWorkedGameFieldView& field) override {
        // Starts at 0 everywhere, so places without a cell stay bare. The whole field is read, not
        // just the changed cells, because building replaces the entire mesh.
        ShapeMask mask{};
        field.CellViews().ForEach([&](int x, int y, const Handle<ICellView>& cell) {
            if (!cell) return;
            mask[size_t(x)][size_t(y)] = GroundAt(*cell, _kind.Type);
            // Drawing water also settles the chips beneath it, so each redraw hides or floats them
            // anew.
            if (_kind.Type == CellType::Water && IsFlooded(*cell)) HideCoveredSlot(field, {x, y});
        });
        DIContainerShell::Container().Resolve<ShapesContainer>()->Build(_kind.Shape, mask, field.Transform());
    }
    // Asked before the change, so a ground that is about to vanish still gets its redraw.
    bool NeedToUpdate(const std::vector<ICellView*>& cells) override {
        return std::ranges::any_of(cells, [this](ICellView* cell) { return GroundAt(*cell, _kind.Type) > 0; });
    }

private:
    const GroundKind& _kind;
};

// Chips that come to light

/// The base of those that remember which cells hid their chips.
class RevealingProcessor : public ICellUpdateProcessor {
public:
    // Not a mere question: it stores the hiding cells, which Process later tests again to find
    // those that have stopped hiding.
    bool NeedToUpdate(const std::vector<ICellView*>& cells) override {
        for (ICellView* cell : cells)
            if (IsHiding(*cell)) _cells.emplace_back(cell);
        return !_cells.empty();
    }
    void Process(IGameWorkedGameFieldView& field) override {
        for (const Handle<ICellView>& cell : _cells) {
            // Skips cells that have been destroyed or still hide their chip. For the others, the
            // chip is looked up by the place where the cell lies now.
            BaseSlotView* slot = cell && !IsHiding(*cell) ? SlotAt(field, IndexOf(*cell)) : nullptr;
            if (slot && Reveal(*slot)) slot->SetTrigger(AnimatorTriggerTypes::Unfreeze);
        }
    }

protected:
    virtual bool IsHiding(ICellView& cell) const = 0;
    virtual bool Reveal(BaseSlotView& slot) = 0;

private:
    // Handles, since a cell may be gone by the time of Process. The list is never emptied, so an
    // object serves one update only.
    std::vector<Handle<ICellView>> _cells;
};

class SpecialSlotUpdateProcessor : public RevealingProcessor {
    bool IsHiding(ICellView& cell) const override { return IsCovered(cell); }
    bool Reveal(BaseSlotView& slot) override {
        // A chip that stays visible under covers was never switched off here, so it gets neither
        // the switch nor the trigger.
        if (slot.IsHideUnderCells()) slot.Transform().SetActive(true);
        return slot.IsHideUnderCells();
    }
};

class SlotUnderWaterUpdateProcessor : public RevealingProcessor {
    bool IsHiding(ICellView& cell) const override { return IsFlooded(cell); }
    bool Reveal(BaseSlotView& slot) override {
        slot.Transform().SetActive(true);
        // Takes back the AboveWaterUpdate(true) that HideCoveredSlot gives to a floating chip.
        if (auto* floating = dynamic_cast<IAboveWaterSwitcher*>(&slot)) floating->AboveWaterUpdate(false);
        return true;
    }
};

} // namespace

std::vector<std::shared_ptr<ICellProcessor>> MakeCellProcessors() {
    std::vector<std::shared_ptr<ICellProcessor>> processors;
    for (const GroundKind& kind : Grounds) processors.push_back(std::make_shared<GroundProcessor>(kind));
    return processors;
}

// Makes new objects at each call, because the revealing processors carry the memory of a single
// update.
std::vector<std::shared_ptr<ICellUpdateProcessor>> MakeCellUpdateProcessors() {
    std::vector<std::shared_ptr<ICellUpdateProcessor>> processors;
    for (const GroundKind& kind : Grounds) processors.push_back(std::make_shared<GroundProcessor>(kind));
    processors.push_back(std::make_shared<SpecialSlotUpdateProcessor>());
    processors.push_back(std::make_shared<SlotUnderWaterUpdateProcessor>());
    return processors;
}

CellsUpdate::CellsUpdate(IGameWorkedGameFieldView& field, const std::vector<Index2D>& indexes)
    : _field(field), _processors(MakeCellUpdateProcessors()) {
    std::vector<ICellView*> cells;
    // Several indexes may lead to the same cell. Taking it once keeps its chip from being revealed
    // and triggered twice.
    for (Index2D index : indexes)
        if (ICellView* cell = field.CellViews().GetItem(index); cell && !std::ranges::count(cells, cell)) cells.push_back(cell);
    // Must run while the cells are still unchanged, as NeedToUpdate records their state here.
    // Processors that aren't concerned are dropped, so Process redraws no ground needlessly.
    std::erase_if(_processors, [&](const auto& processor) { return !processor->NeedToUpdate(cells); });
}

void CellsUpdate::Process() {
    for (const auto& processor : _processors) processor->Process(_field);
}

// Redraws at once, without asking NeedToUpdate. For a type that has no ground, such as Grass,
// nothing happens.
void UpdateGround(IGameWorkedGameFieldView& field, CellType type) {
    for (const GroundKind& kind : Grounds)
        if (kind.Type == type) GroundProcessor(kind).Process(field);
}

bool TopLevelProvider::IsValid(const ICellView& layer) {
    switch (layer.Type()) {
    case CellType::Grass:
    case CellType::Milk:
    case CellType::Stone:
    case CellType::Box: return true;
    // Straw covers a chip only while more than one layer is left: at 2 it hides the chip, at 1 no
    // longer.
    case CellType::Straw: return LayersOf(layer) > 1;
    default: return false;
    }
}

void HideCoveredSlot(IGameWorkedGameFieldView& field, Index2D index) {
    BaseSlotView* slot = SlotAt(field, index);
    ICellView* top = TopLayerAt(field, index);
    if (!slot || !top) return;
    // Water acts on every chip, whatever its IsHideUnderCells says; other covers hide only the
    // chips that ask for it.
    if (top->Type() == CellType::Water) {
        auto* floating = dynamic_cast<IAboveWaterSwitcher*>(slot);
        // Over a single layer, a chip that can float and is above water stays visible and is told
        // so. With two layers, or when either condition fails, it is switched off.
        if (floating && slot->IsAboveWater() && LayersOf(*top) == 1)
            floating->AboveWaterUpdate(true);
        else
            slot->Transform().SetActive(false);
    } else if (slot->IsHideUnderCells() && TopLevelProvider::IsValid(*top)) {
        slot->Transform().SetActive(false);
    }
}

} // namespace Tallow

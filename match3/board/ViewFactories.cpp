/*
 * Copies scene templates for the board and hands the engine's state to the copies. A chip is asked
 * of the pools first and copied only if none of them serves its type; a cell is copied by type and
 * then filled in. Basket, fence and portals are separate objects hung under a cell view that must
 * already exist.
 */
#include "match3/board/ViewFactories.h"

#include "match3/board/ResourceProviders.h"
#include "platform/scene/Template.h"

namespace Tallow {

BaseSlotView& ViewSlotFactory::CreateSlotView(const QuillEngine::CreatableSlot& slot) const {
    // The first provider with the chip's type wins. Without one, only the type is passed on, so
    // the rest of the slot's data doesn't reach the copy.
    for (const auto& provider : *Providers)
        if (provider->PoolType() == slot.SlotType) return provider->Get(slot);
    return CreateSlotView(slot.SlotType);
}

BaseSlotView& ViewSlotFactory::CreateSlotView(SlotType type) const {
    SceneObject& object = Instantiate(SlotResourceProvider::GetPath(type));
    object.SetName(EnumName(type));
    if (auto* view = object.Get<BaseSlotView>()) return *view;
    auto* view = object.GetInChildren<BaseSlotView>();
    if (!view) throw NotFoundError("No chip view on " + SlotResourceProvider::GetPath(type));
    view->SetWithRoot(true);
    return *view;
}

BaseCellView& ViewCellFactory::CreateCellView(CellType type) const {
    SceneObject& object = Instantiate(CellResourceProvider::GetPath(type));
    // Must be the plain enum name: BaseCellView::Type() reads it back on its first call and throws
    // if it can't.
    object.SetName(EnumName(type));
    return PartOfCopy<BaseCellView>(object);
}

BaseCellView& ViewCellFactory::CreateCellView(const QuillEngine::CreatableCell& cell) const {
    BaseCellView& view = CreateCellView(cell.cellType);
    SceneObject& object = view.Object();
    view.SetCreationIndex(cell.creationIndex);
    // Each state needs both sides, the component on this copy and a value in the engine's cell. If
    // either is missing, it is skipped without an error.
    if (auto* layers = object.Get<IViewWithLayers>(); layers && cell.layer) layers->SetLayer(*cell.layer);
    if (auto* conveyor = object.Get<IConveyorCell>(); conveyor && cell.conveyor)
        conveyor->SetDirection(*cell.conveyor);
    if (auto* directed = object.Get<IDirectedCell>(); directed && cell.boxGenerator)
        directed->SetDirection(*cell.boxGenerator);
    if (auto* mouse = object.Get<IMouseCell>(); mouse && cell.mouse) mouse->SetType(*cell.mouse);
    if (auto* data = object.Get<IAdditionalData>(); data && cell.additionalData)
        data->SetAdditionalData(*cell.additionalData);
    return view;
}

void ViewCellFactory::AddCellStatusView(BaseCellView& parent, const QuillEngine::CreatableCell& cell) const {
    auto add = [&](CellType type, const glm::vec3& position) -> BaseCellView& {
        BaseCellView& view = CreateCellView(type);
        view.SetParent(parent.Transform());
        view.Transform().SetLocalPosition(position);
        return view;
    };
    if (cell.isBasket) {
        // Copied directly, so unlike the fence and portals its template needs no BaseCellView.
        SceneObject& basket =
            Instantiate(CellResourceProvider::GetPath(CellType::Basket), &parent.Transform());
        basket.SetName(EnumName(CellType::Basket));
        basket.SetLocalPosition({0, 0, -2});
    }
    if (cell.fence)
        if (auto* fence = add(CellType::Fence, glm::vec3(1)).Object().Get<IFenceCell>())
            fence->SetDirection(*cell.fence);
    BaseCellView* portal = nullptr;
    if (cell.isPortalIn) portal = &add(CellType::PortalIn, glm::vec3(1));
    if (cell.isPortalOut) portal = &add(CellType::PortalOut, glm::vec3(1));
    // A portal goes into a list of its own, so the calls that take or destroy layers don't reach
    // it.
    auto* composite = dynamic_cast<NormalCellView*>(&parent);
    if (portal && composite) composite->AddStatusView(*portal);
}

} // namespace Tallow

/*
 * Draws the goals still to reach and the items that come with extra moves, as rows built from
 * templates. Both rows are emptied before they are filled, so Init can run again when the window
 * is shown anew.
 */
#include "match3/session/leaving/PurchaseViews.h"

#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(PurchaseGoalsView);
REGISTER_COMPONENT(PurchaseItemView);
REGISTER_COMPONENT(PurchasedItemsContainer);

static void EmptyRow(SceneObject& row) {
    // Walks a copy, since destroying a child may change the list it came from.
    for (SceneObject* child : std::vector(row.Children().begin(), row.Children().end())) child->Destroy();
}

void PurchaseGoalsView::Init(const GoalsView::Goals& goals) {
    EmptyRow(Object());
    for (const auto& [mode, ofMode] : goals)
        for (const auto& [id, goal] : ofMode)
            _infoView->Instantiate(&Object()).Init({mode, id, goal->GoalSprite(), goal->Count()});
}

void PurchaseItemView::Init(const StepsContent& item, bool withPlus) {
    _icon->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(item.Image));
    _counter->SetValue(Format("x{0}", item.Count));
    _counter->Object().SetActive(item.Count != 1);
    _plusRoot->SetActive(withPlus);
}

void PurchasedItemsContainer::Init(const std::vector<StepsContent>& items) {
    EmptyRow(Object());
    // Comparing addresses finds the last item, so three items get two plus signs. The loop must
    // take references: a copy would never match.
    for (const StepsContent& item : items)
        _itemView->Instantiate(&Object()).Init(item, &item != &items.back());
}

} // namespace Tallow

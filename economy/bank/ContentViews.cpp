/*
 * Shows the things of a package as a picture with a count. FillSlots is the common step: it writes
 * the goods into the first slots and hides the rest. BankItemContentContainer first makes enough
 * views for its content, then fills them and sets up its grid; later draws use the same views
 * again.
 */
#include "economy/bank/ContentViews.h"

#include "framework/helpers/EngineExtensions.h"
#include "framework/helpers/TimeExtensions.h"
#include "platform/interface/Layout.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(ItemContentView);
REGISTER_COMPONENT(BankItemContentContainer);

std::string TextOfCount(ContentType type, int count) {
    return type == ContentType::InfinityLives ? TimeExtensions::ToHhString(count) : Format("x{0}", count);
}

void ItemContentView::SetContent(const PackageContent& content) {
    _icon->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(content.PackageIcon));
    _count->SetValue(TextOfCount(content.Type, content.Count));
}

std::vector<PackageContent> GoodsOf(std::vector<PackageContent> content) {
    std::erase_if(content, [](const PackageContent& item) { return item.Type == ContentType::Gold; });
    return content;
}

void FillSlots(const std::vector<Handle<OfferContentItem>>& slots, const std::vector<PackageContent>& goods) {
    // at() throws when there are more goods than slots, so a caller with a growing list must add
    // slots first, as Draw does.
    for (size_t i = 0; i < goods.size(); ++i) slots.at(i)->SetContent(goods[i]);
    for (size_t i = 0; i < slots.size(); ++i) slots[i]->Object().SetActive(i < goods.size());
}

void BankItemContentContainer::Draw(const std::vector<PackageContent>& content, int index) {
    constexpr float HalfARow = 100;
    while (_views.size() < content.size())
        _views.push_back(&EngineExtensions::InstantiateFromResources<ItemContentView>(
            &Object(), "Map/UI/Items/ItemContentView"));
    FillSlots(_views, content);
    auto& grid = *Object().Get<GridLayout>();
    grid.SetPadding({.Left = float(_packageOffset->at(size_t(index)))});
    grid.SetCellSize({196, content.size() > 6 ? 64 : 84}); // a fourth row needs the room
    for (size_t i = 0; i < content.size(); ++i) {
        // Of five things the last has index 4, which is even, so it is alone and moved in; of four
        // none is. The others get 0 because a view used before may still be padded.
        const bool isAlone = i + 1 == content.size() && i % 2 == 0;
        _views[i]->Object().Get<HorizontalLayout>()->SetPadding({.Left = isAlone ? HalfARow : 0});
    }
}

} // namespace Tallow

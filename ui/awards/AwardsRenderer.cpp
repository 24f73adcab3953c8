/*
 * Turns awards into a row of icons with counts, and lets a controller create such a row under a
 * given object.
 */
#include "ui/awards/AwardsRenderer.h"

#include "framework/helpers/EngineExtensions.h"
#include "toolkit/SpriteGetters.h"

namespace Tallow {

REGISTER_COMPONENT(AwardItem);
REGISTER_COMPONENT(AwardsRenderer);

void AwardItem::SetData(AwardRowItemData data) {
    _icon->SetSprite(std::move(data.Icon));
    _countText->SetValue(std::move(data.CountText));
}

void AwardsRenderer::Render(const std::vector<AwardData>& awards) {
    std::vector<AwardRowItemData> row;
    // The kind of award isn't looked at: a count of 5 gives the currency sprite and "5".
    for (const AwardData& award : awards)
        row.push_back({CurrencySpriteGetter::GetCurrencySprite(), std::to_string(award.Count)});
    ItemsActivator::SetDataAndActivate(&Object(), _items, row, [this] {
        return &EngineExtensions::InstantiateFromResources<AwardItem>(&Object(), "Map/UI/Items/AwardItem");
    });
}

void AwardsRendererSpawnerController::OnStart() {
    // Result has no row to return until the controller has started.
    _renderer =
        &EngineExtensions::InstantiateFromResources<AwardsRenderer>(Data(), "Map/UI/Items/AwardsRenderer");
}

} // namespace Tallow

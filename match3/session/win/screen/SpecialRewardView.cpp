/*
 * Fills a row of items from the contents of a present, then plays them in and out together.
 * SetData comes before Show, and DisposeAwaitable switches the view off once the items have had
 * time to hide.
 */
#include "match3/session/win/screen/SpecialRewardView.h"

#include "framework/helpers/EngineExtensions.h"
#include "framework/helpers/TimeExtensions.h"
#include "platform/core/Waits.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(CountableSpecialReward);
REGISTER_COMPONENT(SpecialRewardView);

void CountableSpecialReward::SetData(PackageContent content) {
    _icon->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(content.PackageIcon));
    EngineExtensions::SetNativeSizeRuntimeByHeight(**_icon, _maxHeight);

    const bool isLives = content.Type == ContentType::InfinityLives; // their count is their time
    // Three cases: with count 5 and no duration the text is 5; with a duration of 3600 it is that
    // time, next to the infinite image; for lives it is the count read as a time, without the
    // image.
    const bool isTimed = !isLives && content.Duration > 0;
    const std::string amount = std::to_string(isTimed ? content.Duration : content.Count);
    _countText->SetValue(isLives || isTimed ? TimeExtensions::ToLivesDuration(amount) : amount);
    _infiniteImage->SetActive(isTimed);
}

void SpecialRewardView::SetData(const std::vector<PackageContent>& content) {
    ItemsActivator::SetDataAndActivate(&**_root, _items, content, [] {
        return &EngineExtensions::InstantiateFromResources<CountableSpecialReward>(
            "Map/UI/Items/Achievements/CountableSpecialRewardItem");
    });
}

void SpecialRewardView::Show() {
    Object().SetActive(true);
    for (const auto& item : _items) item->ShowAnimation();
}

Task<> SpecialRewardView::DisposeAwaitable() {
    for (const auto& item : _items) item->Hide();
    // Leaves the Hide clips half a second before their parent goes off.
    co_await Seconds(0.5);
    Object().SetActive(false);
}

} // namespace Tallow

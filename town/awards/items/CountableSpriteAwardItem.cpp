/*
 * Fills one cell of a gift and plays its clips; Init decides between a count and a time.
 */
#include "town/awards/items/CountableSpriteAwardItem.h"

#include "framework/helpers/EngineExtensions.h"
#include "framework/helpers/TimeExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(CountableSpriteAwardItem);

void CountableSpriteAwardItem::Init(const ItemAwardViewData& data) {
    _data = data;
    _icon->SetSprite(data.Icon);
    _icon->SetEnabled(data.Icon != nullptr); // it would be a white square
    EngineExtensions::SetNativeSizeRuntimeByHeight(**_icon, _maxIconHeight);
    _countText->SetValue(std::to_string(data.Count));
    _countImage->SetActive(!data.IsInfinite);
    _infiniteImage->SetActive(data.IsInfinite && !data.IsLives);
    _infiniteTime->SetActive(data.IsInfinite);
    // Lives keep their time in Count: with Count 30 and Duration 0 the label is made from 30.
    if (data.IsInfinite)
        _infiniteTimerLabel->SetValue(
            TimeExtensions::ToLivesDuration(std::to_string(data.IsLives ? data.Count : data.Duration)));
}

Task<> CountableSpriteAwardItem::Play(std::string state, float delay) {
    if (delay > 0) co_await Seconds(delay);
    // Even with no delay the clip starts no sooner than the next late update, not within the call.
    co_await NextLateUpdate();
    _animator->Play(state);
}

} // namespace Tallow

/*
 * Shows one decoration with its localized name, and shrinks it away in the end.
 */
#include "town/awards/items/DecorationAwardView.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/motion/Tween.h"

namespace Tallow {

REGISTER_COMPONENT(DecorationAwardView);

void DecorationAwardView::SetData(const DecorationAchievementAwardViewData& data) {
    _decorationName->SetValue(LocalizationExtensions::Localize(Format("home_decoration_{0}", data.Index)));
    _decorationImage->SetSprite(data.DecorationSprite);
    // Comes after SetSprite, since the size is taken from the sprite.
    _decorationImage->SetNativeSize();
}

Task<> DecorationAwardView::DisposeAwaitable() {
    // The tween is not awaited: the task ends while the view is still shrinking.
    Tween::Scale(Object(), glm::vec3(0), 0.3f).SetEase(Ease::InBack);
    co_return;
}

} // namespace Tallow

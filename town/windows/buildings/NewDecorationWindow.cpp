/*
 * Looks up a decoration's picture and title by its key in Init, then draws them in OnShow,
 * enlarging a picture that is too low.
 */
#include "town/windows/buildings/NewDecorationWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/interface/RectTransform.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(NewDecorationWindowView);

void NewDecorationWindowModel::Init() {
    BaseWindowModelWithData::Init();
    // One key serves both, so a decoration needs a sprite and a text of the same name.
    viewData = {SpriteAtlasesContainer::Instance()->GetUiSprite(modelData.DecorationKey),
                LocalizationExtensions::Localize(modelData.DecorationKey)};
}

void NewDecorationWindowView::OnShow() {
    constexpr float LeastHeight = 150;
    AnnouncingWindowView::OnShow();
    _decorationImage->SetSprite(viewData.sprite);
    // Takes the size of the sprite just set, so it must follow SetSprite. A picture of 200 by 120
    // is then under the least height and becomes 150 by 150.
    _decorationImage->SetNativeSize();
    if (RectTransform& picture = RectTransform::Of(_decorationImage->Object());
        picture.Size().y < LeastHeight)
        picture.SetSize(glm::vec2(LeastHeight));
    _decorationTitle->SetValue(viewData.title);
}

} // namespace Tallow

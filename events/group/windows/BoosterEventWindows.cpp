#include "events/group/windows/BoosterEventWindows.h"

#include "framework/localization/LocalizationContainer.h"
#include "match3/session/EventPictures.h"

namespace Tallow {

REGISTER_COMPONENT(BoosterEventIntroWindowView);
REGISTER_COMPONENT(BoosterEventInfoWindowView);

void BoosterEventIntroWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    viewData = {.end = Provider->EndTime(),
                .startCount = Provider->BoosterTypeDataConfig().value_or(BoosterTypeData()).startCount,
                .count = Server->GetMyScore() + Provider->CurrentCount(),
                .BoosterType = Provider->CurrentBoosterType().value_or(SlotType::Barrel)};
}

void BoosterEventIntroWindowView::OnShow() {
    using LocalizationExtensions::Localize;
    GroupEventWindowView::OnShow();
    descriptionText->SetValue(Format(Localize("booster_event_window_description"), viewData.startCount,
                                     Localize(ToLower(EnumName(viewData.BoosterType)))));
    progressBar->SetValue(viewData.count, viewData.startCount);
    booster->SetSprite(EventPictures::Chip(viewData.BoosterType));
}

void BoosterEventInfoWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    viewData.end = Provider->EndTime();
}

} // namespace Tallow

/*
 * Gathers the booster event's numbers for its intro window and the end time for its info window.
 * The models fill the view data in Init, and the intro view turns it into text, progress and a
 * picture when shown.
 */
#include "events/group/windows/BoosterEventWindows.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(BoosterEventIntroWindowView);
REGISTER_COMPONENT(BoosterEventInfoWindowView);

void BoosterEventIntroWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    viewData = {.end = EndOfCurrent(*Provider),
                .startCount = Provider->BoosterTypeDataConfig().value_or(BoosterTypeData()).startCount,
                .count = Server->GetMyScore() + Provider->CurrentCount(),
                .BoosterType = Provider->CurrentBoosterType().value_or(SlotType::Barrel)};
    Log().Info("Init " + ToJson(Provider->Events().ValueOr(Provider->CurrentEventId(), {})));
}

void BoosterEventIntroWindowView::OnShow() {
    using LocalizationExtensions::Localize;
    GroupEventWindowView::OnShow();
    // One lowercase name serves as text key and sprite name: Barrel gives "barrel" and
    // "barrel_large".
    const std::string chip = ToLower(EnumName(viewData.BoosterType));
    descriptionText->SetValue(
        Format(Localize("booster_event_window_description"), viewData.startCount, Localize(chip)));
    progressBar->SetValue(viewData.count, viewData.startCount);
    booster->SetSprite(FindSprite(chip + "_large"));
}

void BoosterEventInfoWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    viewData.end = EndOfCurrent(*Provider);
}

} // namespace Tallow

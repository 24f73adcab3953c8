/*
 * Sets the header, draws the list of languages and raises a click blocker at a choice.
 */
#include "town/windows/system/LocalizationWindow.h"

namespace Tallow {

REGISTER_COMPONENT(LocalizationWindowView);

void LocalizationWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    viewData = {LocalizationExtensions::Localize("localization_window_view_header"), true};
}

void LocalizationWindowView::OnAwake() {
    _contentContainer->OnItemClick() += Bind(this, &LocalizationWindowView::BlockClicks);
}

void LocalizationWindowView::OnShow() {
    BaseWindowView::OnShow();
    // A choice made earlier may have left it up, and then no language could be tapped.
    _clickBlocker->SetActive(false);
    _headerLabel->SetValue(viewData.HeaderText);
    _contentContainer->Draw();
}

} // namespace Tallow

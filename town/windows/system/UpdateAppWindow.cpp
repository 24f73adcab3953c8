/*
 * Offers the store page for an update; the flag it is opened with decides both whether the close
 * button is on show and whether HideTap_Handler does anything.
 */
#include "town/windows/system/UpdateAppWindow.h"

#include "server/transport/DefaultServerSettings.h"
#include "server/transport/SharedStaticData.h"

namespace Tallow {

REGISTER_COMPONENT(UpdateAppWindowView);

void UpdateAppWindowModel::Init() {
    BaseWindowModelWithData::Init();
    viewData = {[] { DefaultServerSettings::OpenPage(DefaultServerSettings::StorePagePath()); }, modelData};
    // A window that can't be closed leaves the version stored.
    if (modelData) SharedStaticData::LastClientVersion.clear(); // he is told of it once
}

void UpdateAppWindowView::OnAwake() {
    toAppButton->AddListener([this] { viewData.OnAppButtonClicked(); });
}

void UpdateAppWindowView::OnShow() {
    BaseWindowView::OnShow();
    closeButton->Object().SetActive(viewData.ShowExitData);
}

void UpdateAppWindowView::HideTap_Handler() {
    if (viewData.ShowExitData) HideClick_Handler();
}

} // namespace Tallow

/*
 * Runs a continuation at once when the saved data already holds the consent, and otherwise hands
 * it to the accept button of a native dialog.
 */
#include "town/account/CheckGdprState.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/system/NativeDialog.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {

void CheckGdprState::CheckGdpr(std::function<void()> continuation) const {
    using LocalizationExtensions::Localize;
    if (UserDataContainer->generalData.GdprAccept()) return continuation();
    auto openTerms = [] { DefaultServerSettings::OpenPage(DefaultServerSettings::TermOfUsePath()); };
    // The second button opens the terms and leaves the dialog up, so reading them isn't an answer.
    NativeDialog::Show(
        Localize("gdpr_startup_title"), Localize("gdpr_startup_message"),
        {{Localize("gdpr_startup_accept"), std::move(continuation)},
         {.Label = Localize("gdpr_startup_termofuse"), .OnPressed = openTerms, .KeepsOpen = true}},
        "Welcome/Consent");
}

} // namespace Tallow

#include "server/auth/ProfileDeletion.h"

#include "platform/core/Preferences.h"
#include "server/api/ReportFailure.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {

static constexpr const char* DeletionWishKey = "DeletionWish";

void ProfileDeletion::OnInjected() {
    if (!Preferences::HasKey(DeletionWishKey)) return; // where older saves have it
    Guarded("Moving the wish for a deletion", [&] {
        if (CredentialsService->GetCredentials().UserIdAuthV2 != 0) NoteWish();
        Preferences::DeleteKey(DeletionWishKey);
    });
}

bool ProfileDeletion::IsDone() { return Preferences::GetString(DeleteProfileKey) == "true"; }

void ProfileDeletion::NoteWish() {
    Storage->SetValue(DeletionWishKey, std::to_string(CredentialsService->GetCredentials().UserIdAuthV2));
}

bool ProfileDeletion::IsWished() const { return !Storage->GetValue(DeletionWishKey).empty(); }

bool ProfileDeletion::IsProvenBy(int userId) const {
    return IsWished() && Storage->GetValue(DeletionWishKey) != std::to_string(userId);
}

void ProfileDeletion::DropWish() {
    Guarded("Dropping the wish for a deletion", [&] { Storage->DeleteValue(DeletionWishKey); });
}

void ProfileDeletion::Finish() {
    Log().Info("DeleteProfile success");
    Preferences::SetString(DeleteProfileKey, "true");
    Preferences::DeleteHistory();        // it knows nothing of this
    DefaultServerSettings::ChooseNone(); // the next synchronisation would bring the account back
    // On a full disk all of it stays: the next start finds out once more that the profile is gone.
    if (!Preferences::IsSaveOwed())
        Guarded("Deleting the credentials", [&] {
            CredentialsService->DeleteCredentials();
            DropWish();
        });
    DataVersionController->Oblivion();
    OnDone.Raise();
}

Task<> ProfileDeletion::FinishWith(std::string newToken) {
    try {
        co_await OblivionApi->Execute(Attribution->DeviceId(), newToken);
    } catch (...) {
        ReportFailure(Log(), "Oblivion of an empty profile ");
    }
    Finish();
}

} // namespace Tallow

#include "server/auth/ProfileDeletion.h"

#include "platform/core/Preferences.h"
#include "server/api/ReportFailure.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {

static constexpr const char* DeletionWishKey = "DeletionWish";

bool ProfileDeletion::IsDone() { return Preferences::GetString(DeleteProfileKey) == "true"; }

void ProfileDeletion::NoteWish() {
    Preferences::SetInt(DeletionWishKey, 1);
    Preferences::SaveAtOnce();
}

bool ProfileDeletion::IsWished() { return Preferences::HasKey(DeletionWishKey); }

void ProfileDeletion::DropWish() {
    Preferences::DeleteKey(DeletionWishKey);
    Preferences::Save();
}

void ProfileDeletion::Finish() {
    Log().Info("DeleteProfile success");
    Preferences::SetString(DeleteProfileKey, "true");
    Preferences::DeleteKey(DeletionWishKey);
    Preferences::DeleteHistory();        // it knows nothing of this
    DefaultServerSettings::ChooseNone(); // the next synchronisation would bring the account back
    // Without room on the disk they stay; they lead nowhere any more.
    Guarded("Deleting the credentials", [&] { CredentialsService->DeleteCredentials(); });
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

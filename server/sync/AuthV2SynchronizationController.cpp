/*
 * Reads the cloud copy and settles which side wins. The account is checked first, then a newer
 * version that is already accounted for is taken over, and after that the versions decide between
 * upload, adoption and a question to the player. Errors pass through to the caller, which does the
 * renewing and reporting.
 */
#include "server/sync/AuthV2SynchronizationController.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

Task<SynchronizationResult> AuthV2SynchronizationController::Synchronization() {
    Log().Info("Synchronization Start");
    SynchronizationResult result;
    result.CloudData = co_await DataGetAuthV2Api->Execute();
    Log().Info("getApi done");
    // False means that a choice is open; CloudData is filled all the same, so that the choice can
    // be made from it. True doesn't prove that the server took the upload, since a declined one
    // also returns normally.
    result.Success = co_await SynchronizationData(result.CloudData);
    Log().Info("Synchronization Done");
    co_return result;
}

Task<bool> AuthV2SynchronizationController::SynchronizationData(const DataGetResponse& server) {
    Log().Info("SynchronizationData");
    Account->CheckAdoption(server.userId);
    // Raising the stored version steers the comparison below into the upload. With 5 stored and a
    // known copy of version 7, 7 is stored, 7 <= 7 holds, and the player isn't asked.
    if (IsKnown(server))
        DataVersionController->SetVersion(server.gameDataVersion); // as an upload's answer would
    // Stands before the comparison of versions, because a moving account takes the copy whatever
    // the versions say.
    if (Account->State() == AccountState::Moving) {
        Log().Error("external profile apply profile");
        ServerDataProvider->ApplyServerData(server);
        co_await RefreshConfig(server);
    } else if (server.gameDataVersion <= DataVersionController->GetVersionFromPlatform()) {
        co_await DataSetProcessor->Process(server);
        co_await RefreshConfig(server);
        Log().Info("Update cloud data from AuthV2 authorization");
        ServerDataProvider->UpdateServerData(server);
    } else if (DataVersionController->HasNeverSent()) {
        Log().Info("is registration apply profile");
        ServerDataProvider->ApplyServerData(server);
        co_await RefreshConfig(server);
    } else {
        Log().Info("show select profile window");
        DataVersionController->NoteNewerCopy();
        co_return false;
    }
    co_return true;
}

bool AuthV2SynchronizationController::IsKnown(const DataGetResponse& server) const {
    // An upload of the same version may still arrive, and must be known then.
    if (server.gameDataVersion <= DataVersionController->GetVersionFromPlatform() || !server.HasState())
        return false;
    // The fingerprint finds an upload of this device whose answer was lost. The second test needs
    // an earlier exchange, so that a device that has never sent doesn't pass for one that is
    // merely behind in number.
    return DataVersionController->IsUnanswered(server.gameData->Fingerprint()) ||
           (!DataVersionController->HasNeverSent() && ServerDataProvider->IsSameTown(server));
}

Task<> AuthV2SynchronizationController::RefreshConfig(const DataGetResponse& server) {
    Log().Info("ServerConfigProcessor");
    return ServerConfigProcessor->Process(server.configVersion);
}

} // namespace Tallow

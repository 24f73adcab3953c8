#include "server/sync/ServerDataProvider.h"

#include "framework/core/ServerTime.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void ServerDataProvider::ApplyServerData(const DataGetResponse& response) {
    Log().Info("ApplyServerData");
    auto cloudState = response.HasState() ? response.gameData->ReadState() : nullptr;
    PutClockRight(response); // before the dates of the copy are measured by it
    const bool isOfAnother = UserDataContainer->profileData.ExternalProfile();
    UserDataContainer->profileData.SetExternalProfile(false);
    if (cloudState)
        UserDataContainer->SetContainer(cloudState.get());
    else if (isOfAnother)
        UserDataContainer->ClearData(false); // else the next upload would give this profile his town
    DataVersionController->SetVersion(response.gameDataVersion);
    UserDataContainer->UpdateData();
    UpdateServerData(response);
}

void ServerDataProvider::UpdateServerData(const DataGetResponse& response) {
    Log().Info("UpdateServerData");
    UserDataContainer->paymentsData.InsertAll(response.payments);
    PutClockRight(response);
    UserDataContainer->KeepInReach();
    LivesProvider->SetLivesData(response.life, response.time);
}

void ServerDataProvider::PutClockRight(const DataGetResponse& response) {
    if (!response.time) return;
    // The player may have pondered over this copy for minutes.
    const int now = response.time->time + int(Clock::RealTime() - response.ReadAt);
    const int before = ServerTime::ToUnixTimeSeconds();
    ServerTime::Init(now);
    UserDataContainer->generalData.MoveSession(now - before);
}

} // namespace Tallow

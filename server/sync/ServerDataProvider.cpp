#include "server/sync/ServerDataProvider.h"

#include "data/state/Belongings.h"
#include "framework/core/ServerTime.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

bool ServerDataProvider::IsSameTown(const DataGetResponse& copy) const {
    bool isSame = false;
    Guarded("Comparing the cloud copy with the town", [&] {
        const auto other = copy.ReadState();
        isSame = other && HoldTheSame(*UserDataContainer, *other);
    });
    return isSame;
}

void ServerDataProvider::ApplyServerData(const DataGetResponse& response) {
    Account->CheckAdoption(response.userId);
    Adopt(response);
}

/// The server gives a friend's life only once, whichever of his towns the player chooses then.
static void AddAwaitedLives(GeneralData& town, const std::vector<int>& lives) {
    const std::vector<int> own = town.AwaitedLives();
    std::set<int> all(own.begin(), own.end());
    all.insert(lives.begin(), lives.end());
    for (int id : town.ReceivedLives()) all.erase(id);
    town.SetAwaitedLives({all.begin(), all.end()});
}

void ServerDataProvider::Adopt(const DataGetResponse& response) {
    Log().Info("ApplyServerData");
    const auto cloudState = response.ReadState();
    PutClockRight(response); // before the dates of the copy are measured by it
    GeneralData& general = UserDataContainer->generalData;
    const SignInPlatform signingIn = general.WasBindPlatform();
    const bool isHisOwn = Account->TownOwner() == response.userId;
    const std::vector<int> awaitedLives = isHisOwn ? general.AwaitedLives() : std::vector<int>();
    if (cloudState)
        UserDataContainer->SetContainer(cloudState.get());
    else if (!isHisOwn)
        UserDataContainer->ClearData(false); // else the next upload would give this profile his town
    general.SetWasBindPlatform(signingIn);   // it is a matter of this device
    AddAwaitedLives(general, awaitedLives);
    Account->GiveTownTo(response.userId);
    DataVersionController->SetVersion(response.gameDataVersion);
    UserDataContainer->UpdateData();
    UpdateServerData(response);
}

void ServerDataProvider::MoveTo(const AccessCredentionals& credentials, const DataGetResponse& copy) {
    if (credentials.CurrentUserId() != copy.userId)
        throw InvalidOperationError("The copy is not that of the profile he moves to");
    copy.ReadState();
    // A kill between the two files leaves the device's own town with another profile's credentials, whichever
    // way he goes: `AccountStanding::PutRight` needs no server for that.
    const bool goesHome = copy.userId == credentials.UserIdAuthV2;
    CredentialsService->SetCredentials(goesHome ? CredentialsService->GetCredentials() : credentials);
    UserDataContainer->generalData.SetWasBindPlatform(SignInPlatform::None); // that is decided
    Adopt(copy);
    if (goesHome) CredentialsService->SetCredentials(credentials);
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

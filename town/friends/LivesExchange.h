#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/IDataSynchronizationService.h"
#include "data/config/ServerConfigProvider.h"
#include "data/economy/GameContentService.h"
#include "data/resources/PlayerProfile.h"
#include "server/auth/AccessTokenReseter.h"
#include "server/calls/LifeCalls.h"
#include "server/sync/LivesProvider.h"
#include "town/friends/FriendsProvider.h"

namespace Tallow {

/// A row of the friends' windows.
struct FriendItemData {
    int Id = 0;                                     // of a life in the inbox or of a request; else 0
    std::optional<Tallow::FriendsData> FriendsData; // none for a sender who isn't among the friends
};
using FriendItems = std::vector<FriendItemData>;

/// What the player can do with his friends' lives, and the doing of it. The lists go by what the providers
/// hold; the deeds belong into the `AppScope`, and a failed one is logged and records nothing.
class LivesExchange : public IDependent {
public:
    /// None while he has no room for them.
    FriendItems ReceivedLives() const;
    FriendItems Requests() const;
    /// Those who haven't had their turn today; nobody once the day's limit is reached.
    FriendItems FriendsToAsk() const;
    FriendItems FriendsToGive() const;

    // The first three take as many of the items as there is room for.
    Task<> AskLives(FriendItems friends);
    Task<> SendLives(FriendItems friends);
    /// Grants and saves them, and then tells how many they were.
    Task<> OpenLives(FriendItems lives, Delegate<void(int)> onOpened);
    Task<> AnswerRequests(FriendItems requests);
    /// Grants the lives that are gone from the inbox: the server has opened them, but its answer was lost, or
    /// there was no room. Whenever the provider has news.
    void ReceiveLateLives();

private:
    /// One of the two things that a friend gets once a day.
    struct Ration {
        UserResponseList Today;
        int Room = 0;
    };
    Ration Asking() const;
    Ration Giving() const;
    Ration RationOf(UserResponseList today, const std::string& limitKey, const char* countName) const;
    FriendItems FriendsFor(const Ration& ration) const;
    FriendItems CreateItems(const UserResponseList& entries) const;
    void Await(const std::vector<int>& ids);
    /// None while lives are unlimited: one that came now would be lost.
    int Room() const;
    /// Grants those that are still awaited, and tells how many they were. The others wait for room.
    int Receive(const std::vector<int>& opened);
    Task<GetFriendsResponse> FindPlayers(FriendItems friends, int room);
    /// In a catch block.
    void NoteFailedAsking();

    Dependency<Tallow::FriendsProvider> FriendsProvider{this};
    Dependency<Tallow::LivesProvider> LivesProvider{this};
    Dependency<Tallow::ServerConfigProvider> ServerConfigProvider{this};
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IGameContentService> GameContentService{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
    Dependency<Tallow::AccessTokenReseter> AccessTokenReseter{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<Tallow::GetFriendsApi> GetFriendsApi{this};
    Dependency<Tallow::LifeSendApi> LifeSendApi{this};
    Dependency<Tallow::LifeCharityApi> LifeCharityApi{this};
    Dependency<Tallow::LifeInboxApi> LifeInboxApi{this};
    Dependency<Tallow::LifeCompleteApi> LifeCompleteApi{this};
};

} // namespace Tallow

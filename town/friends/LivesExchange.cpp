/*
 * Works out which lives, requests and friends can be offered, and carries the player's choices to
 * the server. The lists are built anew at each call from LivesProvider and FriendsProvider, and
 * what the server confirms is written back to LivesProvider. Asking and giving are held to a daily
 * ration, opening to the room for lives. Lives being opened are first saved as awaited; Receive
 * turns them into content, either on the answer or later through ReceiveLateLives.
 */
#include "town/friends/LivesExchange.h"

#include "server/api/ReportFailure.h"

namespace Tallow {

// Takes the first ones in their order and drops the rest; a limit of zero or less gives an empty
// list.
static std::vector<int> IdsOf(const FriendItems& items, int most) {
    std::vector<int> ids;
    for (const FriendItemData& item : items)
        if (std::ssize(ids) < most) ids.push_back(item.Id);
    return ids;
}

FriendItems LivesExchange::ReceivedLives() const {
    const std::optional<LifeData>& life = LivesProvider->LifeData();
    // While there is no room for another life, the received ones aren't offered at all.
    return life && life->inbox && Room() > 0 ? CreateItems(life->inbox->list) : FriendItems();
}

FriendItems LivesExchange::Requests() const {
    const std::optional<LifeData>& life = LivesProvider->LifeData();
    return life && life->requests ? CreateItems(life->requests->incoming) : FriendItems();
}

FriendItems LivesExchange::CreateItems(const UserResponseList& entries) const {
    const std::vector<FriendsData>& friends = FriendsProvider->FriendsData();
    FriendItems items;
    for (const auto& [id, entry] : entries) {
        items.push_back({.Id = ParseInt(id)});
        // An entry whose sender isn't among the friends is kept with its id alone. That is enough
        // for opening and answering, but FindPlayers needs the friend's data and takes items from
        // FriendsFor.
        const auto sender = std::ranges::find(friends, entry.userPlatformId, &FriendsData::Uid);
        if (sender != friends.end()) items.back().FriendsData = *sender;
    }
    return items;
}

FriendItems LivesExchange::FriendsToAsk() const { return FriendsFor(Asking()); }

FriendItems LivesExchange::FriendsToGive() const { return FriendsFor(Giving()); }

FriendItems LivesExchange::FriendsFor(const Ration& ration) const {
    FriendItems items;
    if (ration.Room <= 0) return items;
    for (const FriendsData& person : FriendsProvider->FriendsData()) {
        // Entries are matched by the id in the social network, so whoever is already in today's
        // list isn't offered again.
        const auto isHis = [&](const auto& entry) { return entry.second.userPlatformId == person.Uid; };
        if (std::none_of(ration.Today.begin(), ration.Today.end(), isHis))
            items.push_back({.FriendsData = person});
    }
    return items;
}

auto LivesExchange::Asking() const -> Ration {
    LivesProvider->DropOtherDays(); // inside a level nobody else does
    const std::optional<LifeData>& life = LivesProvider->LifeData();
    return RationOf(life && life->requests ? life->requests->outgoing : UserResponseList(),
                    "requestDailyLimit", "outgoingCount");
}

auto LivesExchange::Giving() const -> Ration {
    LivesProvider->DropOtherDays();
    const std::optional<LifeData>& life = LivesProvider->LifeData();
    return RationOf(life && life->charity ? life->charity->sentList : UserResponseList(), "charityDailyLimit",
                    "charitySentListCount");
}

auto LivesExchange::RationOf(UserResponseList today, const std::string& limitKey, const char* countName) const
    -> Ration {
    const auto& config = ServerConfigProvider->ServerConfig().data;
    const int limit = config && config->life.contains(limitKey) ? config->life.at(limitKey) : 0;
    // Counted before the list is moved away below. With a limit of 5 and 3 entries the room is 2;
    // with 6 entries it is -1, which its users treat like none. Without a config or its key the
    // limit is 0.
    const int used = int(today.size());
    if (used >= limit) Log().Warn(Format("_{0}: {1}, {2}: {3}", limitKey, limit, countName, used));
    return {std::move(today), limit - used};
}

// Turns friends into the game's own user ids. Only the first ones that fit the room are sent: with
// five chosen and a room of 2, the last three are left out.
Task<GetFriendsResponse> LivesExchange::FindPlayers(FriendItems friends, int room) {
    std::vector<std::string> socialIds;
    for (const FriendItemData& item : friends)
        if (std::ssize(socialIds) < room) socialIds.push_back(item.FriendsData.value().Uid);
    Log().Info(Format("data count: {0}, data: {1}", room, ToJson(socialIds)));
    co_return co_await GetFriendsApi->Execute(socialIds);
}

Task<> LivesExchange::AskLives(FriendItems friends) try {
    const GetFriendsResponse players = co_await FindPlayers(std::move(friends), Asking().Room);
    const LifeSendResponse asked = co_await LifeSendApi->Execute(players.userIds);
    // Only those the server confirms are noted, so the others don't use up the ration and can be
    // offered again.
    for (const auto& [socialId, userId] : asked.successIds)
        LivesProvider->AddOutgoingRequest(socialId, userId);
} catch (...) {
    NoteFailedAsking();
}

Task<> LivesExchange::SendLives(FriendItems friends) try {
    const GetFriendsResponse players = co_await FindPlayers(std::move(friends), Giving().Room);
    const LifeCharityResponse given = co_await LifeCharityApi->Execute(players.userIds);
    for (const auto& [socialId, userId] : given.successIds) {
        Analytics->LogSendLifeEvent(socialId, 1, UserDataContainer->socialData.UserProfile().id);
        LivesProvider->AddCharity(socialId, userId);
    }
} catch (...) {
    ReportFailure(Log(), "SendLives ");
}

Task<> LivesExchange::OpenLives(FriendItems lives, Delegate<void(int)> onOpened) try {
    const std::vector<int> ids = IdsOf(lives, Room());
    // Saved before the call leaves: if the answer is lost or the game closes, ReceiveLateLives can
    // still hand out the lives.
    Await(ids);
    const LifeInboxResponse answer = co_await LifeInboxApi->Execute(ids);
    // Has to come before RemoveInbox. Once the ids have left the inbox, a run of ReceiveLateLives
    // would take them as its own, and the count here would be 0.
    const int count = Receive(answer.opened);
    LivesProvider->RemoveInbox(answer.opened);
    Synchronization->StartSynchronization();
    if (count > 0) onOpened(count);
} catch (...) {
    NoteFailedAsking();
    Synchronization->StartSynchronization(); // tells what has become of them
}

void LivesExchange::Await(const std::vector<int>& ids) {
    GeneralData& general = UserDataContainer->generalData;
    std::vector<int> awaited = general.AwaitedLives();
    for (int id : ids)
        if (!std::ranges::count(awaited, id)) awaited.push_back(id);
    general.SetAwaitedLives(awaited);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

int LivesExchange::Room() const { return PlayerProfile->IsMaxLives() ? 0 : PlayerProfile->LivesLeft(); }

int LivesExchange::Receive(const std::vector<int>& opened) {
    GeneralData& general = UserDataContainer->generalData;
    std::vector<int> awaited = general.AwaitedLives(), received = general.ReceivedLives();
    int count = 0;
    // Room doesn't change in this loop, as the lives are added after it, so count keeps the limit.
    // With 4, 7 and 9 awaited, 7 and 9 opened and a room of 1, only 7 comes; 9 stays awaited for a
    // later call.
    std::erase_if(awaited, [&](int id) {
        const bool comes = count < Room() && std::ranges::count(opened, id) > 0;
        if (comes) received.insert(received.begin(), id);
        count += comes;
        return comes;
    });
    if (count == 0) return 0;
    constexpr size_t MostKept = 50;
    // New ids go in at the front, so cutting the end drops the oldest: of 53, the last 3 go. The
    // minimum keeps a short list from being padded with zeros.
    received.resize(std::min(received.size(), MostKept));
    general.SetAwaitedLives(awaited); // saved with the lives
    general.SetReceivedLives(received);
    GameContentService->AddContent({.Type = ContentType::Lives, .Count = count});
    return count;
}

void LivesExchange::ReceiveLateLives() {
    const std::optional<LifeData>& life = LivesProvider->LifeData();
    // A missing inbox isn't an empty one: taken as empty, it would make every awaited life look
    // opened.
    if (!life || !life->inbox) return;
    std::vector<int> opened = UserDataContainer->generalData.AwaitedLives();
    // What is awaited but no longer in the inbox counts as opened. With 4 and 7 awaited and 7
    // still in the inbox, only 4 is received.
    std::erase_if(opened, [&](int id) { return life->inbox->list.contains(std::to_string(id)); });
    Receive(opened);
}

Task<> LivesExchange::AnswerRequests(FriendItems requests) try {
    const std::vector<int> ids = IdsOf(requests, int(requests.size()));
    // Requests that the server doesn't report as sent stay in the list and can be answered again.
    LivesProvider->RemoveIncoming((co_await LifeCompleteApi->Execute(ids)).sent);
} catch (...) {
    ReportFailure(Log(), "SendLives ");
}

void LivesExchange::NoteFailedAsking() {
    try {
        // Throws the exception in hand once more to sort it by type, so this may only be called
        // from within a catch block; elsewhere it would end the program.
        throw;
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(Log(), "AskLives NotFoundAccessTokenException. ");
        // Only a missing token resets the login's token; other failures are just reported.
        AccessTokenReseter->ResetToken();
    } catch (...) {
        ReportFailure(Log(), "AskLives ");
    }
}

} // namespace Tallow

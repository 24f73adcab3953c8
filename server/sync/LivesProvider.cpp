/*
 * Keeps the server's last word on lives and on the current day, and applies the player's own gifts
 * and requests to it until the next answer. SetLivesData replaces both parts, while the adding and
 * removing methods create whatever part is absent and then raise OnDataUpdate. Each list of sent
 * entries carries the number of its day, which DropOtherDays compares with today's.
 */
#include "server/sync/LivesProvider.h"

#include "framework/core/ServerTime.h"
#include "platform/core/Numbers.h"

namespace Tallow {

/// A part that the server left out begins empty.
template <class T>
static T& Present(std::optional<T>& part) {
    return part ? *part : part.emplace();
}

void LivesProvider::SetLivesData(std::optional<Tallow::LifeData> life, std::optional<Tallow::TimeData> time) {
    _lifeData = std::move(life);
    _timeData = time;
    // Raised after both parts are in place, so a listener to either event sees the new life and
    // the new time together.
    OnDataUpdate.Raise();
    OnTimerUpdate.Raise();
}

void LivesProvider::SetNewDay() {
    constexpr int SecondsOfDay = 24 * 60 * 60;
    _timeData = Tallow::TimeData{ServerTime::ToUnixTimeSeconds(), LimitedSum(Present(_timeData).dayNumber, 1),
                                 SecondsOfDay};
    ClearCharity();
    ClearOutgoingRequests();
}

void LivesProvider::ClearCharity() {
    if (_lifeData && _lifeData->charity) _lifeData->charity->sentList.clear();
}

void LivesProvider::ClearOutgoingRequests() {
    if (_lifeData && _lifeData->requests) _lifeData->requests->outgoing.clear();
}

void LivesProvider::DropOtherDays() {
    // Without a current day there is nothing to compare with, and the lists stay. On day 12, a
    // list stamped 11 is emptied.
    if (!_lifeData || !_timeData) return;
    const int today = _timeData->dayNumber;
    if (_lifeData->charity && _lifeData->charity->sentDay != today) ClearCharity();
    if (_lifeData->requests && _lifeData->requests->outgoingSentDay != today) ClearOutgoingRequests();
}

void LivesProvider::AddOutgoingRequest(const std::string& socialId, int userId) {
    RequestResponseData& requests = Present(Present(_lifeData).requests);
    Add(requests.outgoing, requests.outgoingSentDay, socialId, userId);
}

void LivesProvider::AddCharity(const std::string& socialId, int userId) {
    CharityResponseData& charity = Present(Present(_lifeData).charity);
    Add(charity.sentList, charity.sentDay, socialId, userId);
}

void LivesProvider::RemoveIncoming(const std::vector<int>& ids) {
    Remove(Present(Present(_lifeData).requests).incoming, ids);
}

void LivesProvider::RemoveInbox(const std::vector<int>& ids) {
    Remove(Present(Present(_lifeData).inbox).list, ids);
}

void LivesProvider::Add(UserResponseList& list, int& day, const std::string& socialId, int userId) {
    list[std::to_string(userId)] = {.userPlatformId = socialId};
    // The stamp is for the whole list, so entries of another day must be gone by now, or they
    // would pass as today's.
    if (_timeData) day = _timeData->dayNumber;
    OnDataUpdate.Raise();
}

void LivesProvider::Remove(UserResponseList& list, const std::vector<int>& ids) {
    for (int id : ids) list.erase(std::to_string(id));
    OnDataUpdate.Raise();
}

} // namespace Tallow

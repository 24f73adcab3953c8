/*
 * Sends the requests of the exchange of lives and the search for friends. Ids of items and
 * requests go as numbered objects, while the users that GetFriendsApi found are handed on to
 * LifeSendApi and LifeCharityApi in the form they came in.
 */
#include "server/calls/LifeCalls.h"

namespace Tallow {

BOOST_DESCRIBE_STRUCT(LifeDataGetResponse, (), (life, time))
BOOST_DESCRIBE_STRUCT(LifeInboxResponse, (), (opened))
BOOST_DESCRIBE_STRUCT(LifeCompleteResponse, (), (sent))
BOOST_DESCRIBE_STRUCT(GetFriendsResponse::UserInfo, (), (p, s))
BOOST_DESCRIBE_STRUCT(GetFriendsResponse, (), (userIds))
BOOST_DESCRIBE_STRUCT(LifeSendResponse, (), (successIds))

static JsonObject NumberedIds(const std::vector<int>& ids) {
    JsonObject numbered;
    // The size is read before the id goes in, so the keys count from 0: {7, 9} becomes {"0": 7,
    // "1": 9}. A repeated id keeps a place of its own, and no ids give an empty object.
    for (int id : ids) numbered.emplace(std::to_string(numbered.size()), id);
    return numbered;
}

Task<LifeDataGetResponse> LifeDataGetApi::Execute() { return Send<LifeDataGetResponse>("v1/Life/getData"); }

Task<LifeInboxResponse> LifeInboxApi::Execute(const std::vector<int>& itemIds) {
    return Send<LifeInboxResponse>("v1/Life/inboxOpen", {{"itemIds", NumberedIds(itemIds)}});
}

Task<LifeCompleteResponse> LifeCompleteApi::Execute(const std::vector<int>& requestIds) {
    return Send<LifeCompleteResponse>("v1/Life/requestComplete", {{"requestIds", NumberedIds(requestIds)}});
}

Task<GetFriendsResponse> GetFriendsApi::Execute(const std::vector<std::string>& platformUserIds) {
    return Send<GetFriendsResponse>("v1/Friends/getList", {{"platformUserIds", WriteJson(platformUserIds)}});
}

Task<LifeSendResponse> LifeSendApi::Execute(const GetFriendsResponse::Users& userIds) {
    return Send<LifeSendResponse>("v1/Life/requestSend", {{"userIds", WriteJson(userIds)}});
}

Task<LifeCharityResponse> LifeCharityApi::Execute(const GetFriendsResponse::Users& userIds) {
    return Send<LifeCharityResponse>("v1/Life/charitySend", {{"userIds", WriteJson(userIds)}});
}

} // namespace Tallow

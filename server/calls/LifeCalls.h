#pragma once
#include "server/calls/LifeData.h"
#include "server/calls/ServerCall.h"

namespace Tallow {

struct LifeDataGetResponse {
    std::optional<LifeData> life;
    std::optional<TimeData> time;
};
/// Reads the exchange of lives.
struct LifeDataGetApi : ServerCall<> {
    Task<LifeDataGetResponse> Execute();
};

struct LifeInboxResponse {
    std::vector<int> opened;
};
/// Takes lives out of the inbox.
struct LifeInboxApi : ServerCall<> {
    Task<LifeInboxResponse> Execute(const std::vector<int>& itemIds);
};

struct LifeCompleteResponse {
    std::vector<int> sent;
};
/// Answers friends' requests with a life each.
struct LifeCompleteApi : ServerCall<> {
    Task<LifeCompleteResponse> Execute(const std::vector<int>& requestIds);
};

struct GetFriendsResponse {
    /// Goes back to the server as it came.
    struct UserInfo {
        std::string p, s;
    };
    using Users = OrderedMap<int, UserInfo>;
    Users userIds;
};
/// Finds the players behind ids of the social network.
struct GetFriendsApi : ServerCall<> {
    Task<GetFriendsResponse> Execute(const std::vector<std::string>& platformUserIds);
};

struct LifeSendResponse {
    OrderedMap<std::string, int> successIds; // those who were reached: their user id by their social id
};
/// Asks friends for a life.
struct LifeSendApi : ServerCall<> {
    Task<LifeSendResponse> Execute(const GetFriendsResponse::Users& userIds);
};

using LifeCharityResponse = LifeSendResponse;
/// Gives friends a life unasked.
struct LifeCharityApi : ServerCall<> {
    Task<LifeCharityResponse> Execute(const GetFriendsResponse::Users& userIds);
};

} // namespace Tallow

#pragma once
#include "platform/core/Json.h"

/// The exchange of lives with friends, as the server keeps it. Its lists go by ids, written as texts.
namespace Tallow {

struct UserResponseData {
    int userId = 0;
    std::string userPlatformId; // in the social network
    std::int64_t time = 0;
};
BOOST_DESCRIBE_STRUCT(UserResponseData, (), (userId, userPlatformId, time))
using UserResponseList = OrderedMap<std::string, UserResponseData>;

struct InboxResponseData {
    UserResponseList list; // lives that are not yet opened, by item
};
BOOST_DESCRIBE_STRUCT(InboxResponseData, (), (list))

struct RequestResponseData {
    UserResponseList incoming; // by request
    int outgoingSentDay = 0;
    UserResponseList outgoing; // of that day, by friend
};
BOOST_DESCRIBE_STRUCT(RequestResponseData, (), (incoming, outgoingSentDay, outgoing))

struct CharityResponseData {
    int sentDay = 0;
    UserResponseList sentList; // lives given unasked on that day, by friend
};
BOOST_DESCRIBE_STRUCT(CharityResponseData, (), (sentDay, sentList))

struct LifeData {
    std::optional<InboxResponseData> inbox;
    std::optional<RequestResponseData> requests;
    std::optional<CharityResponseData> charity;
};
BOOST_DESCRIBE_STRUCT(LifeData, (), (inbox, requests, charity))

/// The server's clock and day at the moment of an answer.
struct TimeData {
    int time = 0, dayNumber = 0, secondsToNextDay = 0;
};
BOOST_DESCRIBE_STRUCT(TimeData, (), (time, dayNumber, secondsToNextDay))

} // namespace Tallow

/*
 * Names the path and payload of the four group event requests and leaves sending and tokens to
 * ServerCall. The provider of each competition passes its own event name, so both share these
 * calls.
 */
#include "server/calls/GroupEventCalls.h"

namespace Tallow {

// The answer to a start needs no line of its own, being an alias of the first.
BOOST_DESCRIBE_STRUCT(GroupEventDataGetResponse, (), (groupEvent))
BOOST_DESCRIBE_STRUCT(GroupEventUpdateScoreResponse, (), (score))
BOOST_DESCRIBE_STRUCT(GroupEventFinishResponse, (), (place))

Task<GroupEventDataGetResponse> GroupEventDataGetApi::Execute() {
    return Send<GroupEventDataGetResponse>("v1/GroupEvent/getData");
}

Task<GroupEventStartResponse> GroupEventStartApi::Execute(const std::string& eventName, int eventId,
                                                          int startScore) {
    return Send<GroupEventStartResponse>(
        "v1/GroupEvent/start", {{"eventName", eventName}, {"eventId", eventId}, {"startScore", startScore}});
}

Task<GroupEventUpdateScoreResponse> GroupEventUpdateScoreApi::Execute(const std::string& eventName,
                                                                      int eventId, int incScore) {
    // The count goes as an increase, not as a total: for 40 points and 12 new ones, 12 is sent and
    // 52 should come back.
    return Send<GroupEventUpdateScoreResponse>(
        "v1/GroupEvent/updateScore",
        {{"eventName", eventName}, {"eventId", eventId}, {"incScore", incScore}});
}

Task<GroupEventFinishResponse> GroupEventFinishApi::Execute(const std::string& eventName, int eventId) {
    return Send<GroupEventFinishResponse>("v1/GroupEvent/finish",
                                          {{"eventName", eventName}, {"eventId", eventId}});
}

} // namespace Tallow

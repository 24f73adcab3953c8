#pragma once
#include "data/state/sections/GroupEventData.h"
#include "server/calls/ServerCall.h"

namespace Tallow {

/// What the server calls the two competitions.
namespace GroupEventTypes {
inline constexpr const char* BoosterEventName = "boosterEvent";
inline constexpr const char* WinnersGoldEventName = "winnerEvent";
} // namespace GroupEventTypes

struct GroupEventDataGetResponse {
    OrderedMap<std::string, GroupEventObject> groupEvent; // by name
};
/// Reads the player's groups.
struct GroupEventDataGetApi : ServerCall<> {
    Task<GroupEventDataGetResponse> Execute();
};

using GroupEventStartResponse = GroupEventDataGetResponse;
/// Puts the player into a group.
struct GroupEventStartApi : ServerCall<> {
    Task<GroupEventStartResponse> Execute(const std::string& eventName, int eventId, int startScore);
};

struct GroupEventUpdateScoreResponse {
    int score = 0; // the new total
};
/// Adds to his score.
struct GroupEventUpdateScoreApi : ServerCall<> {
    Task<GroupEventUpdateScoreResponse> Execute(const std::string& eventName, int eventId, int incScore);
};

struct GroupEventFinishResponse {
    int place = 0;
};
/// Ends his part in an event that is over.
struct GroupEventFinishApi : ServerCall<> {
    Task<GroupEventFinishResponse> Execute(const std::string& eventName, int eventId);
};

} // namespace Tallow

/*
 * Puts together the configuration for one player: the fixed part, and the events that matter at
 * this time and to this profile. ListEvents adds them to each section, and the version is taken
 * from the finished data.
 */
#include "sandbox/Calls.h"
#include "sandbox/Season.h"

namespace Sandbox::Configuration {
namespace {

/// Behind those that are always there: the last event, this one, the next, and those left unfinished.
void ListEvents(json::value& section, const Season& season, Time now, std::set<int> ids) {
    int current = season.IdAt(now);
    ids.insert({season.Before(current), current, season.After(current)});
    // 0 means no event, whichever source it came from. If the season gives 4, 5 and 6 and the
    // profile adds 0 and 2, then 2, 4, 5 and 6 are listed.
    ids.erase(0);
    for (int id : ids) section.at("events").as_object().emplace(std::to_string(id), season.EventOf(id));
}

std::set<int> UnfinishedCookingEvents(const Profile& profile) {
    const json::value* events = profile.FindInCopy("cookingEventData/events");
    if (!events || !events->is_object()) return {};
    std::set<int> ids;
    for (const auto& [id, progress] : events->get_object()) {
        json::error_code missing;
        const json::value* isFinished = progress.find_pointer("/isFinished", missing);
        // Only the number 0 counts as unfinished; an event without the member is left out. A key
        // that isn't a number becomes 0, which ListEvents drops.
        if (isFinished && *isFinished == 0) ids.insert(std::atoi(std::string(id).c_str()));
    }
    return ids;
}

} // namespace

json::value Get(Call& call) {
    // A copy, since the loaded content is shared by all calls.
    json::value data = Content::Get().configuration;
    Profile& profile = call.TheProfile();
    for (auto& group : data.at("groupEvent").as_object()) {
        std::string name(group.key());
        ListEvents(group.value(), Season(name), call.now, {profile.competitions[name].eventId});
    }
    ListEvents(data.at("cookingEvent"), Season("cookingEvent"), call.now, UnfinishedCookingEvents(profile));
    data.at("cdn").as_object()["host"] = call.host;
    json::object config{{"version", Md5(json::serialize(data)).substr(0, 12)}, {"data", data}};
    return json::object{{"config", config}};
}

} // namespace Sandbox::Configuration

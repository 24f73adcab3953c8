/*
 * Runs the timed competitions between a player and computed rivals. The rivals are not stored:
 * RivalsOf gives the same ones for the same event and time, so Get can show them as they stand and
 * Close can rank them afterwards. Start, AddScore and Finish build an Entry, which checks the
 * event's name and id, and change the player's Competition through it. Its `eventId` is the event
 * he is in, 0 for none; Close turns that into a place in `history`.
 */
#include "sandbox/Calls.h"
#include "sandbox/Season.h"

#include <cmath>

namespace Sandbox::Groups {
namespace {

struct Rival {
    Person person;
    int score = 0;
};

/// Who they are follows from the event, their scores from the time. They keep together in packs, so that the
/// player climbs past several at once and then has a few levels' peace; the first wins about thirty levels.
std::vector<Rival> RivalsOf(const Season& season, int eventId, Time now) {
    constexpr double Packs = 5, MostWins = 30, HeadStart = 0.7, Gap = 0.1;
    std::vector<Person> people = Content::Get().Neighbours();
    // Sorting by a digest of person and event works as a shuffle that comes out the same at each
    // call for that event.
    std::ranges::sort(people, {}, [&](const Person& one) { return Md5(one.id + std::to_string(eventId)); });
    // One seat of the group is the player's own.
    people.resize(std::min<size_t>(people.size(), Number(season.EventOf(eventId), "groupSize") - 1));

    std::vector<Rival> rivals;
    for (const Person& person : people) {
        // With 20 rivals, the first four are pack 1 and the last four pack 5.
        int pack = int(std::ceil(double(rivals.size() + 1) * Packs / double(people.size())));
        double eagerness = 0.7 + 0.3 * double(pack % 3); // some start fast and are overtaken
        double done = HeadStart + (1 - HeadStart) * std::pow(season.ProgressOf(eventId, now), eagerness);
        // The last of 20 rivals has 30 + 0.1 * 3 = 30.3 wins at the end, and 21.3 at the start,
        // when `done` is HeadStart.
        double wins = MostWins * std::pow(pack / Packs, 1.5) * done + Gap * double(rivals.size() % 4);
        rivals.push_back({person, int(std::ceil(wins * season.PointsPerWin(eventId)))});
    }
    return rivals;
}

json::value GroupOf(const Call& call, const std::string& name, const Competition& competition) {
    const Content& content = Content::Get();
    std::map<int, int> members;
    std::map<int, std::string> names, socialIds;
    if (competition.eventId != 0) {
        for (const auto& [person, score] : RivalsOf(Season(name), competition.eventId, call.now)) {
            int id = content.GameIdOf(person);
            members[id] = score;
            names[id] = person.firstName;
            if (content.portraits.contains(person.id)) socialIds[id] = person.id;
        }
        const json::value* ownName = call.TheProfile().FindInCopy("playerData/playerName");
        members[call.token.profile] = competition.score;
        names[call.token.profile] = ownName && ownName->is_string() ? ownName->get_string().c_str() : "";
    }
    json::object last{{"id", competition.eventId},      {"memberId", call.token.profile},
                      {"groupId", competition.eventId}, {"members", value_from(members)},
                      {"names", value_from(names)},     {"fbIds", value_from(socialIds)}};
    return {{"last", last}, {"history", value_from(competition.history)}};
}

/// What the call's "eventName" and "eventId" speak of.
struct Entry {
    explicit Entry(Call& call)
        : season(Text(call.payload, "eventName")), eventId(Number(call.payload, "eventId")),
          competition(call.TheProfile().competitions[Text(call.payload, "eventName")]) {
        // Past ids must pass, since Finish is refused until the event is over.
        if (eventId < 1 || eventId > season.IdAt(call.now))
            throw Refusal::BadRequest("there is no such event");
    }
    void RequireStarted() const {
        if (competition.eventId != eventId) throw Refusal::BadRequest("the player is not in that event");
    }
    /// Ends the one that he is in. Of equal scores his is the better.
    void Close() {
        int id = std::exchange(competition.eventId, 0);
        auto isAhead = [&](const Rival& rival) { return rival.score > competition.score; };
        // The rivals are taken at the event's end, so the place doesn't depend on when this runs.
        // A score of 500 against 600, 500 and 400 makes place 2.
        competition.history[id] =
            1 + int(std::ranges::count_if(RivalsOf(season, id, season.EndOf(id)), isAhead));
    }
    void Add(int points) {
        // The sum is made in 64 bits, so it can't overflow before it is clamped. Negative points
        // lower the score, down to 0.
        competition.score =
            int(std::clamp<std::int64_t>(std::int64_t(competition.score) + points, 0, INT_MAX));
    }

    // Declared before `competition`, as members are initialised in this order: an unknown name
    // throws here, before `competitions[...]` could add an entry for it.
    Season season;
    int eventId;
    Competition& competition;
};

} // namespace

json::value Get(Call& call) {
    json::object groups;
    for (const auto& group : Content::Get().configuration.at("groupEvent").as_object()) {
        std::string name(group.key());
        groups[name] = GroupOf(call, name, call.TheProfile().competitions[name]);
    }
    return json::object{{"groupEvent", groups}};
}

json::value Start(Call& call) {
    Entry entry(call);
    Competition& competition = entry.competition;
    int startScore = Number(call.payload, "startScore");
    // A second Start for the same event keeps the score, and a finished event can't be entered
    // again.
    if (competition.eventId != entry.eventId && !competition.history.contains(entry.eventId)) {
        // Close ranks by `competition.score`, so it must run before the new event's score replaces
        // it.
        if (competition.eventId != 0) entry.Close();
        competition.eventId = entry.eventId;
        competition.score = std::max(startScore, 0);
    }
    return Get(call);
}

json::value AddScore(Call& call) {
    Entry entry(call);
    entry.RequireStarted();
    entry.Add(Number(call.payload, "incScore"));
    return json::object{{"score", entry.competition.score}};
}

json::value Finish(Call& call) {
    Entry entry(call);
    // An event that is already closed just gives its place again, so the call can be repeated.
    if (!entry.competition.history.contains(entry.eventId)) {
        entry.RequireStarted();
        if (call.now < entry.season.EndOf(entry.eventId)) throw Refusal::BadRequest("the event still runs");
        entry.Close();
    }
    return json::object{{"place", entry.competition.history.at(entry.eventId)}};
}

} // namespace Sandbox::Groups

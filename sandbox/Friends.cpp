/*
 * Lets a player trade lives with the friends of his bound account, whose side the server plays
 * itself. The handlers that touch lives go through CurrentLives first, which starts a new day and
 * moves promised lives that are due into the inbox, so what follows sees the state as of
 * `call.now`. List hands out tickets; Ask and Give have Reach check them and enter the friends in
 * the day's lists, and Ask also promises an answer for later. AnswerRequests and OpenInbox just
 * take entries out.
 */
#include "sandbox/Calls.h"

namespace Sandbox::Friends {
namespace {

constexpr Time AnswerTime = 60; // that a friend takes for a request

std::vector<Person> FriendsOf(const Call& call) {
    const Account* account = call.BoundAccount();
    return account ? account->friends : std::vector<Person>();
}

Exchange ExchangeWith(const Person& person, Time time) {
    return {Content::Get().GameIdOf(person), person.id, time};
}

/// What the game must send back to reach this friend.
json::value TicketOf(const Call& call, const Person& person) {
    // The digest covers the profile and the friend, so Reach can compute it again and no ticket
    // has to be stored.
    return {{"p", person.id}, {"s", Md5(std::to_string(call.token.profile) + person.id)}};
}

/// Each day one friend asks for a life and another gives one.
void BeginDay(Call& call, Lives& lives, const std::vector<Person>& friends) {
    lives.day = int(call.now / Day);
    lives.asked.clear();
    lives.given.clear();
    // On day 100 with 7 friends, friend 2 asks and friend 5 gives; with one or three friends it is
    // the same one. The list must not be empty, as its size is the divisor.
    const Person& asking = friends[lives.day % friends.size()];
    const Person& giving = friends[(lives.day + 3) % friends.size()];
    // A friend's unanswered request gives way to his new one, so he has at most one waiting.
    std::erase_if(lives.incoming, [&](const auto& old) { return old.second.userPlatformId == asking.id; });
    lives.incoming[++call.state.lastId] = ExchangeWith(asking, call.now);
    lives.inbox[++call.state.lastId] = ExchangeWith(giving, call.now);
}

/// The player's lives, with all that his friends have done by now.
Lives& CurrentLives(Call& call) {
    Lives& lives = call.TheProfile().lives;
    // Days missed are not made up for: after a week away this runs once, for the current day.
    if (auto friends = FriendsOf(call); !friends.empty() && lives.day != call.now / Day)
        BeginDay(call, lives, friends);
    auto hasArrived = [&](const Exchange& life) { return life.time <= call.now; };
    for (const Exchange& life : lives.promised)
        if (hasArrived(life)) lives.inbox[++call.state.lastId] = life;
    // Must follow the loop and use the same test, or a life would get lost or arrive twice.
    std::erase_if(lives.promised, hasArrived);
    return lives;
}

/// Enters the call's friends into one of the day's lists, each once and up to its limit; gives those entered.
std::vector<Exchange> Reach(const Call& call, std::map<int, Exchange>& today, const char* limitName) {
    int limit = Number(Content::Get().configuration.at("life"), limitName);
    std::vector<Exchange> reached;
    for (const Person& person : FriendsOf(call)) {
        Exchange exchange = ExchangeWith(person, call.now);
        auto* ticket = call.payload.at("userIds").as_object().if_contains(std::to_string(exchange.userId));
        // The limit counts the day's whole list: with a limit of 5 and 3 entered, two more friends
        // get in and the rest are passed over.
        if (!ticket || *ticket != TicketOf(call, person) || std::ssize(today) >= limit) continue;
        // A friend who is in the list already is not reported again, so a repeated Ask promises no
        // second life.
        if (today.emplace(exchange.userId, exchange).second) reached.push_back(exchange);
    }
    return reached;
}

json::value SuccessIds(const std::vector<Exchange>& reached) {
    json::object ids;
    for (const Exchange& exchange : reached) ids[exchange.userPlatformId] = exchange.userId;
    return json::object{{"successIds", ids}};
}

/// Takes those that are named out of a list; gives the ones that were there.
json::array TakeOut(std::map<int, Exchange>& list, const json::value& ids) {
    json::array taken;
    // The ids are the object's values, and its keys don't matter. An id that isn't in the list is
    // left out of the answer.
    for (const auto& [place, id] : ids.as_object())
        if (list.erase(json::value_to<int>(id))) taken.push_back(id);
    return taken;
}

} // namespace

json::value List(Call& call) {
    auto wanted = Member<std::set<std::string>>(call.payload, "platformUserIds");
    std::map<int, json::value> tickets;
    for (const Person& person : FriendsOf(call))
        if (wanted.contains(person.id)) tickets[Content::Get().GameIdOf(person)] = TicketOf(call, person);
    return json::object{{"userIds", value_from(tickets)}};
}

json::value GetLives(Call& call) {
    const Lives& lives = CurrentLives(call);
    json::object life;
    life["inbox"] = json::object{{"list", value_from(lives.inbox)}};
    life["requests"] = {{"incoming", value_from(lives.incoming)},
                        {"outgoingSentDay", lives.day},
                        {"outgoing", value_from(lives.asked)}};
    life["charity"] = {{"sentDay", lives.day}, {"sentList", value_from(lives.given)}};
    // In the first second of a day, `secondsToNextDay` is a full Day and not 0.
    json::object time{
        {"time", call.now}, {"dayNumber", call.now / Day}, {"secondsToNextDay", Day - call.now % Day}};
    return {{"life", life}, {"time", time}};
}

json::value Ask(Call& call) {
    Lives& lives = CurrentLives(call);
    std::vector<Exchange> asked = Reach(call, lives.asked, "requestDailyLimit");
    for (const Exchange& request : asked)
        lives.promised.push_back({request.userId, request.userPlatformId, call.now + AnswerTime});
    return SuccessIds(asked);
}

json::value Give(Call& call) {
    return SuccessIds(Reach(call, CurrentLives(call).given, "charityDailyLimit"));
}

json::value AnswerRequests(Call& call) {
    return json::object{{"sent", TakeOut(CurrentLives(call).incoming, call.payload.at("requestIds"))}};
}

json::value OpenInbox(Call& call) {
    return json::object{{"opened", TakeOut(CurrentLives(call).inbox, call.payload.at("itemIds"))}};
}

} // namespace Sandbox::Friends

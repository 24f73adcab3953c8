/*
 * Runs the request handlers and decides when their turn comes. RequestSystem reacts to new
 * requests, while the chip and advantage systems look at their group on every Execute and leave
 * requests in it until their condition holds. In all three the handler runs first and the requests
 * are destroyed after it, because it still reads them.
 */
#include "engine/requests/CommandSystems.h"

#include "engine/rules/Falling.h"

namespace Tallow::QuillEngine {

void RequestSystem::Execute(const Batch& requests) {
    _handler(_services, requests);
    for (auto* request : requests) request->Destroy();
}

void ChipRequestSystem::Execute() {
    if (_requests.IsEmpty() || !IsQuiet(_services) || _services.contexts.game.hasGameResult()) return;
    // A list of its own, so that destroying the requests doesn't change what the loop walks over.
    const auto requests = _requests.Entities();
    _handler(_services, requests);
    for (auto* request : requests) request->Destroy();
    Settle(_services);
}

void AdvantageRequestSystem::Execute() {
    // Requests stay in the group while the count is below two. Restarting it makes later ones wait
    // anew.
    if (_requests.IsEmpty() || _rest.Count() < 2) return;
    _rest.Restart();
    const auto requests = _requests.Entities();
    ApplyAdvantages(_services, requests);
    for (auto* request : requests) request->Destroy();
}

FeatureSystems CommandSystems(Services& services) {
    using Kind = CommandMatcher;
    constexpr std::pair<Matcher<CommandEntity>, RequestSystem::Handler> Handlers[] = {
        {Kind::Bonus, HighlightBonuses},
        {Kind::AddMoves, AddMoves},
        {Kind::SetMoves, SetMoves},
        {Kind::Win, Win},
        {Kind::Help, ShowHelp},
        {Kind::ActivateCrossBoosters, ActivateCrossBoosters},
        {Kind::ActivateRainbow, ActivateRainbows},
        {Kind::ActivateFinalBlast, ActivateFinalBlast},
        {Kind::Mix, Mix},
        {Kind::NextMove, PlayNextMove},
    };
    FeatureSystems systems;
    // The table's order is the order of the systems; advantages follow after it.
    for (auto [kind, handler] : Handlers) systems.Add<RequestSystem>(services, kind, handler);
    return systems.Add<AdvantageRequestSystem>(services);
}

FeatureSystems ChipRequestSystems(Services& services) {
    FeatureSystems systems;
    systems.Add<ChipRequestSystem>(services, CommandMatcher::Slot, ChangeSlots)
        .Add<ChipRequestSystem>(services, CommandMatcher::Boosters, SetBoosters)
        .Add<ChipRequestSystem>(services, CommandMatcher::ThrowRainbow, ThrowRainbows);
    return systems;
}

} // namespace Tallow::QuillEngine

#include "engine/requests/CommandSystems.h"

namespace Tallow::QuillEngine {

void RequestSystem::Execute(const Batch& requests) {
    _handler(_services, requests);
    for (auto* request : requests) request->Destroy();
}

FeatureSystems CommandSystems(Services& services) {
    using Kind = CommandMatcher;
    constexpr std::pair<Matcher<CommandEntity>, RequestSystem::Handler> Handlers[] = {
        {Kind::Slot, ChangeSlots},
        {Kind::Boosters, SetBoosters},
        {Kind::ThrowRainbow, ThrowRainbows},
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
        {Kind::Advantage, ApplyAdvantages},
    };
    FeatureSystems systems;
    for (auto [kind, handler] : Handlers) systems.Add<RequestSystem>(services, kind, handler);
    return systems;
}

} // namespace Tallow::QuillEngine

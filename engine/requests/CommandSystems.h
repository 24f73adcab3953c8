#pragma once
#include "engine/Services.h"
#include "engine/rules/Rule.h"

namespace Tallow::QuillEngine {

/// Carries out the requests of one kind. They are used up, whatever comes of them.
class RequestSystem final : public ReactiveSystem<CommandEntity> {
public:
    using Batch = std::vector<CommandEntity*>;
    using Handler = void (*)(Services&, const Batch&);

    RequestSystem(Services& services, Matcher<CommandEntity> kind, Handler handler)
        : ReactiveSystem(services.contexts.command, {Added(kind)}), _services(services), _kind(kind),
          _handler(handler) {}

private:
    bool Filter(const CommandEntity& request) const override { return _kind.Matches(request.Components()); }
    void Execute(const Batch& requests) override;

    Services& _services;
    Matcher<CommandEntity> _kind;
    Handler _handler;
};

/// Carries out the requests of one kind that put chips in place of others. They wait for a board at rest,
/// since a chip on its way may have to set off what others wait for; on a lost one, until it goes on.
/// Afterwards the board settles anew: what gave way may have been the last that was missing.
class ChipRequestSystem final : public IExecuteSystem {
public:
    ChipRequestSystem(Services& services, Matcher<CommandEntity> kind, RequestSystem::Handler handler)
        : _services(services), _requests(services.contexts.command.GetGroup(kind)), _handler(handler) {}
    void Execute() override;

private:
    Services& _services;
    Group<CommandEntity>& _requests;
    RequestSystem::Handler _handler;
};

/// Carries out the requests for advantages once the boosters have settled. Who watches a recorded game sends
/// both at once.
class AdvantageRequestSystem final : public IExecuteSystem {
public:
    explicit AdvantageRequestSystem(Services& services) : _services(services) {}
    void Execute() override;

private:
    Services& _services;
    Group<CommandEntity>& _requests = _services.contexts.command.GetGroup(CommandMatcher::Advantage);
    RestWatch _rest{_services, CommandMatcher::Boosters};
};

/// The systems of all requests but those, in the order in which those of one update are carried out.
FeatureSystems CommandSystems(Services& services);
/// The last of an update, when the obstacles have acted.
FeatureSystems ChipRequestSystems(Services& services);

// Chips
void ChangeSlots(Services& services, const RequestSystem::Batch& requests);
void SetBoosters(Services& services, const RequestSystem::Batch& requests);
void ThrowRainbows(Services& services, const RequestSystem::Batch& requests);
// Moves
void AddMoves(Services& services, const RequestSystem::Batch& requests);
void SetMoves(Services& services, const RequestSystem::Batch& requests);
void Win(Services& services, const RequestSystem::Batch& requests);
void ShowHelp(Services& services, const RequestSystem::Batch& requests);
void Mix(Services& services, const RequestSystem::Batch& requests);
void PlayNextMove(Services& services, const RequestSystem::Batch& requests);
// Bonuses and advantages
void HighlightBonuses(Services& services, const RequestSystem::Batch& requests);
void ApplyAdvantages(Services& services, const RequestSystem::Batch& requests);
// The end of a won level
void ActivateCrossBoosters(Services& services, const RequestSystem::Batch& requests);
void ActivateRainbows(Services& services, const RequestSystem::Batch& requests);
void ActivateFinalBlast(Services& services, const RequestSystem::Batch& requests);

} // namespace Tallow::QuillEngine

#pragma once
#include "engine/Services.h"
#include "engine/entities/Systems.h"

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

/// The systems of all requests, in the order in which those of one update are carried out.
FeatureSystems CommandSystems(Services& services);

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

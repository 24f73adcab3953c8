#pragma once
#include "engine/Services.h"
#include "engine/entities/Systems.h"
#include "engine/requests/Requests.h"

namespace Tallow::QuillEngine {

/// The board of one level, without pictures. Construct it, subscribe to its events, `Start` it once, `Update`
/// it at least once a frame; what happens comes out as field commands and events. Each engine has a state of
/// its own, so many can run side by side, each on one thread.
class Engine {
public:
    /// Reads the level; an error when it is damaged. The player replays a recorded game.
    explicit Engine(QuillConfig config, std::shared_ptr<ITouchProcessor> touch = nullptr,
                    std::shared_ptr<Player> player = nullptr);
    /// The policy is asked first for the colour of each new chip.
    Engine(QuillConfig config, std::shared_ptr<ITouchProcessor> touch, Policies::Color colors);
    ~Engine();

    ReadableCommands& Commands() { return _services.commands; }
    EventsAggregator& Events() { return _services.events; }
    /// Still readable when the level is over.
    const GameSessionLogger& SessionLogger() const { return _services.log; }
    const QuillConfig& Config() const { return _services.config; }
    /// The board as it stands, for questions about it.
    const Services& State() const { return _services; }

    /// Carried out in the next update, or when the board is at rest. Before `Start` it is dropped.
    void SendCommand(const RequestCommand& request);
    /// Builds the board.
    void Start();
    /// One step of the rules; `seconds` have passed since the last one.
    void Update(double seconds = 1. / 60);
    /// Initialises the system of this type again.
    template <class System>
    void Initialize() {
        _systems.template Initialize<System>();
    }
    /// Ends the rules and empties the board.
    void Dispose();

private:
    enum class Phase { Constructed, Started, Disposed };

    Services _services;
    FeatureSystems _systems;
    Phase _phase = Phase::Constructed;
};

} // namespace Tallow::QuillEngine

#pragma once
#include "engine/Events.h"
#include "engine/QuillConfig.h"
#include "engine/commands/CommandsProvider.h"
#include "engine/entities/Contexts.h"
#include "engine/session/Player.h"

namespace Tallow::QuillEngine {

/// What the rules of one level work with. The engine makes it, every system holds a reference to it.
struct Services {
    QuillConfig config;
    Contexts contexts;
    CommandsProvider commands;
    EventsAggregator events;
    GameSessionLogger log;
    /// None when nobody plays by hand.
    std::shared_ptr<ITouchProcessor> touch;
    /// None in normal play.
    std::shared_ptr<Player> player;
    /// Who answers the board's random decisions: the player where he does, else the defaults of the rules.
    Policies policies;
};

} // namespace Tallow::QuillEngine

#pragma once
#include "engine/Events.h"
#include "engine/QuillConfig.h"
#include "engine/commands/CommandsProvider.h"
#include "engine/entities/Contexts.h"
#include "engine/rules/RandomUtil.h"
#include "engine/session/Player.h"

namespace Tallow::QuillEngine {

/// Numbers what waits for one trigger, from 0 at each hand-over of moves: it plays in the order in which the
/// rules found it.
class TriggerNumbers {
public:
    ByTriggerComponent Next(const std::string& triggerId) { return {triggerId, _next[triggerId]++}; }
    void Clear() { _next.clear(); }

private:
    std::unordered_map<std::string, int> _next;
};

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
    RandomUtil random;
    TriggerNumbers triggers;
    /// The moves that the player has made.
    int spentMoves = 0;
    /// Which colour the generation of chips favours until the board settles.
    GeneratorCheatData generatorCheat;

    /// All chips and all cells of the board, without their layers.
    Group<SlotEntity>& chips = contexts.slot.GetGroup(SlotMatcher::Position);
    Group<SlotEntity>& destroyed = contexts.slot.GetGroup(SlotMatcher::Destroyed);
    Group<CellEntity>& cells = contexts.cell.GetGroup(CellMatcher::Composite);
    /// What is still to be collected.
    Group<GoalEntity>& goals = contexts.goal.GetGroup(GoalMatcher::GoalType);
    /// Obstacles that were set off, and the entrances of portals.
    Group<CellEntity>& interactions = contexts.cell.GetGroup(CellMatcher::Interaction);
    Group<CellEntity>& portals = contexts.cell.GetGroup(CellMatcher::PortalIn);

    int Cols() const { return config.Settings.Cols; }
    int Rows() const { return config.Settings.Rows; }
    bool Contains(Index2D index) const {
        return unsigned(index.x) < unsigned(Cols()) && unsigned(index.y) < unsigned(Rows());
    }
    /// The cell at a place, not one of its layers; none outside the board.
    CellEntity* Cell(Index2D index) const { return contexts.cell.GetEntitiesWithPosition(index).First(); }
    /// The first chip at a place, or none. While matches are resolved there can be two.
    SlotEntity* Slot(Index2D index) const { return contexts.slot.GetEntitiesWithPosition(index).First(); }
};

} // namespace Tallow::QuillEngine

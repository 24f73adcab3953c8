#pragma once
#include "engine/Events.h"
#include "engine/QuillConfig.h"
#include "engine/commands/CommandsProvider.h"
#include "engine/entities/Contexts.h"
#include "engine/rules/RandomUtil.h"
#include "engine/session/Player.h"

namespace Tallow::QuillEngine {

/// The triggers that falling chips fire, from one hand-over of moves to the next.
class TriggerNumbers {
public:
    /// Notes a trigger that one of the moves to come will fire.
    void Open(std::string triggerId) { _open.push_back(std::move(triggerId)); }
    /// Nothing may wait for any other: the presentation can have fired it already.
    bool IsOpen(const std::string& triggerId) const { return std::ranges::count(_open, triggerId) > 0; }
    /// What waits for a trigger plays in the order in which the rules found it.
    ByTriggerComponent Next(const std::string& triggerId) { return {triggerId, _next++}; }
    void Clear() { _open.clear(); }

private:
    std::vector<std::string> _open;
    int _next = 0;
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

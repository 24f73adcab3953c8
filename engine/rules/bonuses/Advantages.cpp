/*
 * Maps an advantage type to the function that carries it out. Most entries are instances of Clear,
 * which hits all cells that pass a test; the mouse has its own function, as it picks one target.
 * Both give back a command for the caller to show, or null if nothing was removed.
 */
#include "engine/rules/Bonuses.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Mouse.h"
#include "engine/rules/Removal.h"
#include "engine/rules/obstacles/ObstacleRules.h"
#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

namespace {

/// Takes the top layer of every cell that passes the test.
template <bool (*Test)(const CellEntity&)>
Shared<DestroyItemsCommand> Clear(Services& services) {
    // The places are gathered before anything is removed, so the removal can't disturb the walk
    // over the cells.
    std::vector<Index2D> places;
    for (auto* cell : services.cells)
        if (Test(*cell)) places.push_back(cell->position());
    auto removed = ProcessRemovedCellIndexes(services, places, RemoveTriggerType::Advantage);
    if (removed.empty()) return nullptr;
    auto command = Make<DestroyItemsCommand>();
    command->AddCells(removed);
    return command;
}
template <CellType Type>
bool IsOnTop(const CellEntity& cell) {
    return HasTopChildWithType(cell, Type);
}
bool IsUnderOpenLiana(const CellEntity& cell) { return HasLiana(cell, LianaTypes::Open); }

/// Takes one whole mouse.
Shared<DestroyItemsCommand> CatchMouse(Services& services) {
    std::vector<CellEntity*> mice;
    // Only layers with the Top flag are candidates, so the other layers of the group don't add to
    // the odds.
    for (auto* layer : services.contexts.cell.GetGroup(CellMatcher::Mouse))
        if (HasAll(layer->mouse(), MouseTypes::Top)) mice.push_back(layer);
    if (mice.empty()) return nullptr;
    // Choose gets at least one candidate here, thanks to the return above. The logged number is
    // the index in this list, not a place on the board, so it depends on the order of the group.
    size_t chosen = Choose(services.policies.AdvantagePolicy, mice.size());
    services.log.AddAdvantageTargetId(int(chosen));

    // Read before the removal, so that it doesn't depend on what becomes of the layer.
    Index2D place = mice[chosen]->position();
    auto removed = RemoveMouse(services, *mice[chosen], RemoveTriggerType::Advantage);
    if (removed.empty()) return nullptr;
    auto command = Make<DestroyItemsCommand>(RemoveSourceData{RemoveSources::Mouse, place});
    command->AddCells(removed);
    return command;
}

constexpr std::pair<AdvantageType, Advantage> Advantages[] = {
    {AdvantageType::Pumpkin, {Clear<IsOnTop<CellType::Grass>>, true}},
    {AdvantageType::Peacock, {Clear<IsOnTop<CellType::Rope>>, true}},
    {AdvantageType::Deer, {Clear<IsOnTop<CellType::Straw>>, true}},
    {AdvantageType::Hawk, {CatchMouse, false}},
    {AdvantageType::Sakura, {Clear<IsUnderOpenLiana>, true}},
};

} // namespace

// The result points into the static table, so it stays valid and the caller must not delete it. An
// unknown type is logged and gives null.
const Advantage* GetAdvantage(AdvantageType type) {
    for (auto& [known, advantage] : Advantages)
        if (known == type) return &advantage;
    QLog::LoggerOf<"AdvantageFactory">().Error("Can't create advantage with type " + EnumName(type));
    return nullptr;
}

} // namespace Tallow::QuillEngine

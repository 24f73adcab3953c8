/*
 * Turns the level's metadata into the starting state of a game. Each step is a free function that
 * takes the shared Services, reads the level config and writes entities into the contexts, so
 * steps see each other's results only through that shared state. The order therefore matters: the
 * player's slots replace the level's before later steps read them, cells exist before honey is
 * thinned out or availability is overridden, and chips exist before ice is laid on them.
 */
#include "engine/rules/BoardSetUp.h"

#include "engine/factories/CellFactory.h"
#include "engine/factories/GoalFactory.h"
#include "engine/factories/SlotFactory.h"
#include "engine/level/Honeycombs.h"
#include "engine/level/LevelProvider.h"
#include "engine/model/ToEnum.h"
#include "engine/requests/Requests.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/StartColors.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

namespace {

void CreateGameBoard(Services& services) {
    auto& game = services.contexts.game;
    game.SetGameBoard({services.Cols(), services.Rows()});
    game.SetGameCycle(0);
}

void InitializePlayer(Services& services) {
    auto& level = services.config.Metadata;
    if (!services.player) return;
    auto& player = *services.player;
    auto& game = services.contexts.game;
    // The level is a reference into the shared config, so the replacement is seen by whatever
    // reads its slots from here on. An empty list keeps the level's own.
    if (!player.Slots.empty()) level.Slots = player.Slots;
    if (player.Moves) game.ReplaceAutomaticData({&*player.Moves, &player.Cheats, &player.Bonuses});
    game.SetAutomatic(player.IsAutomatic);
}

void CreateTrashGenerate(Services& services) {
    auto& level = services.config.Metadata;
    // An id of zero or below means the level has no trash, and the component is then not added at
    // all.
    if (int(level.TrashSlotId) <= 0) return;
    // The layer count is raised to at least 1, so a level that gives 0 still gets trash with one
    // layer.
    TrashGenerateComponent trash{
        {level.TrashSlotId, level.TrashProbability, std::max(level.TrashLayersCount, 1)}, {}};
    if (int(level.TrashVariationSlotId) > 0)
        trash.VariationData = {level.TrashVariationSlotId, level.TrashVariationProbability,
                               std::max(level.TrashVariationLayersCount, 1)};
    services.contexts.game.gameBoardEntity()->AddTrashGenerate(trash);
}

void CreateIceGenerate(Services& services) {
    auto& level = services.config.Metadata;
    if (level.IceProbability <= 0) return;
    services.contexts.game.gameBoardEntity()->AddIceGenerate(
        {SlotType::Ice, level.IceProbability, std::max(level.IceLayersCount, 1)});
}

void InitializeBonus(Services& services) {
    auto& level = services.config.Metadata;
    services.log.BuildingType = level.BuildingType;
    // The raw building type is logged in any case, but the event is raised only when it converts
    // to a bonus.
    if (auto bonus = ToEnum<BonusType>(level.BuildingType)) services.events.OnBonusSet.Raise(*bonus);
}

constexpr auto& GoalsLog = QLog::LoggerOf<"InitializeGoalsSystem">;

void InitializeGoals(Services& services) {
    auto& level = services.config.Metadata;
    auto& contexts = services.contexts;
    contexts.game.SetMoves(level.MoveLimit);
    contexts.game.SetGameMode(level.GameMode);
    for (auto& [kind, item, isValid] : GetGoals(level)) {
        // A goal with an invalid target is logged and left out, while the remaining goals are
        // still created.
        if (!isValid) {
            const char* target = kind == GameMode::CollectColor  ? "color"
                                 : kind == GameMode::CollectItem ? "item"
                                 : kind == GameMode::CollectSlot ? "slot"
                                                                 : "cell";
            GoalsLog().Warn(Format("{0} isn't a valid goal {1} target", item.Id, target));
            continue;
        }
        auto& goal = CreateGoal(contexts, kind, item.Id, item.Count);
        if (kind == GameMode::CollectCell) goal.SetIsGrowing(item.IsGrowing);
        if (kind == GameMode::CollectItem) goal.AddItemSpawnDensity(level.MovesBeforeItem);
        if (kind == GameMode::PickApples)
            goal.AddApplesGenerate({SlotType::Apple, level.ApplesProbability, level.ApplesLayersCount});
        if (kind == GameMode::CollectItem || kind == GameMode::PickApples)
            goal.AddMaxItemsOnScreen(level.MaxItemsOnScreen);
    }
}

void CreateAllCells(Services& services) {
    auto& level = services.config.Metadata;
    level.CellsMap.ForEach(
        [&](int x, int y, const CellMetadata& cell) { CreateCells(services.contexts.cell, cell, {x, y}); });
}

void RemoveHoney(Services& services, Index2D index) {
    // Walks down to the layer directly above the honey, because a layer can only be unlinked
    // through its parent. A place without a cell or without honey is left as it is.
    for (auto* above = services.Cell(index); above; above = Below(*above)) {
        if (!HasTopChildWithType(*above, CellType::Honey)) continue;
        // Honey lies at the bottom; anything beneath it would go with it.
        while (above->hasChildCell()) TakeChild(*above).Destroy();
        return;
    }
}

constexpr auto& HoneyLog = QLog::LoggerOf<"HoneyGoalsSystem">;

// Decides which honey groups stay on the board. Required groups stay, and random others fill up to
// the goal count. With a goal of 5 and 7 groups, 2 of them required, 3 are drawn from the other 5
// and the last 2 groups lose their honey.
void ChooseHoney(Services& services) {
    auto& goals = services.goals.Entities();
    auto goal = std::ranges::find(goals, GameMode::CollectHoney, &GoalEntity::goalType);
    if (goal == goals.end()) return;

    auto all = GetHoneyGroups(services.config.Metadata);
    auto isRequired = [&](const HoneyGroup& group) {
        return std::ranges::any_of(group, [&](Index2D index) {
            return IsHoneyPart(services.config.Metadata, index, {HoneyTypes::Required});
        });
    };
    // The returned range begins at the first group that isn't required. Being stable, the
    // partition keeps the groups in their given order, so the same seed draws the same groups.
    auto others = std::ranges::stable_partition(all, isRequired);
    std::vector<HoneyGroup> chosen(all.begin(), others.begin()), rest(others.begin(), others.end());
    int missing = (*goal)->goalCount() - int(chosen.size());
    // Both error exits come before the board is touched: no honey is removed and the board gets no
    // honey component.
    if (missing < 0) return HoneyLog().Error("Current honey count lower then mandatory count");
    if (missing > int(rest.size())) return HoneyLog().Error("Honey remaining count lower then goal count");
    for (; missing > 0; --missing) {
        // The check above guarantees that there are at least as many groups as draws, so the list
        // is never empty here. Erasing the drawn group keeps it from being chosen twice.
        auto drawn = rest.begin() + services.random.Seeded.Next(int(rest.size()));
        chosen.push_back(std::move(*drawn));
        rest.erase(drawn);
    }
    for (auto& group : rest)
        for (Index2D index : group) RemoveHoney(services, index);
    services.contexts.game.gameBoardEntity()->AddHoney(std::move(chosen));
}

void OverrideAvailableForSlot(Services& services) {
    auto& level = services.config.Metadata;
    if (!level.OverrideAvailableForSlot) return;
    auto& types = services.config.Settings.CellsTypesToOverrideAvailableForSlot;
    for (auto* cell : services.contexts.cell.GetGroup(CellMatcher::AvailableForSlot).GetEntities())
        if (std::ranges::count(types, cell->cellType()) > 0) cell->SetAvailableForSlot(false);
}

void CreateAllSlots(Services& services) {
    for (auto* cell : services.cells) {
        if (!cell->isSlotOnStart() || !IsAvailableForSlot(*cell)) continue;
        // A cell without a booster gets the type and layers of a default BoosterMetadata.
        auto chip = services.config.Metadata.CellsMap[cell->position()].Booster.value_or(BoosterMetadata());
        CreateSlot(services.contexts.slot, chip.Type, cell->position(), chip.Layers);
    }
    if (!services.player || services.player->BonusesOnStart.empty()) return;
    // The player's starting bonuses aren't placed here; they go out together in a single command.
    Requests::SetBoostersCommand request;
    for (auto& bonus : services.player->BonusesOnStart) request.Data.push_back({bonus.Type, bonus.Index()});
    AddCommand(services.contexts, request);
}

void CreateIce(Services& services) {
    auto& level = services.config.Metadata;
    for (size_t i = 0; i < level.IceLayer.size(); ++i) {
        int layers = level.IceLayer[i];
        // The ice layer is stored row by row. With 9 columns, entry 17 is column 8 in row 1.
        auto* chip = services.Slot({int(i) % services.Cols(), int(i) / services.Cols()});
        if (layers <= 0 || !chip) continue;
        chip->AddIce(layers);
        // A chip without a layer counts as having 1, so 2 layers of ice make it 3, and a chip with
        // layer 2 becomes 4.
        chip->ReplaceLayer(layers + (chip->hasLayer() ? chip->layer() : 1));
    }
}

} // namespace

void InitializeBoardSystem::Initialize() {
    for (auto step : {CreateGameBoard, InitializePlayer, CreateTrashGenerate, CreateIceGenerate,
                      InitializeBonus, InitializeGoals, CreateAllCells, ChooseHoney, OverrideAvailableForSlot,
                      CreateAllSlots, CreateIce, FillGameBoard, CheckCombination})
        step(_services);
}

} // namespace Tallow::QuillEngine

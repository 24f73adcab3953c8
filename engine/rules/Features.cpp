/*
 * Puts together the groups of systems that make up a turn. Each function fills a new
 * FeatureSystems and returns it; no rule runs here. The systems don't call one another but meet in
 * the state behind the Services they are given, so their place in a list decides what a rule finds
 * already done by those before it. Kinds of cells bring their own systems through the Add
 * functions in CellSystems.
 */
#include "engine/rules/Features.h"

#include "engine/rules/BoardSetUp.h"
#include "engine/rules/Cascades.h"
#include "engine/rules/CellChanges.h"
#include "engine/rules/Destroyed.h"
#include "engine/rules/EndOfLevel.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Goals.h"
#include "engine/rules/Input.h"
#include "engine/rules/Matching.h"
#include "engine/rules/Mouse.h"
#include "engine/rules/Moves.h"
#include "engine/rules/Refill.h"
#include "engine/rules/Specials.h"
#include "engine/rules/View.h"
#include "engine/rules/obstacles/Obstacles.h"

namespace Tallow::QuillEngine {

FeatureSystems InputSystems(Services& services) {
    FeatureSystems systems;
    systems.Add<TouchProcessSystem>(services)
        .Add<ProcessInputSystem>(services)
        .Add<ProcessBonusInputSystem>(services)
        .Add<ProcessAutomaticInputSystem>(services)
        .Add<SwapSystem>(services)
        .Add<SwapWithEmptySystem>(services)
        .Add<DoubleClickSystem>(services);
    return systems;
}

FeatureSystems InitializeBoardSystems(Services& services) {
    FeatureSystems systems;
    systems.Add<InitializeBoardSystem>(services);
    return systems;
}

FeatureSystems MatchingBoardSystems(Services& services) {
    auto& contexts = services.contexts;
    FeatureSystems systems;
    // The two MultiDestroyEntitySystem entries have to stay at the end. FallingPrepareSystem still
    // reads the position of destroyed chips and AdditionalSlotDataProcessSystem their
    // additionalData, and both would be gone once the entities are destroyed.
    systems.Add<MatchingSystem>(services)
        .Add<RemoveSlotsAroundSystem>(services)
        .Add<DestroyedMovingSystem>(services)
        .Add<RemoveCellsSystem>(services)
        .Add<RemoveUnderTransparentCellsSystem>(services)
        .Add<RemoveMatchesSystem>(services)
        .Add<EvadeCellsSystem>(services)
        .Add<RemoveHoneySystem>(services)
        .Add<SpecialSlotsActivateSystem>(services, false)
        .Add<SpecialSlotsActivateSystem>(services, true)
        .Add<ChainRemoveCellSystem>(services)
        .Add<SpawnSpecialSystem>(services)
        .Add<FallingPrepareSystem>(services)
        .Add<SpawnSlotReleaseSystem>(services)
        .Add<CellReleaseSystem>(services)
        .Add<AdditionalSlotDataProcessSystem>(services)
        .Add<SettleRestingSystem>(services)
        .Add<MultiDestroyEntitySystem<SlotEntity>>(services, contexts.slot, SlotMatcher::Destroyed)
        .Add<MultiDestroyEntitySystem<CellEntity>>(services, contexts.cell, CellMatcher::Destroyed);
    return systems;
}

FeatureSystems RecycleBoardSystems(Services& services) {
    FeatureSystems systems;
    // FallSystem comes before TunnelProtectSystem, which counts passes by the isMoveOnLast marks
    // of the step just made, and before StopSlotsSystem, which needs the moves and positions after
    // that step.
    systems.Add<FallSystem>(services)
        .Add<GeneratorCheatSystem>(services)
        .Add<FillSystem>(services)
        .Add<FallNewSlotsSystem>(services)
        .Add<TunnelProtectSystem>(services)
        .Add<StopSlotsSystem>(services)
        .Add<GravitySystem>(services)
        .Add<RemoveAutoMatchesSystem>(services)
        .Add<BasketSystem>(services)
        .Add<FinishMovingSystem>(services)
        .Add<StartMovingSystem>(services)
        .Add<ClearMovingSystem>(services);
    return systems;
}

FeatureSystems ViewSystems(Services& services) {
    FeatureSystems systems;
    systems.Add<InitializeViewSystem>(services);
    return systems;
}

FeatureSystems CellSystems(Services& services) {
    FeatureSystems systems;
    // The braces form one list of function pointers, so a new Add function must have the same
    // signature as the others. Its place here is the place of its systems in the group.
    for (auto add : {AddPortals, AddHoney, AddWheat, AddWorms, AddSnails, AddPigs, AddBoxes, AddMoles,
                     AddConveyors, AddStoves, AddFlowerbeds, AddApples, AddWater, AddLianas})
        add(systems, services);
    return systems;
}

FeatureSystems GoalsSystems(Services& services) {
    FeatureSystems systems;
    systems.Add<OrderGoalsSystem>(services).Add<DropItemsSystem>(services).Add<CheckGoalsSystems>(services);
    return systems;
}

FeatureSystems FinishSystems(Services& services) {
    FeatureSystems systems;
    // The final blast may activate chips when the board settles, so it stands ahead of the two
    // rules that act only on a quiet board.
    systems.Add<FinalBlastSystem>(services).Add<CheckMixingSystem>(services).Add<EndGameSystem>(services);
    return systems;
}

} // namespace Tallow::QuillEngine

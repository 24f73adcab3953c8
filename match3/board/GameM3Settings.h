/*
 * Gathers the board's timings, distances and grid size in one place, so that the code that moves,
 * waits and measures shares the same figures. The board view, for one, sizes its matrices by Width
 * and Height, scales its shift by CellSize and times its hint and fade from here. As inline
 * constants they can be included anywhere without clashing definitions.
 */
#pragma once

/// How long things take on the board, in seconds, and how far they go.
namespace Tallow::GameM3Settings {

// The board's matrices always have this full size, 108 places, even if a level fills fewer. The
// view's FieldDimensions has its own default of 12 by 9, so a change here has to be made there
// too.
inline constexpr int Width = 12, Height = 9; // cells
// World units for one cell: a full row of 12 spans 1344, and a column of 9 spans 1008.
inline constexpr float CellSize = 112;

inline constexpr float AggregateSlotsTime = 0.19f;
inline constexpr float AggregateSlotsEffectTime = 0.24f;
inline constexpr float OneCellMovingTime = 0.066f;
// GameTweenManager describes its fall values as shares of nine cells, where 0.5 means 4.5 cells,
// so the two figures have to agree.
inline constexpr int CellsOfFall = 9; // after that a chip falls at an even speed
inline constexpr float SwitchingSlotsTime = 0.2f;
inline constexpr float SwitchingSlotsEffectTime = 0.3f;
inline constexpr float SwitchSlotsDeltaScale = 0.5f;
inline constexpr float AppearSlotsTime = 0.33f;
inline constexpr float FallSlotsDelay = 0.04f;
inline constexpr float ChangeSlotStartDelay = 0.2f;
inline constexpr float ApplyAdvantageDelay = 0.2f;
inline constexpr float CrossExplosionDelay = 0.04f;
inline constexpr float CrossExplosionEffectTime = 0.5f;
inline constexpr float CrossExplosionTimePerCell = 0.05f;
inline constexpr float CrossExplosionMaxForce = 60;
inline constexpr float CrossExplosionMinForce = 0;
inline constexpr float RainbowCombineExplosionEffectTime = 0.8f;
inline constexpr float RainbowCombineExplosionMinForce = 300;
inline constexpr float RainbowCombineExplosionMaxForce = 5;
inline constexpr float SlotsBounceTime = 0.42f;
inline constexpr float SlotsBounceDY = 7;
inline constexpr float SpawnEndingSpecialSlotsTimeout = 0.15f;
inline constexpr float RainbowCombineRemoveDelay = 0.015f;
inline constexpr float RainbowStartTimeout = 0.24f;
inline constexpr float RainbowStepDestroyTimeout = 0.03f;
inline constexpr float RainbowExplosionTimeout = 0.6f;
inline constexpr float RainbowCombineStartRemoving = 0.1f;
inline constexpr float ThrowRainbowTime = 1;
inline constexpr float ConveyorTime = 0.4f;
inline constexpr float BoxTime = 0.3f;
inline constexpr float AppleGirlTime = 0.5f;
inline constexpr float FenceTime = 0.9f;
inline constexpr float FenceStrength = 15;
inline constexpr float RoosterMoveTimePerCell = 0.2f;
inline constexpr float RoosterInCells = 1;
inline constexpr float RoosterOutCells = 1.5f;
inline constexpr float TractorMoveTimePerCell = 0.3f;
inline constexpr float TractorInCells = 2.1f;
inline constexpr float TractorOutCells = 3;
inline constexpr float BroomStartRemoveDelay = 0.2f;
inline constexpr float BroomRemoveDelay = 0.15f;
// At 112 units a cell this comes to 15.68 units.
inline constexpr float HelpMoveDistance = 0.14f; // cells
inline constexpr float HelpMoveTime = 0.25f;
inline constexpr float HelpDelayTime = 0.5f;
inline constexpr float StartScreenDuration = 2.5f;
inline constexpr int GoalsToAlert = 5;
inline constexpr float FinalBlastDelay = 0.18f;
inline constexpr float MixDelay = 0.0066f;
// The idle time before a hint is asked for. The wait repeats in full if the board is locked when
// it ends.
inline constexpr float HelpDelay = 5;
// Sets both the fade of the board's picture and the wait before that picture is destroyed, so the
// two end together.
inline constexpr float HideFieldTime = 0.9f;
inline constexpr float MouseDelay = 0.26f;
inline constexpr float AddMovesAnimationTime = 0.5f;
inline constexpr float RacoonMoveTime = 0.6f;
inline constexpr float AppleFinishDelay = 1.5f;
inline constexpr float WaterAppearDelay = 0.33f;
inline constexpr float WaterFlowerMinDelay = 5;
inline constexpr float WaterFlowerMaxDelay = 10;

} // namespace Tallow::GameM3Settings

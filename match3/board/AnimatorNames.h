/*
 * Keeps in one place the texts that are passed to animators as plain strings, so that a mistyped
 * constant fails to compile where a mistyped literal would not. Triggers are meant for calls such
 * as SetTrigger, states for calls such as PlayState. Nothing here checks that an animator has the
 * name, and BaseAnimationView::PlayState without a time quietly skips a state that is missing. A
 * changed text therefore needs the same change in the animators.
 */
#pragma once

/// The triggers and states that the animators of chips, cells and effects know.
namespace Tallow {

namespace AnimatorTriggerTypes {
inline constexpr const char* Destroy = "Destroy";
inline constexpr const char* DestroyBonusMatch = "DestroyBonusMatch";
inline constexpr const char* DestroyByBonus = "DestroyByBonus";
inline constexpr const char* DestroyByRainbowCombine = "DestroyByRainbowCombine";
inline constexpr const char* DestroyByPig = "DestroyByPig";
inline constexpr const char* Activation = "Activation";
inline constexpr const char* CombineActivation = "CombineActivation";
inline constexpr const char* CombineDestroy = "CombineDestroy";
inline constexpr const char* RayActivation = "RayActivation";
// Set on a chip that a cell update has just brought to light.
inline constexpr const char* Unfreeze = "Unfreeze";
inline constexpr const char* Help = "Help";
inline constexpr const char* Land = "Land";
inline constexpr const char* Sway = "Sway";
inline constexpr const char* Disturb = "Disturb";
inline constexpr const char* Show = "Show";
inline constexpr const char* Hide = "Hide";
inline constexpr const char* Idle = "Idle";
inline constexpr const char* MixIn = "MixIn";
inline constexpr const char* MixOut = "MixOut";
} // namespace AnimatorTriggerTypes

namespace AnimatorStatesType {
// Here and in the next line the text differs from the constant's name; the text is what counts for
// the animator.
inline constexpr const char* Default = "SlotDefaultState";
inline constexpr const char* BonusAppear = "SuperCandyBonusAppear";
inline constexpr const char* Enter = "Enter";
inline constexpr const char* PortalIn = "PortalIn";
inline constexpr const char* PortalOut = "PortalOut";
inline constexpr const char* PortalMove = "PortalMove";
} // namespace AnimatorStatesType

namespace SlotTriggerTypes {
inline constexpr const char* BoxDestroy = "BoxDestroy"; // also the clip that boxes and apples wait for
}

namespace AnimatorCellTriggerTypes {
inline constexpr const char* RopeX1Destroy = "RopeX1Destroy";
inline constexpr const char* RopeX2Destroy = "RopeX2Destroy";
// A different text from Disturb above, so the two aren't interchangeable.
inline constexpr const char* Dirturbe = "Dirturbe";
} // namespace AnimatorCellTriggerTypes

} // namespace Tallow

/*
 * Makes the chips of the board. `CreateSlot` sets up the top entity, gives it the traits of its
 * type through `Decorate` and links an entity for each further layer beneath it; those have
 * neither type nor position. The `CreatableSlot` constructor reads the top entity alone and sums
 * the chip up in a flat record.
 */
#include "engine/factories/SlotFactory.h"

namespace Tallow::QuillEngine {

namespace {

using Slot = SlotMatcher;

struct SlotTraits {
    Matcher<SlotEntity> flags;
    bool destructable = true;
    bool damagedAround = false;
};

constexpr SlotTraits TraitsOf(SlotType type) {
    constexpr auto Moved = Slot::AllOf(Slot::Interactive, Slot::Movable);
    constexpr auto Obstacle = Slot::AllOf(Moved, Slot::Obstacle);
    switch (type) {
    case SlotType::Ordinary:
    case SlotType::Worm:
        return {Slot::AllOf(Moved, Slot::Matchable, Slot::Colored, Slot::DestroyByRainbow,
                            Slot::AvailableForWater)};
    case SlotType::Petard:
    case SlotType::Bomb:
    case SlotType::Dynamite:
    case SlotType::Barrel:
    case SlotType::Rainbow: return {Slot::AllOf(Moved, Slot::Special, Slot::AvailableForWater)};
    case SlotType::Egg: return {Slot::AllOf(Moved, Slot::AvailableForWater), false};
    case SlotType::Nut: return {Slot::AllOf(Obstacle, Slot::DestroyByRainbow), true, true};
    case SlotType::Apple: return {Slot::AllOf(Obstacle, Slot::AvailableForWater), true, true};
    case SlotType::Box:
    case SlotType::Chick:
    case SlotType::Bubble: return {Obstacle, true, true};
    default: return {{}, false};
    }
}

// An ordinary chip leaves here flagged as coloured but without a `SlotColor`, which has to be
// added before a `CreatableSlot` reads it. A worm gets its fixed colour at once.
void Decorate(SlotEntity& chip) {
    auto traits = TraitsOf(chip.slotType());
    chip.SetFlags(traits.flags);
    if (traits.destructable) chip.AddDestructable(RemoveTriggerType::All);
    if (traits.damagedAround) chip.AddDestroyFromAroundMatches(FenceDirection::All);
    if (chip.slotType() == SlotType::Egg) chip.AddDropDown(DropItem::Egg);
    if (chip.slotType() == SlotType::Worm) {
        chip.AddSlotColor(SlotColor::Red);
        chip.AddGoalLayer(2);
    }
}

bool IsDamagedAroundInLayers(SlotType type) {
    return type == SlotType::Box || type == SlotType::Chick || type == SlotType::Apple;
}

} // namespace

SlotEntity& CreateSlot(SlotContext& context, SlotType type, Index2D index, int value) {
    auto& chip = context.CreateEntity();
    chip.SetGameBoardElement(true);
    chip.AddSlotType(type);
    chip.AddPosition(index);
    Decorate(chip);
    // Without a value there is no `Layer` component; `CreatableSlot` then reports one layer.
    if (value == 0) return chip;
    // A bubble's value is a number of moves, so it must not reach the loop below, which would make
    // layers of it.
    if (type == SlotType::Bubble) {
        chip.AddAdditionalData(value);
        return chip;
    }
    chip.AddLayer(value);
    // The chip itself is the first layer, so a value of 3 makes two children.
    for (int n = 2; n <= value; ++n) {
        auto& layer = context.CreateEntity();
        if (IsDamagedAroundInLayers(type)) layer.AddDestroyFromAroundMatches(FenceDirection::All);
        AddChild(chip, layer);
    }
    return chip;
}

void AddChild(SlotEntity& parent, SlotEntity& child) {
    if (parent.hasChildSlot()) child.AddChildSlot(parent.childSlot());
    parent.ReplaceChildSlot(&child);
}

// Type and position are read without a check, so this needs a chip's top entity. Red only fills
// the field of a chip that isn't coloured.
CreatableSlot::CreatableSlot(const SlotEntity& chip)
    : CreationIndex(chip.creationIndex()), IsColored(chip.isColored()),
      IceLayers(chip.hasIce() ? chip.ice() : 0), LayersCount(chip.hasLayer() ? chip.layer() : 1),
      AdditionalData(chip.hasAdditionalData() ? chip.additionalData() : 0), SlotType(chip.slotType()),
      SlotColor(chip.isColored() ? chip.slotColor() : QuillEngine::SlotColor::Red),
      Position(chip.position()) {}

} // namespace Tallow::QuillEngine

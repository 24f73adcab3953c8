/*
 * Builds single cells and slots and checks the entities that the factories make of them.
 * CreateCells wraps a description in a small level text, reads it and creates the one cell at {0,
 * 0}. The cell tests then follow the childCell chain down from there, either on the live entities
 * or on a CreatableCell snapshot. The entities belong to the contexts, so these have to outlive
 * the references taken from them.
 */
#include "engine/entities/Contexts.h"
#include "engine/factories/CellFactory.h"
#include "engine/factories/SlotFactory.h"
#include "engine/level/LevelText.h"
#include "platform/core/Json.h"

#include <gtest/gtest.h>

namespace Tallow::QuillEngine {
namespace {

/// The layers of a cell from the top down, as the presentation is told of them.
std::string Layers(const CreatableCell& cell) {
    // The walk begins at childCell, so the base cell is left out and a cell without layers gives
    // an empty string. Wax 2 becomes "Wax2 Wax1", while a layer without a number prints its type
    // alone.
    std::string text;
    for (auto* layer = cell.childCell.get(); layer; layer = layer->childCell.get())
        text += (text.empty() ? "" : " ") + EnumName(layer->cellType) +
                (layer->layer ? std::to_string(*layer->layer) : "");
    return text;
}

CellEntity& CreateCells(Contexts& contexts, std::string description) {
    // The board is one row of two cells: x at {0, 0} gets the description, s at {1, 0} holds Snail
    // 2 in every test. Both are read, but only {0, 0} is handed to the factory.
    auto level = ReadLevelText("BuildingType None\nColours Red\nCollectColor Red 1\n"
                               "cells\nx s\nwhere\ns Snail 2\nx " +
                               description);
    return CreateCells(contexts.cell, level.Metadata.CellsMap[{0, 0}], {0, 0});
}

TEST(CellFactory, StacksLayersInTheirOwnOrder) {
    Contexts contexts;
    EXPECT_EQ(Layers(CreatableCell(CreateCells(contexts, "Grass 1 / Ground 2"))), "Grass1 Ground2 Ground1");
    EXPECT_EQ(Layers(CreatableCell(CreateCells(contexts, "Liana Open / Wax 3 / Honey Normal"))),
              "Liana Wax3 Wax2 Wax1 Honey");
    EXPECT_EQ(Layers(CreatableCell(CreateCells(contexts, "Entry Slots / Basket / Fence Top"))), "");
    // Three cells now share this place, and the position index still gives the entity that was
    // made first.
    EXPECT_EQ(contexts.cell.GetEntitiesWithPosition({0, 0}).First()->creationIndex(), 0);
}

TEST(CellFactory, ASnapshotKeepsTheCellAsItWas) {
    Contexts contexts;
    auto& cell = CreateCells(contexts, "Liana Close");
    CreatableCell snapshot(cell);
    // The change comes after the snapshot is taken, so a snapshot that looked through to the
    // entity would show Open.
    cell.childCell()->ReplaceAdditionalData(int(LianaTypes::Open));
    EXPECT_EQ(snapshot.childCell->additionalData, int(LianaTypes::Close));
}

TEST(CellFactory, TheLayerDecidesWhatDestroysIt) {
    struct {
        const char* description;
        RemoveTriggerType by; // nothing when empty
        bool around, holdsChip, locked;
    } cases[] = {
        {"Straw 1", RemoveTriggerType::All, false, true, true},
        {"Straw 2", RemoveTriggerType::All, true, true, true},
        {"Stone 1", RemoveTriggerType::All, true, true, true},
        {"Stone 2", RemoveTriggerType::All, false, true, true},
        {"Wax 2", RemoveTriggerType::All, false, true, false},
        {"Wax 3", RemoveTriggerType(30), false, true, false},
        {"Liana Open", RemoveTriggerType(62), false, true, false},
        {"Liana Close", {}, false, true, true},
        {"Snail 1", {}, false, false, true},
        {"Mouse Normal", {}, false, false, true},
    };
    for (auto& [description, by, around, holdsChip, locked] : cases) {
        Contexts contexts;
        // The child is the topmost layer, so Straw 2 is judged by its second layer and not by the
        // first one beneath it.
        const CellEntity& top = *CreateCells(contexts, description).childCell();
        // A layer without the component counts as the empty trigger, and the component is read
        // only where it exists.
        EXPECT_EQ(top.hasDestructable() ? top.destructable() : RemoveTriggerType{}, by) << description;
        EXPECT_EQ(top.hasDestroyFromAroundMatches(), around) << description;
        EXPECT_EQ(top.isAvailableForSlot(), holdsChip) << description;
        EXPECT_EQ(top.hasLockedForActions(), locked) << description;
    }
}

TEST(SlotFactory, AValueIsLayersOrABubblesMoves) {
    SlotContext chips;
    chips.AddPositionIndex();
    // The value 3 makes three slots, one inside the other, with layer 3 outermost and nothing
    // below the last.
    auto& nut = CreateSlot(chips, SlotType::Nut, {1, 1}, 3);
    EXPECT_EQ(nut.layer(), 3);
    EXPECT_EQ(chips.Count(), 3);
    EXPECT_FALSE(nut.childSlot()->childSlot()->hasChildSlot());

    auto& bubble = CreateSlot(chips, SlotType::Bubble, {2, 1}, 3);
    EXPECT_FALSE(bubble.hasLayer());
    // For a bubble the same 3 is no number of layers: it stays a single slot and carries the
    // number as AdditionalData.
    CreatableSlot snapshot(bubble);
    EXPECT_EQ(snapshot.AdditionalData, 3);
    EXPECT_EQ(snapshot.LayersCount, 1);
}

} // namespace
} // namespace Tallow::QuillEngine

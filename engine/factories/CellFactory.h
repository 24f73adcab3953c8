#pragma once
#include "engine/entities/CellComponents.h"
#include "engine/level/LevelMetadata.h"

/// Makes the cells of the board. What a cell type does comes from the traits given to it here: the rules read
/// these components and seldom the type.
namespace Tallow::QuillEngine {

/// The types that lie on a cell as layers of their own, the lowest first, and whether there can be several of
/// one. All other types are traits of the cell itself.
struct CellRegistration {
    CellType Type;
    bool IsLayered;
};
inline constexpr CellRegistration CellRegistrations[] = {
    {CellType::AppleRoad, false},    {CellType::Wheat, false},     {CellType::Honey, false},
    {CellType::Wax, true},           {CellType::Ground, true},     {CellType::Mole, true},
    {CellType::Snail, true},         {CellType::Dirt, false},      {CellType::Mouse, false},
    {CellType::Pig, false},          {CellType::Stone, true},      {CellType::Rope, true},
    {CellType::Grass, true},         {CellType::Straw, true},      {CellType::Milk, false},
    {CellType::Conveyor, false},     {CellType::Water, true},      {CellType::WaterGenerator, false},
    {CellType::BoxGenerator, false}, {CellType::Box, false},       {CellType::Stove, false},
    {CellType::Flowerbed, false},    {CellType::AppleGirl, false}, {CellType::AppleTree, false},
    {CellType::Liana, false},
};

/// A cell or layer without any traits, in no stack yet.
CellEntity& CreateCell(CellContext& context, CellType type, Index2D index);
/// The cell of a board place with all its layers, or a hole.
CellEntity& CreateCells(CellContext& context, const CellMetadata& description, Index2D index);
/// Puts a layer on top of a cell's stack, or directly beneath a layer.
void AddChild(CellEntity& parent, CellEntity& child);

/// The traits of a layer type of which a cell has one.
void Decorate(CellEntity& cell, CellType type);
/// The traits of the nth layer from the bottom, for types that come in layers.
void DecorateWithLayer(CellEntity& cell, CellType type, int layer);
/// The traits that a type takes from its additional value: a direction, a state, a part.
void DecorateWithAdditionalData(CellEntity& cell, CellType type, int value);

} // namespace Tallow::QuillEngine

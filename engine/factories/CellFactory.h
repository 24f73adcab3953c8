#pragma once
#include "engine/entities/CellComponents.h"
#include "engine/level/LevelMetadata.h"

/// Makes the cells of the board. What a cell type does comes from the traits given to it here: the rules read
/// these components and seldom the type.
namespace Tallow::QuillEngine {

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

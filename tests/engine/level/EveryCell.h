#pragma once

namespace Tallow::QuillEngine {

/// A level with every type of cell, and plain cells between them.
inline constexpr const char* EveryCell = R"(MoveLimit 5
BuildingType Hammer
Colours Red Blue Green Yellow
CollectColor Red 50
cells
  v v v v v v v v v v v v
  B . R . G . S . g . m .
  . c . d . P . F . T . M
  W . b . x . i . o . u .
  . a . r . t . w . n . s
  l . L . k . h . f . z z
  . . . . . . . . . . z z
  . . . . . . . . . . . .
  . . . . . . . . . . . _
where
  v Entry Slots
  B Basket
  R Rope 1
  G Grass 2
  S Straw 2
  g Ground 2
  m Mole 2
  c Conveyor Right
  d Dirt
  P Pig
  F Fence Top, Left
  T Stone 2
  M Milk
  W Wheat
  b BoxGenerator Right
  x Box
  i PortalIn 8:3
  o PortalOut
  u Mouse Bottom
  a AppleGirl
  r AppleRoad
  t AppleTree
  w WaterGenerator
  n Water 1
  s Snail 2
  l Liana Open
  L Liana Close
  k Wax 3
  h Honey Required
  f Flowerbed 0
  z Stove
)";

} // namespace Tallow::QuillEngine

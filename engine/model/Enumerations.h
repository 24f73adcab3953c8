#pragma once
#include <boost/describe/enum.hpp>
#include <type_traits>

/// The board's enumerations. Level files, session logs and field commands carry the numbers: they are fixed.
namespace Tallow::QuillEngine {

/// The kind of a chip.
enum class SlotType {
    Ordinary = 0,
    Nut = 1,
    Petard = 2,
    Bomb = 3,
    Dynamite = 4,
    Barrel = 5,
    Rainbow = 6,
    Egg = 7,
    Box = 8,
    Chick = 9,
    Worm = 10,
    Apple = 11,
    Bubble = 12,
    Ice = 13,
};
BOOST_DESCRIBE_ENUM(SlotType, Ordinary, Nut, Petard, Bomb, Dynamite, Barrel, Rainbow, Egg, Box, Chick, Worm,
                    Apple, Bubble, Ice)

enum class SlotColor { Red = 0, Blue = 1, Green = 2, Purple = 3, Yellow = 4, Bilberry = 5, White = 50 };
BOOST_DESCRIBE_ENUM(SlotColor, Red, Blue, Green, Purple, Yellow, Bilberry, White)

/// The type of a board cell or of one layer on it; also its bit in a level's tile map.
enum class CellType {
    Empty = 0,
    Normal = 1,
    Entry = 2,
    Basket = 3,
    Rope = 4,
    Grass = 5,
    Straw = 6,
    Ground = 7,
    Mole = 8,
    Conveyor = 9,
    Dirt = 10,
    Pig = 11,
    Fence = 12,
    Stone = 13,
    Milk = 14,
    Wheat = 15,
    BoxGenerator = 16,
    Box = 17,
    PortalIn = 18,
    PortalOut = 19,
    Mouse = 20,
    AppleGirl = 21,
    AppleRoad = 22,
    AppleTree = 23,
    WaterGenerator = 24,
    Water = 25,
    Snail = 26,
    Stove = 27,
    Liana = 28,
    Wax = 29,
    Honey = 30,
    Flowerbed = 31,
};
BOOST_DESCRIBE_ENUM(CellType, Empty, Normal, Entry, Basket, Rope, Grass, Straw, Ground, Mole, Conveyor, Dirt,
                    Pig, Fence, Stone, Milk, Wheat, BoxGenerator, Box, PortalIn, PortalOut, Mouse, AppleGirl,
                    AppleRoad, AppleTree, WaterGenerator, Water, Snail, Stove, Liana, Wax, Honey, Flowerbed)

/// What the player may use inside a level.
enum class BonusType {
    Basket = 0,
    Rooster = 1,
    Broom = 2,
    Tractor = 3,
    Racoon = 4,
    OvenGlove = 5,
    Beehive = 6,
    Hammer = 100,
    Sledgehammer = 101,
};
BOOST_DESCRIBE_ENUM(BonusType, Basket, Rooster, Broom, Tractor, Racoon, OvenGlove, Beehive, Hammer,
                    Sledgehammer)

/// How an aimed bonus ended.
enum class BonusResult { Applied = 0, Cancel = 1 };
BOOST_DESCRIBE_ENUM(BonusResult, Applied, Cancel)

/// What a building adds at the start of a level.
enum class AdvantageType {
    Pumpkin = 0,
    Peacock = 1,
    Deer = 2,
    Hawk = 3,
    Sakura = 4,
    KitchenAdvantage = 5,
    ApiaryAdvantage = 6,
};
BOOST_DESCRIBE_ENUM(AdvantageType, Pumpkin, Peacock, Deer, Hawk, Sakura, KitchenAdvantage, ApiaryAdvantage)

/// The kinds of goals of a level; bits.
enum class GameMode {
    CollectColor = 1,
    CollectCell = 2,
    CollectItem = 4,
    CollectSlot = 8,
    FillField = 16,
    PickApples = 32,
    CollectHoney = 64,
    CollectRoses = 128,
};
BOOST_DESCRIBE_ENUM(GameMode, CollectColor, CollectCell, CollectItem, CollectSlot, FillField, PickApples,
                    CollectHoney, CollectRoses)

enum class GameResult { Win = 0, Lose = 1 };
BOOST_DESCRIBE_ENUM(GameResult, Win, Lose)

/// The blast that a special chip shows.
enum class Effects { PetardBlow = 0, BombBlow = 1, DynamiteBlow = 2, BarrelBlow = 3 };
BOOST_DESCRIBE_ENUM(Effects, PetardBlow, BombBlow, DynamiteBlow, BarrelBlow)

/// Chips that fall to a basket and are collected there.
enum class DropItem { Egg = 0 };
BOOST_DESCRIBE_ENUM(DropItem, Egg)

/// A step on the board.
enum class Direction {
    Left = 0,
    Right = 1,
    Top = 2,
    Bottom = 3,
    TopLeft = 4,
    TopRight = 5,
    BottomLeft = 6,
    BottomRight = 7,
};
BOOST_DESCRIBE_ENUM(Direction, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight)

/// A swipe.
enum class TouchDirection { Top = 0, Right = 1, Bottom = 2, Left = 3 };
BOOST_DESCRIBE_ENUM(TouchDirection, Top, Right, Bottom, Left)

/// The gestures that the engine asks its touch source for.
enum class TouchFieldType { Click = 0, Swipe = 1, DoubleClick = 2 };
BOOST_DESCRIBE_ENUM(TouchFieldType, Click, Swipe, DoubleClick)

enum class ConveyorDirection { Right = 0, Bottom = 1, Left = 2, Top = 3 };
BOOST_DESCRIBE_ENUM(ConveyorDirection, Right, Bottom, Left, Top)

/// What a cell can be locked for; bits.
enum class ActionType {
    Swap = 1,
    Mix = 2,
    Moving = 4,
    Basket = 8,
    Match = 16,
    Rainbow = 32,
    Cross = 64,
    Remove = Match | Rainbow | Cross,
    All = 127,
};
BOOST_DESCRIBE_ENUM(ActionType, Swap, Mix, Moving, Basket, Match, Rainbow, Cross, Remove, All)

/// Where a new layer goes among those already drawn.
enum class CompositeCellPositionState { Front = 0, Behind = 1, UnderTop = 2 };
BOOST_DESCRIBE_ENUM(CompositeCellPositionState, Front, Behind, UnderTop)

/// What an entry cell may produce; bits.
enum class EntryType { None = 0, Slots = 1, Trash = 2, Egg = 4, Apple = 8, Ice = 16 };
BOOST_DESCRIBE_ENUM(EntryType, None, Slots, Trash, Egg, Apple, Ice)

/// Whether a layer was hit on its own place or by a match next to it; bits.
enum class RemoveSource { Directly = 1, Around = 2 };
BOOST_DESCRIBE_ENUM(RemoveSource, Directly, Around)

/// The kinds of removal that a layer or chip answers to; bits.
enum class RemoveTriggerType {
    Match = 1,
    Cross = 2,
    Rainbow = 4,
    RainbowCombine = 8,
    Bonus = 16,
    Advantage = 32,
    All = 63,
};
BOOST_DESCRIBE_ENUM(RemoveTriggerType, Match, Cross, Rainbow, RainbowCombine, Bonus, Advantage, All)

/// The parts of a honeycomb.
enum class HoneyTypes { Normal = 0, TopLeft = 1, Required = 2, BottomRight = 3 };
BOOST_DESCRIBE_ENUM(HoneyTypes, Normal, TopLeft, Required, BottomRight)

enum class LianaTypes { Open = 0, Close = 1 };
BOOST_DESCRIBE_ENUM(LianaTypes, Open, Close)

/// The parts of a mouse that a cell holds; bits. Only the bottom part counts for goals.
enum class MouseTypes { Top = 1, Normal = 2, Bottom = 4 };
BOOST_DESCRIBE_ENUM(MouseTypes, Top, Normal, Bottom)

/// The sides of a cell: those fenced, or those from which a match next to it damages it; bits.
enum class FenceDirection { Top = 1, Right = 2, Bottom = 4, Left = 8, All = 15 };
BOOST_DESCRIBE_ENUM(FenceDirection, Top, Right, Bottom, Left, All)

/// What destroyed the items of a `DestroyItemsCommand`.
enum class RemoveSources {
    Petard = 0,
    Bomb = 1,
    Dynamite = 2,
    Barrel = 3,
    Rainbow = 4,
    RainbowCombine = 5,
    DropItem = 6,
    Pig = 7,
    Mouse = 8,
    Racoon = 9,
    Snail = 10,
};
BOOST_DESCRIBE_ENUM(RemoveSources, Petard, Bomb, Dynamite, Barrel, Rainbow, RainbowCombine, DropItem, Pig,
                    Mouse, Racoon, Snail)

/// The size of a match.
enum class SlotCombinations { None = 0, Match3 = 1, Match4 = 2, Match5 = 3, Match6 = 4, Match7 = 5 };
BOOST_DESCRIBE_ENUM(SlotCombinations, None, Match3, Match4, Match5, Match6, Match7)

/// How a match lies; a cross is both.
enum class MatchDisposition { Vertical = 1, Horizontal = 2, Cross = Vertical | Horizontal };
BOOST_DESCRIBE_ENUM(MatchDisposition, Vertical, Horizontal, Cross)

/// The enumerations above whose values are sets of bits.
template <class T>
inline constexpr bool IsFlags = false;
template <>
inline constexpr bool IsFlags<GameMode> = true;
template <>
inline constexpr bool IsFlags<ActionType> = true;
template <>
inline constexpr bool IsFlags<EntryType> = true;
template <>
inline constexpr bool IsFlags<RemoveSource> = true;
template <>
inline constexpr bool IsFlags<RemoveTriggerType> = true;
template <>
inline constexpr bool IsFlags<MouseTypes> = true;
template <>
inline constexpr bool IsFlags<FenceDirection> = true;

template <class T>
concept Flags = IsFlags<T>;

template <Flags T>
constexpr T operator|(T a, T b) {
    return T(int(a) | int(b));
}
template <Flags T>
constexpr T operator&(T a, T b) {
    return T(int(a) & int(b));
}
template <Flags T>
constexpr T operator~(T a) {
    return T(~int(a));
}
/// Whether the set holds every one of the bits.
template <Flags T>
constexpr bool HasAll(T set, T bits) {
    return (set & bits) == bits;
}

} // namespace Tallow::QuillEngine

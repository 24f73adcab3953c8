#include "engine/QuillEngine.h"
#include "engine/level/LevelProvider.h"
#include "engine/level/LevelText.h"

#include <gtest/gtest.h>

namespace Tallow::QuillEngine {
namespace {

/// Every type of cell, two places of room for each, with plain cells between them.
constexpr const char* EveryCell = R"(MoveLimit 5
BuildingType Hammer
Colours Red Blue Green Yellow
CollectColor Red 5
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

TEST(Engine, PlaysALevelOfEveryCellType) {
    QuillConfig config = ReadLevelText(EveryCell);
    config.Data = WriteLevel(config.Metadata);
    config.Metadata = {};
    config.Level = 12;
    auto data = config.Data;

    // Two at a time: each has a board of its own.
    Engine engine(config), other(config);
    EXPECT_EQ(engine.Config().Data, data);
    engine.SendCommand(Requests::SetMovesCommand{3}); // too early
    EXPECT_EQ(engine.State().contexts.command.Count(), 0);
    engine.Start();
    other.Start();
    EXPECT_THROW(engine.Start(), Exception);
    for (int i = 0; i < 200; ++i) engine.Update();
    EXPECT_EQ(other.State().contexts.updates, 0);

    engine.SendCommand(Requests::SetGeneratorCheatCommand{true});
    EXPECT_TRUE(engine.State().contexts.game.isGeneratorCheat());
    engine.Dispose();
    EXPECT_EQ(engine.State().contexts.cell.Count(), 0);
    EXPECT_EQ(engine.SessionLogger().Level, 12);
}

TEST(EventSource, AListenersErrorDoesntStopTheTurn) {
    EventsAggregator events;
    std::vector<int> heard;
    int reported = 0;
    auto sink = SetErrorSink([&](auto&, auto) { ++reported; });
    events.OnMove.Add([&](int) { throw Exception("outside"); });
    events.OnMove.Add([&](int moves) { heard.push_back(moves); });
    events.OnMove.Raise(7);
    SetErrorSink(sink);
    EXPECT_EQ(heard, std::vector<int>{7});
    EXPECT_EQ(reported, 1);
}

} // namespace
} // namespace Tallow::QuillEngine

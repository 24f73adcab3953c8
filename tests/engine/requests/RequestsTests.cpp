#include "engine/QuillEngine.h"
#include "engine/level/LevelText.h"
#include "platform/core/Json.h"

#include <gmock/gmock.h>

namespace Tallow::QuillEngine {
namespace {

using namespace Requests;
using testing::ElementsAre;

/// A small board without a ready line. Swapping the right green chip of the first row down makes three.
constexpr const char* Field = R"(MoveLimit 10
BuildingType None
Colours Red Blue Green Yellow
CollectColor Red 100
cells
  v v v v v
  . . . . .
  . . . . .
where
  v Entry Slots
chips
  B R Y G Y
  Y G G R B
  B Y B Y R
)";

class RequestsTest : public testing::Test {
protected:
    RequestsTest() { Begin(); }

    void Begin(std::shared_ptr<Player> player = nullptr) {
        engine = std::make_unique<Engine>(ReadLevelText(Field), nullptr, player);
        engine->Events().OnMove.Add([this](int left) { moves.push_back(left); });
        engine->Start();
        engine->Update();
        while (!engine->Commands().IsFree()) engine->Commands().Dequeue();
        moves.clear();
    }
    void Send(const RequestCommand& request) {
        engine->SendCommand(request);
        engine->Update();
    }
    const Services& Board() { return engine->State(); }
    SlotType TypeAt(int x, int y) { return Board().Slot({x, y})->slotType(); }
    template <class T>
    Shared<T> Next() {
        return engine->Commands().IsFree() ? nullptr : Shared<T>(engine->Commands().Dequeue()->As<T>());
    }

    std::unique_ptr<Engine> engine;
    std::vector<int> moves; // as the game was told
};

TEST_F(RequestsTest, MovesOfOneUpdateAreAddedUp) {
    engine->SendCommand(AddMovesCommand{2});
    Send(AddMovesCommand{3});
    EXPECT_THAT(moves, ElementsAre(15));
    Send(AddMovesCommand{0});
    Send(SetMovesCommand{4});
    EXPECT_THAT(moves, ElementsAre(15, 4));
    EXPECT_EQ(Board().contexts.command.Count(), 0);
}

TEST_F(RequestsTest, ALostLevelGoesOnWithMoreMoves) {
    auto player = std::make_shared<Player>();
    player->Moves = {MovesData({3, 0}, {3, 1})};
    Begin(player);
    Send(SetMovesCommand{1});
    Send(NextMoveCommand{});
    for (int i = 0; i < 100; ++i) engine->Update();
    ASSERT_TRUE(Board().contexts.game.hasGameResult());
    Send(SetMovesCommand{3});
    EXPECT_TRUE(Board().contexts.game.hasGameResult());
    Send(AddMovesCommand{2});
    EXPECT_FALSE(Board().contexts.game.hasGameResult());
    EXPECT_EQ(moves.back(), 5);
}

TEST_F(RequestsTest, BoostersStandWhereTheyAreGivenOrFindAPlace) {
    engine->SendCommand(Requests::SetBoostersCommand{{{SlotType::Bomb, Index2D{2, 1}}}, {}});
    std::vector<Index2D> all;
    for (int x = 0; x < 5; ++x)
        for (int y = 0; y < 3; ++y)
            if (x != 4 || y != 2) all.push_back({x, y});
    Send(Requests::SetBoostersCommand{{{SlotType::Rainbow, {}}}, all});
    EXPECT_EQ(TypeAt(2, 1), SlotType::Bomb);
    EXPECT_EQ(TypeAt(4, 2), SlotType::Rainbow);
    auto command = Next<QuillEngine::SetBoostersCommand>();
    ASSERT_TRUE(command);
    EXPECT_EQ(command->Slots.size(), 2u);
    EXPECT_EQ(engine->SessionLogger().BonusesOnStart,
              (std::vector<CheatData>{{SlotType::Bomb, 2, 1}, {SlotType::Rainbow, 4, 2}}));
}

TEST_F(RequestsTest, OnlyAForcedChangeGoesAheadOfTheQueue) {
    Send(Requests::ChangeSlotCommand{SlotType::Nut, Index2D{0, 0}, true});
    EXPECT_TRUE(engine->Commands().IsFree());
    EXPECT_TRUE(engine->Commands().GetForced()->Is<QuillEngine::ChangeSlotCommand>());
    Send(Requests::ChangeSlotCommand{SlotType::Ordinary, Index2D{0, 0}, false});
    Send(Requests::ChangeSlotCommand{SlotType::Nut, Index2D{7, 7}, false}); // no chip there
    auto command = Next<QuillEngine::ChangeSlotCommand>();
    ASSERT_TRUE(command);
    EXPECT_EQ(command->Slot.SlotType, SlotType::Ordinary);
    EXPECT_TRUE(engine->Commands().IsFree());
    EXPECT_EQ(engine->SessionLogger().Cheats.at(10).size(), 2u);
}

TEST_F(RequestsTest, AHintShowsAMoveAndLeavesTheBoard) {
    auto colors = [&] {
        std::vector<SlotColor> list;
        for (auto* chip : Board().chips) list.push_back(Board().Slot(chip->position())->slotColor());
        return list;
    };
    auto before = colors();
    Send(Requests::HelpCommand{});
    EXPECT_EQ(colors(), before);
    auto forced = engine->Commands().GetForced();
    ASSERT_TRUE(forced && forced->Is<QuillEngine::HelpCommand>());
    auto* hint = forced->As<QuillEngine::HelpCommand>();
    EXPECT_EQ(Distance(hint->From, hint->To), 1);
    EXPECT_GE(hint->Indexes.size(), 3u);
}

TEST_F(RequestsTest, TheFinalBlastSpreadsSpecials) {
    struct {
        int count;
        std::vector<int> places; // of the fifteen chips, column by column
        std::string types;
    } cases[] = {
        {0, {}, ""},
        {3, {5, 11, 2}, "BPB"}, // every fifth of those that are left
        {4, {4, 9, 14, 5}, "PBPB"},
        {15, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14}, "PBPBPBPBPBPBPBP"},
        {20, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14}, "PBPBPBPBPBPBPBP"},
    };
    for (auto& [count, places, types] : cases) {
        Begin();
        Send(ActivateFinalBlastCommand{count, SlotType::Petard, SlotType::Bomb});
        std::vector<int> changed;
        std::string made;
        if (auto command = Next<AddFinalBlastSlotsCommand>())
            for (auto& slot : command->Slots) {
                changed.push_back(slot.Position.x * 3 + slot.Position.y);
                made += EnumName(slot.SlotType)[0];
            }
        EXPECT_EQ(changed, places) << count;
        EXPECT_EQ(made, types) << count;
    }
}

TEST_F(RequestsTest, AGivenColourComesBeforeTheLevels) {
    int asked = 0;
    engine = std::make_unique<Engine>(ReadLevelText(Field), nullptr, [&](int) {
        return ++asked <= 2 ? std::optional(SlotColor::White) : std::nullopt;
    });
    engine->Start();
    engine->SendCommand(Requests::SetBoostersCommand{{{SlotType::Petard, Index2D{2, 1}}}, {}});
    Send(ActivateCrossBoostersCommand{});
    for (int i = 0; i < 60; ++i) engine->Update();
    EXPECT_GT(asked, 2);
    EXPECT_EQ(std::ranges::count_if(Board().chips,
                                    [](auto* chip) { return chip->slotColor() == SlotColor::White; }),
              2);
}

TEST_F(RequestsTest, ARecordedGameIsPlayedStepByStep) {
    auto player = std::make_shared<Player>();
    player->Moves = {MovesData({3, 0}, {3, 1})};
    player->Cheats = {{10, {{SlotType::Nut, 0, 2}}}, {9, {{SlotType::Nut, 1, 2}}}};
    Begin(player);
    Send(NextMoveCommand{});
    EXPECT_EQ(TypeAt(0, 2), SlotType::Nut);
    EXPECT_TRUE(Next<QuillEngine::ChangeSlotCommand>());
    engine->Update();
    EXPECT_THAT(moves, ElementsAre(9));
    EXPECT_TRUE(player->Moves->empty());
    EXPECT_EQ(player->Cheats.size(), 1u);
}

} // namespace
} // namespace Tallow::QuillEngine

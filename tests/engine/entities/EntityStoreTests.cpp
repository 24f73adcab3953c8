#include "engine/entities/Contexts.h"
#include "engine/entities/Systems.h"
#include "platform/core/Random.h"

#include <gmock/gmock.h>

namespace Tallow::QuillEngine {
namespace {

using Order = std::vector<int>;

Order Numbers(const auto& entities) {
    Order numbers;
    for (auto* entity : entities) numbers.push_back(entity->creationIndex());
    return numbers;
}

TEST(EntityStore, FindsWhatStandsAtAPlaceInTheOrderItCame) {
    Contexts contexts;
    auto &first = contexts.slot.CreateEntity(), &second = contexts.slot.CreateEntity();
    second.AddPosition({3, 4});
    first.AddPosition({3, 4});
    EXPECT_EQ(Numbers(contexts.slot.GetEntitiesWithPosition({3, 4})), (Order{1, 0}));

    second.ReplacePosition({3, -1});
    EXPECT_EQ(Numbers(contexts.slot.GetEntitiesWithPosition({3, 4})), Order{0});
    EXPECT_EQ(contexts.slot.GetEntitiesWithPosition({3, -1}).First(), &second);
    EXPECT_TRUE(contexts.slot.GetEntitiesWithPosition(Index2D::None).IsEmpty());
    EXPECT_THROW(second.ReplacePosition(Index2D::None), Exception);
    EXPECT_EQ(contexts.slot.GetEntitiesWithPosition({3, -1}).First(), &second);

    first.Destroy();
    EXPECT_TRUE(contexts.slot.GetEntitiesWithPosition({3, 4}).IsEmpty());
    EXPECT_THROW(contexts.InitializeEntityIndices(), Exception);
}

TEST(EntityStore, AUniqueComponentHasOneHolder) {
    Contexts contexts;
    auto& game = contexts.game;
    auto& board = game.SetGameBoard({12, 9});
    board.AddMatchCounter(0);
    EXPECT_EQ(game.matchCounterEntity(), &board);
    try {
        game.SetGameBoard({1, 1});
        FAIL();
    } catch (const Exception& error) {
        EXPECT_EQ(error.Message(),
                  "Could not set GameBoard!\nGame already has an entity with GameBoardComponent!\n"
                  "You should check if the context already has a gameBoardEntity before setting it or "
                  "use context.ReplaceGameBoard().");
    }
    EXPECT_EQ(game.gameBoard().cols, 12);
    EXPECT_EQ(game.Count(), 1);
    EXPECT_THROW(game.CreateEntity().AddGameBoard({}), Exception);

    game.ReplaceMoves(20);
    EXPECT_EQ(game.moves(), 20);
    game.RemoveGameBoard();
    EXPECT_FALSE(game.hasMatchCounter());
    EXPECT_THROW(game.gameBoard(), Exception);

    game.SetFilling(true);
    EXPECT_TRUE(game.isFilling());
    game.SetFilling(false);
    EXPECT_FALSE(game.fillingEntity());
}

TEST(EntityStore, WrongUseIsAnError) {
    Contexts contexts;
    auto& chip = contexts.slot.CreateEntity();
    EXPECT_THROW(chip.position(), Exception);
    EXPECT_THROW(chip.RemoveIce(), Exception);
    chip.AddIce(1);
    EXPECT_THROW(chip.AddIce(2), Exception);
    EXPECT_EQ(chip.ice(), 1);
    chip.Destroy();
    EXPECT_THROW(chip.ReplaceIce(3), Exception);
    EXPECT_THROW(chip.SetFalling(true), Exception);
    EXPECT_THROW(chip.Destroy(), Exception);
}

TEST(EntityStore, APlaceInMemoryIsUsedAgainOnlyWhenNobodyNamesIt) {
    Contexts contexts;
    Collector<SlotEntity> collector(contexts.slot, {Added(SlotMatcher::Falling)});
    auto &collected = contexts.slot.CreateEntity(), &child = contexts.slot.CreateEntity(),
         &parent = contexts.slot.CreateEntity();
    collected.SetFalling(true);
    parent.AddChildSlot(&child);
    collected.Destroy();
    child.Destroy();

    auto isNew = [&](SlotEntity& old) {
        contexts.Recycle();
        std::vector<SlotEntity*> made;
        for (int i = 0; i < 100; ++i) made.push_back(&contexts.slot.CreateEntity());
        return std::ranges::find(made, &old) == made.end();
    };
    EXPECT_TRUE(isNew(collected));
    EXPECT_TRUE(isNew(child));
    collector.Clear();
    parent.RemoveChildSlot();
    EXPECT_FALSE(isNew(collected) && isNew(child));

    contexts.Reset();
    EXPECT_EQ(contexts.slot.Count(), 0);
    EXPECT_EQ(contexts.slot.CreateEntity().creationIndex(), 0);
    EXPECT_TRUE(contexts.slot.GetGroup(SlotMatcher::Falling).IsEmpty());
}

TEST(EntityStore, ComponentNumbersFollowTheirNames) {
    auto check = []<class Lookup>(Lookup) {
        std::string last;
        for (std::string name : Lookup::componentNames) {
            name += "Component";
            std::ranges::transform(name, name.begin(), tolower);
            EXPECT_LT(last, name);
            last = name;
        }
        return int(Lookup::TotalComponents);
    };
    EXPECT_EQ(check(CellComponentsLookup()), 45);
    EXPECT_EQ(check(CommandComponentsLookup()), 15);
    EXPECT_EQ(check(GameComponentsLookup()), 27);
    EXPECT_EQ(check(GoalComponentsLookup()), 8);
    EXPECT_EQ(check(InputComponentsLookup()), 4);
    EXPECT_EQ(check(MatchComponentsLookup()), 11);
    EXPECT_EQ(check(SlotComponentsLookup()), 36);
}

/// Counts its runs; each takes the ice off the chips that came to fall.
class Thaw final : public ReactiveSystem<SlotEntity> {
public:
    explicit Thaw(Contexts& contexts)
        : ReactiveSystem(contexts.slot, {Added(SlotMatcher::Falling), Removed(SlotMatcher::Stopped)}) {}
    std::vector<Order> batches;

private:
    bool Filter(const SlotEntity& chip) const override { return chip.hasIce(); }
    void Execute(const std::vector<SlotEntity*>& chips) override {
        batches.push_back(Numbers(chips));
        for (auto* chip : chips) chip->RemoveIce();
        chips.front()->SetFalling(false);
        chips.front()->SetFalling(true); // for the next run
        chips.front()->AddIce(1);
    }
};

TEST(Systems, AReactiveSystemRunsOnceForWhatStillConcernsIt) {
    Contexts contexts;
    Thaw system(contexts);
    EXPECT_EQ(system.Waiting(), 0);
    auto& chips = contexts.slot;
    for (int i = 0; i < 4; ++i) chips.CreateEntity().AddIce(1);
    auto all = chips.GetGroup(SlotMatcher::Ice).GetEntities();
    all[2]->SetStopped(true);
    all[2]->SetStopped(false);
    all[1]->SetFalling(true);
    all[2]->SetFalling(true);
    all[3]->SetFalling(true);
    all[3]->Destroy();
    EXPECT_GT(system.Waiting(), 0);

    static_cast<IExecuteSystem&>(system).Execute();
    static_cast<IExecuteSystem&>(system).Execute();
    EXPECT_EQ(system.batches, (std::vector<Order>{{2, 1}, {2}}));
}

/// What a group, a collector and the index should hold, found by looking at every entity.
struct Model {
    struct Chip {
        SlotEntity* entity;
        bool isFalling = false;
        std::optional<Index2D> position;
        int cameToGroup = -1, cameToPlace = -1;
    };
    std::map<int, Chip> chips;
    Order collected;
    int time = 0;

    bool InGroup(const Chip& chip) { return chip.position && !chip.isFalling; }
    void Update(int number, bool wasInGroup) {
        auto& chip = chips[number];
        if (InGroup(chip) && !wasInGroup) {
            chip.cameToGroup = ++time;
            Collect(number);
        }
    }
    void Collect(int number) {
        if (std::ranges::find(collected, number) == collected.end()) collected.push_back(number);
    }
    Order Sorted(auto test, auto came) {
        std::map<int, int> found;
        for (auto& [number, chip] : chips)
            if (test(chip)) found[came(chip)] = number;
        Order order;
        for (auto [time, number] : found) order.push_back(number);
        return order;
    }
};

TEST(EntityStore, AgreesWithAPlainScanAfterRandomOperations) {
    Contexts contexts;
    auto& context = contexts.slot;
    auto& resting = context.GetGroup(SlotMatcher::Position.NoneOf(SlotMatcher::Falling));
    Collector<SlotEntity> collector(context, {Added(SlotMatcher::Position.NoneOf(SlotMatcher::Falling))});
    Model model;
    Random random(7);

    for (int step = 0; step < 100000; ++step) {
        if (model.chips.size() < 20 || random.Next(20) == 0) {
            auto& chip = context.CreateEntity();
            model.chips[chip.creationIndex()] = {&chip};
        }
        auto at = std::next(model.chips.begin(), random.Next(int(model.chips.size())));
        auto& [number, chip] = *at;
        bool was = model.InGroup(chip);
        Index2D place{random.Next(4), random.Next(4)};
        switch (random.Next(5)) {
        case 0:
        case 1:
            chip.entity->ReplacePosition(place);
            chip.position = place;
            chip.cameToPlace = ++model.time;
            model.Update(number, was);
            if (was) model.Collect(number);
            break;
        case 2:
            chip.entity->SetFalling(!chip.isFalling);
            chip.isFalling = !chip.isFalling;
            model.Update(number, was);
            break;
        case 3:
            if (!chip.position) break;
            chip.entity->RemovePosition();
            chip.position.reset();
            break;
        case 4:
            if (model.chips.size() < 40) break;
            chip.entity->Destroy();
            model.chips.erase(at);
            break;
        }
        if (random.Next(10) == 0) contexts.Recycle();
        if (random.Next(10)) continue;

        ASSERT_EQ(Numbers(resting), model.Sorted([&](auto& chip) { return model.InGroup(chip); },
                                                 [](auto& chip) { return chip.cameToGroup; }));
        ASSERT_EQ(resting.Count(), int(resting.Entities().size()));
        ASSERT_EQ(Numbers(context.GetEntitiesWithPosition(place)),
                  model.Sorted([&](auto& chip) { return chip.position == place; },
                               [](auto& chip) { return chip.cameToPlace; }));
        ASSERT_EQ(Numbers(collector.Entities()), model.collected);
        collector.Clear();
        model.collected.clear();
    }
}

} // namespace
} // namespace Tallow::QuillEngine

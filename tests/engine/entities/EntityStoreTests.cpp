/*
 * Tests the store of entities that the engine's rules work on: lookup by position, unique
 * components, errors on wrong use, reuse of memory, and the groups, collectors and reactive
 * systems that follow changes. Single cases come first. The last test then makes random changes to
 * real chips and to a plain model of them, and compares the two. Entities are named by their
 * creation index, and order counts in nearly all comparisons, because a board can be replayed only
 * if its entities come in a fixed order.
 */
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
    // The second chip gets its place first, so the lookup gives {1, 0}: the order of arrival, not
    // of creation.
    second.AddPosition({3, 4});
    first.AddPosition({3, 4});
    EXPECT_EQ(Numbers(contexts.slot.GetEntitiesWithPosition({3, 4})), (Order{1, 0}));

    // Row -1 lies outside the board but is a place like any other. `None` is not: it finds nothing
    // and can't be set, and after the refused change the chip is still found at its old place.
    second.ReplacePosition({3, -1});
    EXPECT_EQ(Numbers(contexts.slot.GetEntitiesWithPosition({3, 4})), Order{0});
    EXPECT_EQ(contexts.slot.GetEntitiesWithPosition({3, -1}).First(), &second);
    EXPECT_TRUE(contexts.slot.GetEntitiesWithPosition(Index2D::None).IsEmpty());
    EXPECT_THROW(second.ReplacePosition(Index2D::None), Exception);
    EXPECT_EQ(contexts.slot.GetEntitiesWithPosition({3, -1}).First(), &second);

    first.Destroy();
    EXPECT_TRUE(contexts.slot.GetEntitiesWithPosition({3, 4}).IsEmpty());
    // The indices exist from the constructor on, as the lookups above show, and may not be set up
    // twice.
    EXPECT_THROW(contexts.InitializeEntityIndices(), Exception);
}

TEST(EntityStore, AUniqueComponentHasOneHolder) {
    Contexts contexts;
    auto& game = contexts.game;
    auto& board = game.SetGameBoard({12, 9});
    // Put on the same entity as the board, so that the counter goes with it when `RemoveGameBoard`
    // is called below.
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
    // The refused `SetGameBoard` has neither changed the board nor left an entity behind.
    EXPECT_EQ(game.Count(), 1);
    EXPECT_THROW(game.CreateEntity().AddGameBoard({}), Exception);

    // Nobody holds moves yet: `ReplaceMoves` then creates the holder instead of failing.
    game.ReplaceMoves(20);
    EXPECT_EQ(game.moves(), 20);
    game.RemoveGameBoard();
    EXPECT_FALSE(game.hasMatchCounter());
    EXPECT_THROW(game.gameBoard(), Exception);

    // A unique flag is the existence of its entity: true creates it, and false removes it.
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
    // The failed second `AddIce` must leave the first value in place.
    EXPECT_EQ(chip.ice(), 1);
    chip.Destroy();
    // A destroyed entity refuses every change, and a second `Destroy` as well.
    EXPECT_THROW(chip.ReplaceIce(3), Exception);
    EXPECT_THROW(chip.SetFalling(true), Exception);
    EXPECT_THROW(chip.Destroy(), Exception);
}

TEST(EntityStore, APlaceInMemoryIsUsedAgainOnlyWhenNobodyNamesIt) {
    Contexts contexts;
    Collector<SlotEntity> collector(contexts.slot, {Added(SlotMatcher::Falling)});
    auto &collected = contexts.slot.CreateEntity(), &child = contexts.slot.CreateEntity(),
         &parent = contexts.slot.CreateEntity();
    // Two ways in which a destroyed chip can still be named: `collected` waits in the collector,
    // and `child` is referred to by its parent.
    collected.SetFalling(true);
    parent.AddChildSlot(&child);
    collected.Destroy();
    child.Destroy();

    auto isUsedAgain = [&](std::initializer_list<SlotEntity*> old) {
        contexts.Recycle();
        std::set<SlotEntity*> made;
        // A hundred new chips are enough to use up whatever places `Recycle` has set free. An old
        // address among theirs means that its place was used again.
        for (int i = 0; i < 100; ++i) made.insert(&contexts.slot.CreateEntity());
        return std::ranges::all_of(old, [&](SlotEntity* entity) { return made.contains(entity); });
    };
    EXPECT_FALSE(isUsedAgain({&collected}));
    EXPECT_FALSE(isUsedAgain({&child}));
    // Lets go of both names. Only now may the two places be handed out.
    collector.Clear();
    parent.RemoveChildSlot();
    EXPECT_TRUE(isUsedAgain({&collected, &child}));

    contexts.Reset();
    EXPECT_EQ(contexts.slot.Count(), 0);
    // `Reset` also starts the creation indices from 0 again, so the next level numbers its
    // entities like the first.
    EXPECT_EQ(contexts.slot.CreateEntity().creationIndex(), 0);
    EXPECT_TRUE(contexts.slot.GetGroup(SlotMatcher::Falling).IsEmpty());
}

TEST(EntityStore, ComponentNumbersFollowTheirNames) {
    auto check = []<class Lookup>(Lookup) {
        std::string last;
        for (std::string name : Lookup::componentNames) {
            // The suffix can change the order where one name begins another. "ab" comes before
            // "aba", but "abcomponent" comes after "abacomponent", as c follows a.
            name += "Component";
            std::ranges::transform(name, name.begin(), tolower);
            // Strictly less, so that a name that occurs twice fails too.
            EXPECT_LT(last, name);
            last = name;
        }
        return int(Lookup::TotalComponents);
    };
    EXPECT_EQ(check(CellComponentsLookup()), 45);
    EXPECT_EQ(check(CommandComponentsLookup()), 16);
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
    // Asked when the system runs, not when the chip was collected: what has lost its ice in the
    // meantime is left out.
    bool Filter(const SlotEntity& chip) const override { return chip.hasIce(); }
    void Execute(const std::vector<SlotEntity*>& chips) override {
        batches.push_back(Numbers(chips));
        for (auto* chip : chips) chip->RemoveIce();
        // Falling has to be taken off first, since only a flag that is newly set is collected.
        // With its ice back, the chip also passes the filter next time.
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
    // Ends in a removal of `Stopped`, so chip 2 is collected before chip 1. That it falls later
    // doesn't collect it twice or change its place.
    all[2]->SetStopped(true);
    all[2]->SetStopped(false);
    all[1]->SetFalling(true);
    all[2]->SetFalling(true);
    all[3]->SetFalling(true);
    // Collected, but gone before the run, so chip 3 must not appear in a batch.
    all[3]->Destroy();
    EXPECT_GT(system.Waiting(), 0);

    // The cast is needed because `Thaw` declares an `Execute` with a parameter, which hides the
    // one without.
    static_cast<IExecuteSystem&>(system).Execute();
    static_cast<IExecuteSystem&>(system).Execute();
    // The first run gets 2 and 1 and sets off chip 2 again. That change waits for the second run,
    // which gets 2 alone; chip 0 never fell or stopped.
    EXPECT_EQ(system.batches, (std::vector<Order>{{2, 1}, {2}}));
}

/// A chip as a plain scan sees it.
struct Plain {
    SlotEntity* entity = nullptr;
    bool isFalling = false, isStopped = false, hasIce = false;
    std::optional<Index2D> position;
};

// Keeps the order of first arrival: a number that is already there stays where it is.
void Enter(Order& order, int number) {
    if (std::ranges::count(order, number) == 0) order.push_back(number);
}

/// A group with a collector of those who come and one of those who go, and what the three should hold.
struct Watched {
    // `members` begins empty, so a `Watched` has to be made before the first chip.
    Watched(SlotContext& context, Matcher<SlotEntity> matcher, bool (*test)(const Plain&))
        : group(context.GetGroup(matcher)), added(context, {Added(matcher)}),
          removed(context, {Removed(matcher)}), test(test) {}

    /// After a change of the chip. A component of the group's that is replaced counts as added.
    void Follow(int number, const Plain& chip, bool isReplaced) {
        bool was = std::ranges::count(members, number), is = test(chip);
        if (is) Enter(members, number);
        // A replaced position makes a member come again without moving it within the group.
        // Nothing is taken back either: a chip that comes and goes between two checks stands in
        // both `came` and `went`.
        if (is && (!was || isReplaced)) Enter(came, number);
        if (was && !is) Enter(went, number), std::erase(members, number);
    }
    /// Looks at the group and empties the collectors.
    void Check() {
        ASSERT_EQ(group.Count(), int(members.size()));
        ASSERT_EQ(Numbers(group), members);
        // `exchange` empties the expected list together with the comparison, as the collector
        // itself is cleared below.
        ASSERT_EQ(Numbers(added.Entities()), std::exchange(came, {}));
        ASSERT_EQ(Numbers(removed.Entities()), std::exchange(went, {}));
        added.Clear();
        removed.Clear();
    }

    Group<SlotEntity>& group;
    Collector<SlotEntity> added, removed;
    bool (*test)(const Plain&);
    Order members, came, went;
};

/// Does the same to the entity and to its plain picture. Tells whether a position was replaced.
bool ChangeAtRandom(Plain& chip, Random& random) {
    SlotEntity& entity = *chip.entity;
    switch (random.Next(8)) {
    case 0: entity.SetFalling(chip.isFalling = !chip.isFalling); break;
    case 1: entity.SetStopped(chip.isStopped = !chip.isStopped); break;
    case 2:
        entity.SetFlags(SlotMatcher::AllOf(SlotMatcher::Falling, SlotMatcher::Stopped));
        // Both flags are set at once, whichever was set before. A chip that had both has not come
        // anew.
        chip.isFalling = chip.isStopped = true;
        break;
    case 3: (chip.hasIce = !chip.hasIce) ? entity.AddIce(1) : entity.RemoveIce(); break;
    case 4:
        if (std::exchange(chip.position, {})) entity.RemovePosition();
        break;
    // 5, 6 and 7 all lead here, so a new place is the most frequent change. With only 16 places
    // for some 40 chips, many share one, which puts the order of arrival to the test.
    default:
        Index2D place{random.Next(4), random.Next(4)};
        entity.ReplacePosition(place);
        // Even a chip put on the place where it already was counts as replaced.
        return std::exchange(chip.position, place).has_value();
    }
    return false;
}

TEST(EntityStore, AgreesWithAPlainScanAfterRandomOperations) {
    using Slot = SlotMatcher;
    Contexts contexts;
    auto& context = contexts.slot;
    Watched resting(context, Slot::Position.NoneOf(Slot::Falling),
                    [](auto& chip) { return chip.position && !chip.isFalling; });
    Watched both(context, Slot::AllOf(Slot::Falling, Slot::Ice),
                 [](auto& chip) { return chip.isFalling && chip.hasIce; });
    Watched either(context, Slot::AnyOf(Slot::Stopped, Slot::Ice),
                   [](auto& chip) { return chip.isStopped || chip.hasIce; });
    std::vector<Plain> chips;
    Order placed; // in the order in which they came to their places
    Random random(7);

    for (int step = 0; step < 100'000; ++step) {
        // Chips are added in about one step of 20 and, above 40, destroyed in one of 5, so their
        // number settles a little above 40.
        if (chips.size() < 20 || random.Next(20) == 0) chips.push_back({&context.CreateEntity()});
        auto chip = chips.begin() + random.Next(int(chips.size()));
        // Read now, because the chip may be destroyed in this step while its number is still
        // needed below.
        int number = chip->entity->creationIndex();
        bool isReplaced = false;
        // Leaves an empty `Plain` in the list. It passes none of the three tests, so `Follow` sees
        // the chip leave its groups.
        if (chips.size() > 40 && random.Next(5) == 0)
            std::exchange(*chip, {}).entity->Destroy();
        else
            isReplaced = ChangeAtRandom(*chip, random);
        // A replaced chip goes to the end, as if it had just come to its place.
        if (isReplaced || !chip->position) std::erase(placed, number);
        if (chip->position) Enter(placed, number);
        resting.Follow(number, *chip, isReplaced);
        // Position is no part of these two matchers, so its replacement doesn't concern them.
        both.Follow(number, *chip, false);
        either.Follow(number, *chip, false);
        // Only now, as the calls above still read the empty entry.
        if (!chip->entity) chips.erase(chip);

        if (random.Next(10) == 0) contexts.Recycle();
        // Each is checked about every 15 steps and independently of the others, so that the
        // collectors have several changes to gather.
        for (Watched* watched : {&resting, &both, &either})
            if (random.Next(15) == 0) {
                // An `ASSERT` in `Check` ends only `Check`. This one ends the test as well and
                // names the step.
                ASSERT_NO_FATAL_FAILURE(watched->Check()) << step;
            }
        if (random.Next(10)) continue;
        Index2D place{random.Next(4), random.Next(4)};
        // Starts from all placed chips and strikes out those that stand elsewhere, which keeps the
        // order of arrival.
        Order here = placed;
        for (Plain& other : chips)
            if (other.position != place) std::erase(here, other.entity->creationIndex());
        ASSERT_EQ(Numbers(context.GetEntitiesWithPosition(place)), here) << step;
    }
    EXPECT_EQ(context.Count(), int(chips.size()));
}

} // namespace
} // namespace Tallow::QuillEngine

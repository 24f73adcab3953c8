/*
 * Tests how commands for the presentation are gathered and ordered. `CommandsProvider` is seen to
 * keep three stores: a queue, commands grouped by trigger, and forced ones. `SerialMoveCommand`
 * joins a chip's move with whatever happens along its path. Nearly all results are compared as the
 * text that `Shape` makes of a command tree, in which the marks given by `Help` and `Destroy` show
 * where each command went.
 */
#include "engine/commands/CommandsProvider.h"
#include "engine/commands/SerialMoveCommand.h"

#include <gmock/gmock.h>

namespace Tallow::QuillEngine {
namespace {

/// The shape of a command: "Serial(Move, End)". Marks tell removals and moves apart by their first number.
std::string Shape(const FieldCommandPtr& command) {
    auto members = [](const char* name, const ICompositeCommand& composite) {
        std::string text = name + std::string("(");
        // A text that still ends in "(" has no member yet, so only later members get a space
        // before them.
        for (auto& member : composite.Commands) text += (text.back() == '(' ? "" : " ") + Shape(member);
        return text + ")";
    };
    if (auto* serial = command->As<SerialCommand>()) return members("Serial", *serial);
    if (auto* parallel = command->As<ParallelCommand>()) return members("Parallel", *parallel);
    if (auto* help = command->As<HelpSpecialCommand>()) return "help" + std::to_string(help->Index.x);
    if (auto* destroy = command->As<DestroyItemsCommand>())
        return "destroy" + std::to_string(destroy->CommandsCount);
    if (auto* out = command->As<PortalOutCommand>()) return "out" + out->Index.ToString();
    if (auto* move = command->As<MoveSlotCommand>()) {
        std::string text = "move" + move->SlotIndex.ToString();
        for (Index2D step : move->IntermediateIndexes) text += step.ToString();
        return text;
    }
    // Commands without a case above, such as `PortalInCommand`, appear under this name in the
    // expected texts.
    return "other";
}
FieldCommandPtr Help(int mark) { return Make<HelpSpecialCommand>(Index2D{mark, 0}); }
Shared<DestroyItemsCommand> Destroy(int mark, std::string trigger = "") {
    auto command = Make<DestroyItemsCommand>(std::vector<RemovedIndex>(), std::move(trigger));
    // The count serves only as a mark here, for `Shape` to print.
    command->CommandsCount = mark;
    return command;
}

TEST(CommandsProvider, InsertJoinsATrailingParallelCommandOrRemoval) {
    CommandsProvider commands;
    commands.Insert(Destroy(1), false);
    commands.Insert(Help(2), false);
    commands.Insert(Help(3), false);
    // With true the command stands by itself, although a parallel one is there to be joined. As it
    // is neither parallel nor a removal, `Help(5)` doesn't join it either.
    commands.Insert(Help(4), true);
    commands.Insert(Help(5), false);
    // Each goes to the first command of the named type in the queue. 6 joins the parallel one, and
    // 7 makes a new parallel command together with 4, leaving 5 alone. With no `EndGameCommand`
    // waiting, 8 is lost.
    commands.DecorateCommand<ParallelCommand>(Help(6));
    commands.DecorateCommand<HelpSpecialCommand>(Help(7));
    commands.DecorateCommand<EndGameCommand>(Help(8));

    EXPECT_TRUE(commands.HasCommandType<HelpSpecialCommand>());
    EXPECT_EQ(Shape(commands.Dequeue()), "Parallel(destroy1 help2 help3 help6)");
    EXPECT_EQ(Shape(commands.Dequeue()), "Parallel(help4 help7)");
    EXPECT_EQ(Shape(commands.Dequeue()), "help5");
    EXPECT_TRUE(commands.IsFree());
}

TEST(CommandsProvider, CommandsOfOneTriggerBecomeOne) {
    CommandsProvider commands;
    commands.AddById(Destroy(1, "a"), 1, false);
    commands.AddById(Destroy(2, "b"), 2, false);
    commands.AddById(Destroy(3, "a"), 3, false);
    commands.AddById(Destroy(4, "a"), 3, false);
    commands.AddById(Destroy(5, "a"), 4, true);
    commands.AddById(Destroy(6, "a"), 4, true);
    // Commands with a trigger wait apart from the queue, which is still free, until someone asks
    // for their trigger.
    EXPECT_TRUE(commands.IsFree());

    auto command = commands.TryGetCommand("a");
    ASSERT_TRUE(command);
    // Those added with false run together, whatever their number: 1, 3 and 4. Those added with
    // true follow one after another, even though 5 and 6 share the number 4.
    EXPECT_EQ(Shape(command), "Serial(Parallel(destroy1 destroy3 destroy4) destroy5 destroy6)");
    EXPECT_EQ(command->TriggeredId, "a");
    // Asking takes the command out, so a second request for the same trigger finds nothing.
    EXPECT_FALSE(commands.TryGetCommand("a"));
    EXPECT_TRUE(commands.TryGetCommand("b"));
}

TEST(CommandsProvider, FindsTheLatestTriggerAtAPlace) {
    auto removal = [](std::string trigger, Index2D cell) {
        auto command = Destroy(0, std::move(trigger));
        command->AddCells({{cell, 1}});
        return command;
    };
    CommandsProvider commands;
    auto old = removal("old", {1, 1}), alone = removal("alone", {1, 1});
    old->AddAroundCells({{{2, 1}, 2}});
    commands.AddById(old, 1, false);
    commands.AddById(alone, 1, false); // no cell around: it doesn't count
    // Though added later, this parallel command around the same removal doesn't take over its
    // place. The serial one at the end of the test does.
    commands.AddById(Make<ParallelCommand>(std::vector<FieldCommandPtr>{old}, "bonus", true), 1, false);

    EXPECT_EQ(commands.TryGetTrigger({1, 1}, 1), "old");
    // A cell around counts like a removed one. It was stored with a 2 and is still found with 1,
    // the number given to `AddById`; with 2, even {1,1} finds nothing.
    EXPECT_EQ(commands.TryGetTrigger({2, 1}, 1), "old");
    EXPECT_EQ(commands.TryGetTrigger({3, 1}, 1), "");
    EXPECT_EQ(commands.TryGetTrigger({1, 1}, 2), "");
    commands.AddById(Make<SerialCommand>(FieldCommandPtr(old), "new"), 1, false);
    EXPECT_EQ(commands.TryGetTrigger({1, 1}, 1), "new");
}

TEST(CommandsProvider, HandsOutForcedCommandsOneByOne) {
    CommandsProvider commands;
    commands.AddForced(Help(1));
    commands.AddForced(Help(2));
    // `Clear` leaves forced commands alone. They come out in the order they were added, and then
    // null.
    commands.Clear();
    EXPECT_EQ(Shape(commands.GetForced()), "help1");
    EXPECT_EQ(Shape(commands.GetForced()), "help2");
    EXPECT_FALSE(commands.GetForced());
}

TEST(SerialMoveCommand, PlaysWhatIsAttachedWhereTheChipPasses) {
    auto move = MakeMove(7, {2, 0}, {{2, 1}, {2, 2}}, 3);
    move->EntryOrder = 1;
    // The start counts too: {2,0} and two further steps make 3.
    EXPECT_EQ(move->Lenght(), 3);
    // Every call wraps the same `move`. Cutting it in two for one expectation must not change it,
    // as later ones want it whole again.
    auto build = [&](CommandsByStep byPath) {
        SerialMoveCommand serial({move, Make<PortalInCommand>(Index2D{2, 2}, Index2D{5, 5}),
                                  Make<PortalOutCommand>(Index2D{5, 5})});
        EXPECT_EQ(serial.Order(), 3);
        EXPECT_EQ(serial.EntryOrder(), 1);
        serial.AddTriggerByPath(std::move(byPath));
        serial.AddEntry(Help(8));
        serial.AddTrigger(Help(9));
        serial.AddByTrigger("id");
        auto command = serial.ToCommand();
        EXPECT_EQ(command->TriggeredId, "id");
        return Shape(command);
    };
    EXPECT_EQ(build({}), "Serial(help8 move{2,0}{2,1}{2,2} other out{5,5} help9)");
    EXPECT_EQ(build({{0, Help(1)}}), "Serial(help8 help1 move{2,0}{2,1}{2,2} other out{5,5} help9)");
    // The key of a path command is the number of steps made before it plays. After one step the
    // chip is at {2,1}, so the move is cut there and its second half starts from that cell. 0
    // plays before the move, and 2 after it but before the portal.
    EXPECT_EQ(build({{1, Help(1)}}),
              "Serial(help8 move{2,0}{2,1} help1 move{2,1}{2,2} other out{5,5} help9)");
    EXPECT_EQ(build({{2, Help(1)}}), "Serial(help8 move{2,0}{2,1}{2,2} help1 other out{5,5} help9)");
    // 3 is the move's length and lies behind the portal, so the command plays once the chip has
    // come out, yet before the general trigger, `help9`.
    EXPECT_EQ(build({{3, Help(1)}}), "Serial(help8 move{2,0}{2,1}{2,2} other out{5,5} help1 help9)");
    EXPECT_EQ(build({{1, Help(1)}, {1, Help(2)}, {2, Help(3)}}),
              "Serial(help8 move{2,0}{2,1} help1 help2 move{2,1}{2,2} help3 other out{5,5} help9)");
    // Beyond the length there is no place to play, and the command is left out.
    EXPECT_EQ(build({{4, Help(1)}}), "Serial(help8 move{2,0}{2,1}{2,2} other out{5,5} help9)");
}

} // namespace
} // namespace Tallow::QuillEngine

/*
 * Plays a game's field commands on a board of its own and compares the outcome with the engine's
 * board. A command that takes time becomes a work, a closure stepped once a frame until it returns
 * true; the others change the board at once. One work runs at the top, and parallel, serial and
 * triggered commands nest further works in it. The works share the places, where chips stand,
 * layers lie and entries are announced, and they note what blocks them or went wrong for CatchUp
 * to report. The second half takes the same commands without playing them and writes them as lines
 * of text.
 */
#include "tests/engine/rules/Screen.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Slots.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

namespace {

std::string NameOf(const IFieldCommand& command) { return TypeName(command.Type().info); }

// Both sides of Compare and the transcript use this text, so two chips count as equal when these
// five values agree. The position isn't among them.
std::string Describe(const CreatableSlot& chip) {
    return Format("{0} {1} no. {2} of {3} layers, {4} of ice", EnumName(chip.SlotType),
                  EnumName(chip.SlotColor), chip.CreationIndex, chip.LayersCount, chip.IceLayers);
}

/// Steps all works and drops those that are done; tells whether none is left.
bool StepAll(std::vector<std::function<bool()>>& works) {
    // Each work in the list is stepped exactly once per call, also when an earlier one is still
    // waiting. An empty work counts as done.
    std::erase_if(works, [](auto& work) { return !work || work(); });
    return works.empty();
}

} // namespace

Screen::Screen(Game& game) : _game(game), _places(game.Board().Cols(), game.Board().Rows()) {
    // The callback holds this object's address, so the destructor has to clear it and the screen
    // can't be copied.
    game.afterUpdate = [this] { Frame(); };
}

std::string Screen::CatchUp() {
    // Runs at least one frame even with an empty queue, so that forced commands are taken too.
    for (int frames = 0; frames == 0 || _work || !_game.engine.Commands().IsFree(); ++frames) {
        Frame();
        if (frames < 20'000) continue;
        for (auto [what, index] : _waiting)
            _faults += Format("Waits for {0} at {1}\n", what, index.ToString());
        return "The commands hang\n" + _faults;
    }
    // Only compared once no work is left and the queue is empty; in between, the screen lags
    // behind the engine.
    _places.ForEach([this](int x, int y, auto&) { Compare({x, y}); });
    return std::exchange(_faults, {});
}

// Writes both boards as text, chip first and then the layers from top to bottom. The screen keeps
// its top layer last and so is read backwards, while the engine's cell is followed downwards,
// starting below the cell itself.
void Screen::Compare(Index2D index) {
    auto& place = _places[index];
    auto* chip = _game.Board().Slot(index);
    std::string shown = place.Standing ? Describe(*place.Standing) : "no chip";
    std::string real = chip ? Describe(CreatableSlot(*chip)) : "no chip";
    for (auto layer = place.Layers.rbegin(); layer != place.Layers.rend(); ++layer)
        shown += Format(" / {0} no. {1}", EnumName(layer->Type), layer->CreationIndex);
    for (auto* layer = Below(*_game.Board().Cell(index)); layer; layer = Below(*layer))
        real += Format(" / {0} no. {1}", EnumName(layer->cellType()), layer->creationIndex());
    if (shown != real) _faults += Format("{0} shows {1} for {2}\n", index.ToString(), shown, real);
    // An entry still announced here means that a move or portal jump is missing, even if the chips
    // happen to agree.
    if (!place.Coming.empty()) _faults += Format("A chip never came to {0}\n", index.ToString());
}

// Forced commands go first and take effect even while a work is running. Queued ones are begun
// until one yields a work, so several that take no time can pass in one frame, and the new work
// gets its first step in that same frame.
void Screen::Frame() {
    auto& commands = _game.engine.Commands();
    // Cleared before the works are stepped, so after a hang the list names only what blocked the
    // last frame.
    _waiting.clear();
    while (auto forced = commands.GetForced()) Change(*forced);
    while (!_work && !commands.IsFree()) _work = Begin(commands.Dequeue());
    if (_work && _work()) _work = nullptr;
}

// Gives an empty work when the command is already carried out. Change comes last in the chain, and
// a command that it rejects too is noted as a fault and passed over, so the queue goes on.
Screen::Work Screen::Begin(const FieldCommandPtr& command) {
    Work work;
    if (auto* parallel = command->As<ParallelCommand>()) {
        work = Together(parallel->Commands);
    } else if (auto* serial = command->As<SerialCommand>()) {
        work = InTurn(serial->Commands);
    } else if (auto* trigger = command->As<TriggerDestroyCommand>()) {
        work = Fire(trigger->TriggerId);
    } else if (auto* move = command->As<MoveSlotCommand>()) {
        work = Move(*move);
    } else if (auto* jump = command->As<PortalInCommand>()) {
        work = Jump(*jump);
    } else if (auto* removal = command->As<DestroyItemsCommand>()) {
        work = Destroy(*removal);
    } else if (auto* spawn = command->As<SpawnSlotCommand>()) {
        work = Spawn(spawn->SpawnInfo);
    } else if (auto* spawns = command->As<SpawnSlotsCommand>()) {
        std::vector<FieldCommandPtr> each;
        for (auto& special : spawns->SpawnInfos) each.push_back(Make<SpawnSlotCommand>(special, ""));
        // InTurn keeps its own copy of the list, so the local one may go.
        work = InTurn(each);
    } else if (auto tool = SpellOut(*command)) {
        // The command is played as the one it is spelled out into. That one lives on because the
        // inner Begin ties it to its work.
        work = Begin(tool);
    } else if (auto* layer = command->As<LayerDestroyCommand>()) {
        // Takes no layer itself but waits until hits from other works have done so. With a target
        // of 1, a chip of 2 layers holds this up until one hit lands; a chip that is gone or
        // replaced ends the wait.
        work = [this, layer] {
            return !Holds({layer->Index, layer->CreationIndex}) ||
                   _places[layer->Index].Standing->LayersCount <= layer->TargetLayer ||
                   Wait("the loss of a layer", layer->Index);
        };
    } else if (!Change(*command)) {
        _faults += "The screen doesn't know " + NameOf(*command) + "\n";
    }
    if (!work) return nullptr;
    // Move, Jump, Destroy and Spawn capture parts of the command by reference, so the pointer has
    // to live as long as the work.
    return [work, command] { return work(); }; // the work reads its command
}

/// Carries out a command that takes no time; tells whether it is one.
bool Screen::Change(const IFieldCommand& command) {
    auto put = [this](const CreatableSlot& chip) { _places[chip.Position].Standing = Chip{chip}; };
    if (auto* cells = command.As<AddCellsCommand>()) {
        // The chain runs from the top layer down, and inserting each at the front turns it round:
        // A above B is stored as B, A.
        for (auto& [index, cell] : cells->Cells)
            for (auto layer = cell.childCell; layer; layer = layer->childCell)
                _places[index].Layers.insert(_places[index].Layers.begin(),
                                             {layer->creationIndex, layer->cellType});
    } else if (auto* chips = command.As<AddSlotsCommand>()) {
        std::ranges::for_each(chips->Slots, put);
    } else if (auto* blast = command.As<AddFinalBlastSlotsCommand>()) {
        std::ranges::for_each(blast->Slots, put);
    } else if (auto* rainbow = command.As<AddRainbowCommand>()) {
        put(rainbow->Slot);
    } else if (auto* added = command.As<AddSlotCommand>()) {
        // The chip isn't on the board yet. A move with WithActivate fetches it from here by its
        // creation index.
        _hidden[added->Slot.CreationIndex] = Chip{added->Slot};
    } else if (auto* order = command.As<MoveOrderCommand>()) {
        // Appends to what is already due at each place. If 7 and then 9 are announced for a place,
        // Enter keeps 9 waiting until 7 has come in.
        for (auto [index, creationIndex] : order->MoveOrder) _places[index].Coming.push_back(creationIndex);
    } else if (auto* swap = command.As<SwitchSlotsCommand>()) {
        std::swap(_places[swap->FirstIndex].Standing, _places[swap->SecondIndex].Standing);
    } else if (auto* shuffle = command.As<MixingSlotsCommand>()) {
        // Read from a copy, since a place can be both source and target: when two chips trade
        // places, the first write would otherwise overwrite the second chip.
        auto before = _places;
        for (auto [from, to] : shuffle->Positioning) _places[to].Standing = before[from].Standing;
        ++Shuffles;
        HasShuffleFailed = !shuffle->Success;
    } else if (auto* end = command.As<EndGameCommand>()) {
        Ends.push_back(end->Result);
    } else {
        // The four kinds named here leave the board as it is, but count as known so that Begin
        // reports no fault.
        return command.Is<PlayEffectCommand>() || command.Is<PortalOutCommand>() ||
               command.Is<FenceSlotsCommand>() || command.Is<EvadeDestroyCommand>() ||
               ChangeObstacle(command);
    }
    return true;
}

// All parts begin at once, in list order, so those that take no time are carried out here, before
// the first step. The work ends with its slowest part.
Screen::Work Screen::Together(const std::vector<FieldCommandPtr>& commands) {
    std::vector<Work> works;
    for (auto& command : commands) works.push_back(Begin(command));
    return [works = std::make_shared<std::vector<Work>>(std::move(works))] { return StepAll(*works); };
}

// Steps the current part, and when it ends begins the following ones until one yields a work. That
// one is first stepped in the next call.
Screen::Work Screen::InTurn(const std::vector<FieldCommandPtr>& commands) {
    return [this, commands, next = size_t(0), current = Work(), beside = std::vector<Work>()]() mutable {
        // True only in the call in which a part ends. With A, trigger, B, the end of A puts the
        // triggered work beside and B begins in the same frame; a trigger at the head of the list
        // holds up the rest like any other part.
        bool hasEnded = current && current();
        if (hasEnded) current = nullptr;
        for (; !current && next < commands.size(); ++next) {
            current = Begin(commands[next]);
            // What a trigger sets off plays beside the rest, but only when it follows the end of a work.
            if (commands[next]->Is<TriggerDestroyCommand>() && std::exchange(hasEnded, false))
                beside.push_back(std::exchange(current, nullptr));
        }
        // StepAll has to stand first: behind the other condition, the works beside would stop
        // whenever a part is current.
        return StepAll(beside) && !current;
    };
}

Screen::Work Screen::Fire(const std::string& triggerId) {
    if (auto command = _game.engine.Commands().TryGetCommand(triggerId)) return Begin(command);
    _faults += "Nothing waits for a trigger\n";
    return nullptr;
}

// Enters at most one place per frame; steps counts the places entered. A path of two places takes
// at least three calls, the last of which marks the chip as landed.
Screen::Work Screen::Move(MoveSlotCommand& move) {
    return [this, &move, steps = size_t(0)]() mutable {
        auto& path = move.IntermediateIndexes;
        Index2D at = steps == 0 ? move.SlotIndex : path[steps - 1];
        bool isNew = steps == 0 && move.WithActivate;
        if (steps == path.size()) {
            // A layered chip may have been taken as it came in.
            if (Holds({at, move.CreationIndex})) _places[at].Standing->IsMoving = false;
            return true;
        }
        if (!isNew && !Holds({at, move.CreationIndex})) return Wait("the chip that is to fall", at);
        // A new chip is taken from the hidden ones for its first step only; after that it stands
        // on the board like the others.
        auto& chip = isNew ? _hidden[move.CreationIndex] : _places[at].Standing;
        if (Enter(path[steps], move.CreationIndex, chip)) _places[path[steps++]].Standing->IsMoving = true;
        return false;
    };
}

Screen::Work Screen::Jump(const PortalInCommand& jump) {
    return [this, &jump] {
        if (!Holds({jump.From, jump.CreationIndex})) return Wait("the chip at the portal", jump.From);
        return Enter(jump.To, jump.CreationIndex, _places[jump.From].Standing);
    };
}

// Moves the chip only if the place is empty and the chip is first in line there. Until then
// nothing changes, so the caller can simply try again in the next frame.
bool Screen::Enter(Index2D index, int creationIndex, std::optional<Chip>& from) {
    auto& place = _places[index];
    if (place.Standing) return Wait("room", index);
    if (place.Coming.empty() || place.Coming.front() != creationIndex) return Wait("its turn", index);
    place.Coming.pop_front();
    place.Standing = std::exchange(from, std::nullopt);
    return true;
}

Screen::Work Screen::Destroy(const DestroyItemsCommand& removal) {
    // All checks come before the first change, so a removal that has to wait hits nothing twice.
    return [this, &removal] {
        // Only a match waits; a blast takes what stands there.
        if (!removal.Source && !(AreFree(removal.SlotIndexes) && AreReady(removal.SlotIndexes) &&
                                 AreOnTop(removal.CellsToRemove) && AreOnTop(removal.AroundCellsToRemove)))
            return false;
        if (removal.Source && removal.Source->SourceType == RemoveSources::DropItem)
            _places[removal.Source->SourceIndex].Standing.reset();
        Hit(removal.SlotIndexes);
        Hit(removal.AroundSlotIndexes);
        Remove(removal.CellsToRemove);
        Remove(removal.AroundCellsToRemove);
        return true;
    };
}

// Waits until the chips it uses up are free and have landed, then hits them and puts the special
// chip in place.
Screen::Work Screen::Spawn(const SpawnSpecialSlotData& special) {
    return [this, &special] {
        auto free = special.RemoveIndexes;
        // The chip under the new one may still be held by a layer in this case, but it must have
        // landed all the same.
        if (special.ReplacesLocked)
            std::erase_if(free, [&](auto& chip) { return chip.Index == special.Slot.Position; });
        if (!AreFree(free) || !AreReady(special.RemoveIndexes)) return false;
        // Has to come before the new chip is put down, which would otherwise stand where the old
        // one is to be hit.
        Hit(special.RemoveIndexes);
        _places[special.Slot.Position].Standing = Chip{special.Slot};
        return true;
    };
}

bool Screen::AreFree(const std::vector<RemovedIndex>& chips) {
    using enum CellType;
    // Only the top layer is looked at; one of these kinds further down doesn't hold the chip.
    static const std::set Holding{Box, Grass, Milk, Rope, Stone, Straw, Water};
    return std::ranges::all_of(chips, [this](RemovedIndex chip) {
        auto& layers = _places[chip.Index].Layers;
        return layers.empty() || !Holding.contains(layers.back().Type) ||
               Wait("the layer that holds a chip", chip.Index);
    });
}

// The creation index has to match as well, so another chip at the same place doesn't count.
bool Screen::Holds(RemovedIndex chip) {
    auto& standing = _places[chip.Index].Standing;
    return standing && standing->CreationIndex == chip.CreationIndex;
}

bool Screen::AreReady(const std::vector<RemovedIndex>& chips) {
    return std::ranges::all_of(chips, [this](RemovedIndex chip) {
        auto& [standing, layers, coming] = _places[chip.Index];
        bool comesAgain = std::ranges::count(coming, chip.CreationIndex) > 0;
        // A chip with layers to spare may be hit while it falls, since it survives. One on its
        // last layer must have landed and must not be due at this place again.
        return (Holds(chip) && (standing->LayersCount > 1 || !(standing->IsMoving || comesAgain))) ||
               Wait("the chip that is to go", chip.Index);
    });
}

bool Screen::AreOnTop(const std::vector<RemovedIndex>& layers) {
    return std::ranges::all_of(layers, [this](RemovedIndex layer) {
        auto& stack = _places[layer.Index].Layers;
        // Only one liana is passed over. With grass 4 below liana 9, both 4 and 9 can be taken,
        // but nothing below the grass.
        auto top = stack.rbegin();
        // A layer can be taken through a liana.
        if (top != stack.rend() && top->Type == CellType::Liana && top->CreationIndex != layer.CreationIndex)
            ++top;
        return (top != stack.rend() && top->CreationIndex == layer.CreationIndex) ||
               Wait("the layer that is to go", layer.Index);
    });
}

// Each hit takes one layer and, while there is ice, one layer of that too. A chip of 3 layers with
// 2 of ice goes to 2 and 1, then to 1 and 0, and then disappears.
void Screen::Hit(const std::vector<RemovedIndex>& chips) {
    for (RemovedIndex hit : chips) {
        auto& chip = _places[hit.Index].Standing;
        if (!Holds(hit))
            _faults += Format("The chip that is hit at {0} isn't there\n", hit.Index.ToString());
        else if (--chip->LayersCount == 0)
            chip.reset();
        else if (chip->IceLayers > 0)
            --chip->IceLayers;
    }
}

// Finds the layer by its creation index at any depth, which lets one go from under a liana.
void Screen::Remove(const std::vector<RemovedIndex>& layers) {
    for (RemovedIndex layer : layers)
        if (!std::erase_if(_places[layer.Index].Layers,
                           [&](Layer shown) { return shown.CreationIndex == layer.CreationIndex; }))
            _faults += Format("The layer that goes at {0} isn't there\n", layer.Index.ToString());
}

// Returns false in every case, so that a condition can end in it and note what it failed on. The
// text is kept as a bare pointer and has to outlive the frame, as literals do.
bool Screen::Wait(const char* what, Index2D index) {
    _waiting.push_back({what, index});
    return false;
}

// ---- The commands as text ----

namespace {

// Flattens nested commands into lines, depth first. Parallel and serial commands get no line of
// their own; their parts follow one another in list order.
class Transcript {
public:
    explicit Transcript(ReadableCommands& commands) : _commands(commands) {}

    void Add(const FieldCommandPtr& command) {
        if (auto* parallel = command->As<ParallelCommand>()) return AddAll(parallel->Commands);
        if (auto* serial = command->As<SerialCommand>()) return AddAll(serial->Commands);
        Lines.push_back(NameOf(*command));
        WriteDetails(*command);
        // What the trigger sets off is written right below the trigger's own line.
        if (auto* trigger = command->As<TriggerDestroyCommand>()) Fire(trigger->TriggerId);
        if (auto* hammer = command->As<HammerBonusCommand>())
            for (auto& hit : hammer->CommandsByPath) Fire(hit.TriggerId);
    }

    std::vector<std::string> Lines;

private:
    void AddAll(const std::vector<FieldCommandPtr>& commands) {
        for (auto& command : commands) Add(command);
    }
    void Fire(const std::string& triggerId) {
        // An id without a command adds no line here, whereas Screen::Fire notes a fault.
        if (auto command = _commands.TryGetCommand(triggerId)) Add(command);
    }

    // A command of a kind not listed here keeps just its name.
    void WriteDetails(const IFieldCommand& command) {
        if (auto* chips = command.As<AddSlotsCommand>()) Write(chips->Slots);
        if (auto* added = command.As<AddSlotCommand>()) Write(added->Slot);
        if (auto* swap = command.As<SwitchSlotsCommand>()) Write(swap->FirstIndex, swap->SecondIndex);
        if (auto* fence = command.As<FenceSlotsCommand>()) Write(fence->FirstIndex);
        if (auto* move = command.As<MoveSlotCommand>()) Write(move->SlotIndex, move->IntermediateIndexes);
        if (auto* jump = command.As<PortalInCommand>()) Write(jump->From, jump->To);
        if (auto* effect = command.As<PlayEffectCommand>())
            Write(EnumName(effect->EffectToPlay), effect->FieldIndex);
        if (auto* spawn = command.As<SpawnSlotCommand>()) Write(spawn->SpawnInfo);
        if (auto* spawns = command.As<SpawnSlotsCommand>()) Write(spawns->SpawnInfos);
        if (auto* shuffle = command.As<MixingSlotsCommand>())
            Write(shuffle->Success ? "done" : "failed", shuffle->Positioning);
        if (auto* end = command.As<EndGameCommand>())
            Write(EnumName(end->Result), std::to_string(end->MovesLeft));
        if (auto* removal = command.As<DestroyItemsCommand>())
            Write(removal->SlotIndexes, removal->AroundSlotIndexes, removal->CellsToRemove,
                  removal->AroundCellsToRemove);
    }

    // Appends to the latest line, so Add has to push the name before any details are written.
    void Write(const std::string& text) { Lines.back() += " " + text; }
    void Write(Index2D index) { Write(index.ToString()); }
    void Write(RemovedIndex removed) { Write(removed.Index); }
    void Write(std::pair<Index2D, Index2D> step) { Write(step.first, step.second); }
    void Write(const CreatableSlot& chip) { Write(Describe(chip), chip.Position); }
    void Write(const SpawnSpecialSlotData& special) {
        Write(EnumName(special.Slot.SlotType), special.Slot.Position);
    }
    template <class T>
    void Write(const std::vector<T>& items) {
        for (auto& item : items) Write(item);
    }
    // Writes the first value and calls itself with the others until a single one is left for the
    // overloads above. An empty list adds nothing.
    void Write(const auto& first, const auto& second, const auto&... rest) {
        Write(first);
        Write(second, rest...);
    }

    ReadableCommands& _commands;
};

} // namespace

// Empties the queue, so a screen on the same game has nothing left of it to play.
std::vector<std::string> TakeTranscript(ReadableCommands& commands) {
    Transcript transcript(commands);
    while (!commands.IsFree()) transcript.Add(commands.Dequeue());
    // A member isn't moved out on return by itself, so without the move the lines would be copied.
    return std::move(transcript.Lines);
}

} // namespace Tallow::QuillEngine

#pragma once
#include "tests/engine/rules/Game.h"

#include <deque>

namespace Tallow::QuillEngine {

/// A board that knows nothing but the field commands of a game, played while the game runs. Like the real
/// presentation it plays one queued command at a time, and lets each part wait: a falling chip for its turn
/// at every place, a removal for its chips to land. Commands that the presentation would hang on hang here
/// too.
class Screen {
public:
    explicit Screen(Game& game);
    Screen(const Screen&) = delete;
    ~Screen() { _game.afterUpdate = nullptr; }

    /// Plays all that is queued. Tells what went wrong and how the result differs from the engine's board;
    /// empty when all is well.
    std::string CatchUp();

    int Shuffles = 0;
    bool HasShuffleFailed = false;
    std::vector<GameResult> Ends;

private:
    struct Chip : CreatableSlot {
        bool IsMoving = false;
    };
    struct Layer {
        int CreationIndex;
        CellType Type;
    };
    struct Place {
        std::optional<Chip> Standing;
        std::vector<Layer> Layers; // the top one last
        std::deque<int> Coming;    // the chips that are to enter, in order
    };
    /// Goes on by one frame and tells whether it is done. An empty one is done from the start.
    using Work = std::function<bool()>;

    void Frame();
    Work Begin(const FieldCommandPtr& command);
    Work Together(const std::vector<FieldCommandPtr>& commands);
    Work InTurn(const std::vector<FieldCommandPtr>& commands);
    Work Fire(const std::string& triggerId);
    Work Move(MoveSlotCommand& move);
    Work Jump(const PortalInCommand& jump);
    Work Destroy(const DestroyItemsCommand& removal);
    Work Spawn(const SpawnSpecialSlotData& special);
    bool Change(const IFieldCommand& command);

    static FieldCommandPtr SpellOut(const IFieldCommand& command);
    bool ChangeObstacle(const IFieldCommand& command);
    void AddLayer(Index2D index, Layer layer,
                  CompositeCellPositionState state = CompositeCellPositionState::Front);
    Layer TakeTop(Index2D index);
    void Carry(const std::vector<ConveyorData>& belt);

    bool Enter(Index2D index, int creationIndex, std::optional<Chip>& from);
    bool AreReady(const std::vector<RemovedIndex>& chips);
    bool AreOnTop(const std::vector<RemovedIndex>& layers);
    void Hit(const std::vector<RemovedIndex>& chips);
    void Remove(const std::vector<RemovedIndex>& layers);
    bool Holds(RemovedIndex chip);
    /// No top layer holds them fast.
    bool AreFree(const std::vector<RemovedIndex>& chips);
    bool Wait(const char* what, Index2D index);
    void Compare(Index2D index);

    Game& _game;
    Matrix2D<Place> _places;
    std::map<int, std::optional<Chip>> _hidden; // new chips above their entries, by creation index
    Work _work;
    std::vector<std::pair<const char*, Index2D>> _waiting; // in the latest frame
    std::string _faults;
};

/// Takes all queued commands and tells each in a line, those that wait for a trigger where it fires.
std::vector<std::string> TakeTranscript(ReadableCommands& commands);

} // namespace Tallow::QuillEngine

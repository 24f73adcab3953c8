/*
 * Gives tests a 12 by 9 board that plays match-three commands frame by frame. A test hands its
 * commands to the board, which builds a player for them and advances it at each update. Views are
 * kept in plain matrices, and removed slots are recorded for the test to look at. The fixture adds
 * the services around the board, and a small component ends the chips' animations on a timer.
 */
#pragma once
#include "data/config/DataHolder.h"
#include "data/config/packs/ReplacerData.h"
#include "engine/QuillEngine.h"
#include "framework/container/DIContainerShell.h"
#include "match3/board/ViewFactories.h"
#include "match3/board/motion/GameTweenManager.h"
#include "match3/board/motion/RainbowGameTweenManager.h"
#include "match3/session/hud/GoalsView.h"
#include "match3/works/FieldCommandsPlayer.h"
#include "match3/works/WorksRegisteration.h"
#include "tests/platform/scene/SceneTest.h"

namespace Tallow {

/// A board that only holds its views, and plays commands.
class TestBoard : public Component, public IGameWorkedGameFieldView {
public:
    SceneObject& Transform() override { return Object(); }
    Matrix2D<Handle<ISlotView>>& SlotViews() override { return _slots; }
    Matrix2D<Handle<ICellView>>& CellViews() override { return _cells; }
    MoveOrders& MoveOrder() override { return _moveOrder; }
    OrderedMap<int, std::string>& RemovingTriggerOrder() override { return _triggers; }
    OrderedMap<Index2D, std::shared_ptr<ISlotGenerator>>& SlotGenerators() override { return _generators; }
    std::vector<Handle<ISlotView>>& HelpSlots() override { return _help; }
    // Must agree with the sizes given to the fields below, which are written out separately.
    Index2D FieldDimensions() const override { return {12, 9}; }
    SceneObject& SlotsTransform() override { return Object(); }
    SceneObject& CellsTransform() override { return Object(); }
    bool IsActiveIndex(Index2D) override { return true; }
    // Notes the slot in Counted, then answers no: the comma operator runs both sides and returns
    // the right one. A slot asked about twice is noted twice.
    bool IsGoalTarget(const SlotRemoved& slot) override { return Counted.push_back(slot), false; }
    bool IsGoalTarget(CellType, const glm::vec3&, bool) override { return false; }
    void IterateGoal(GameMode, int) override {}
    TaskScope& PlaybackTasks() override { return Tasks(); }
    // Must come before Pause, Resume or IsLocked, which use Player without a check. Only the
    // address of the commands is kept here, so they have to outlive their use. A second call
    // replaces the player.
    void SetCommandProvider(QuillEngine::ReadableCommands& commands) override {
        _commands = &commands;
        Player = std::make_unique<FieldCommandsPlayer>(*this, commands);
    }
    QuillEngine::ReadableCommands* GetCommandProvider() override { return _commands; }
    void Pause() override { Player->Pause(); }
    void Resume() override { Player->Resume(); }
    bool IsLocked() const override { return Player->HasActiveWork(); }
    void Lock() override {}
    void Unlock() override {}
    void Touch(Index2D) override {}
    void OnUserAction() override { _help.clear(); }
    void RestartHint() override {}
    void BuildBack(const OrderedMap<Index2D, QuillEngine::CreatableCell>&) override {}
    void Dispose() override {}
    void OnUpdate() override {
        // Frames may pass before a test has set its commands.
        if (Player) Player->Process();
    }

    std::unique_ptr<FieldCommandsPlayer> Player;
    std::vector<SlotRemoved> Counted;

private:
    QuillEngine::ReadableCommands* _commands = nullptr;
    Matrix2D<Handle<ISlotView>> _slots{12, 9};
    Matrix2D<Handle<ICellView>> _cells{12, 9};
    MoveOrders _moveOrder{12, 9};
    OrderedMap<int, std::string> _triggers;
    OrderedMap<Index2D, std::shared_ptr<ISlotGenerator>> _generators;
    std::vector<Handle<ISlotView>> _help;
};

/// Stands for the animator of a chip: each hit has been seen a tenth of a second later.
class QuickAnimation : public Component {
public:
    // With frames of 0.04 seconds it fires at the third, at 0.12, and drops the 0.02 left over.
    // Time is counted whether or not the chip was hit.
    void OnUpdate() override {
        _seconds += Clock::DeltaTime();
        if (_seconds < 0.1f) return;
        _seconds = 0;
        Object().Get<BaseSlotView>()->DisappearByTrigger();
    }

private:
    float _seconds = 0;
};

/// An empty board with all works and services.
struct WorksTest : SceneTest {
    WorksTest();
    ~WorksTest();

    // Made before the constructor's body runs, thus before the services are registered.
    TestBoard& Board = SceneObject::Create("Board").Add<TestBoard>();

private:
    // Read here because the constructor's body overwrites both tables. The shared pointers keep
    // the old ones for the destructor.
    std::shared_ptr<const ReplacerData<SlotType>> _slots =
        DataHolder::Instance().TryGetData<ReplacerData<SlotType>>();
    std::shared_ptr<const CellViewReplacerData> _cells =
        DataHolder::Instance().TryGetData<CellViewReplacerData>();
};

} // namespace Tallow

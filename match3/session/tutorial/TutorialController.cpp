/*
 * Picks the lesson that fits a level and lets it run, with at most one lesson held at a time.
 * `Init` builds the teacher, which looks for a lesson due at the level's start; `StartTutorial`
 * starts it and subscribes to moves, new combinations and the level's end, so it does nothing
 * before `Init`. A combination can later replace the held lesson with one that points at the new
 * chip. The queries at the end read that lesson, and give empty answers while there is no teacher
 * or no lesson.
 */
#include "match3/session/tutorial/TutorialController.h"

#include "data/config/DataHolder.h"
#include "data/progress/AppModel.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "match3/board/slots/SlotViews.h"
#include "match3/session/LevelEvents.h"
#include "match3/session/tutorial/Lesson.h"
#include "platform/core/Waits.h"

namespace Tallow {

class TutorialController::Teacher : public IDependent {
public:
    explicit Teacher(TutorialController& controller) : _controller(controller) {
        // The lookup below already reads the progression and the list of finished lessons, so the
        // dependencies are filled first.
        DIContainerShell::BuildUp(*this);
        const TutorialData* due = FindDue(TriggerType::StartLevel, AppModel::Level);
        if (due && !due->Steps.empty()) Current = std::make_unique<Lesson>(*due, _controller);
    }

    void Start() {
        if (Current) Current->Start();
        auto& events = GameController->EventsAggregator();
        if (AppModel::Level == _data->EndlessMovesLevel && Progression->Scope() == GameScope::Simple)
            _lastMove = events.OnMove.Subscribe([this](int left) {
                // Reacts to the count being exactly one, not to one or less, and asks for a single
                // move.
                if (left == 1) GameController->SendCommand(QuillEngine::Requests::AddMovesCommand{1});
            });
        if (AppModel::Level >= _data->CrossStartLevel && AppModel::Level != _data->RainbowStartLevel)
            _combinations = events.OnCombinationCreated.Subscribe([this](QuillEngine::SlotCombinations made) {
                // The combination's number is compared with `TriggerId`. The lesson is handed over
                // as a copy, since `Explain` waits and then changes it.
                if (auto* due = FindDue(TriggerType::CreateCombination, int(made))) _tasks.Run(Explain(*due));
            });
        _levelEnd = EventsBus::Listen<LevelFinishedEvent>([this](const LevelFinishedEvent& e) {
            _lastMove.End();
            // A lost level ends only the gift of moves. Combinations are still listened to, and a
            // running lesson goes on.
            if (e.FinishType == LevelFinishedEvent::Loose) return; // the level may go on
            _combinations.End();
            _tasks.Clear();
            if (Current) Current->BreakOff();
        });
    }

    bool IsBoardRestricted() const { return GameController->GameField().IsTutorialActive; }

    // Null until a lesson is due, but not reset when one ends, so `Explain` asks `IsRunning` and
    // not just whether there is one.
    std::unique_ptr<Lesson> Current;

private:
    // Returns the first match in the order of the config. The scope matters only to lessons for a
    // level's start; one for a combination is due in any scope. The result points into `_data`,
    // which the teacher keeps alive.
    const TutorialData* FindDue(TriggerType trigger, int id) const {
        for (const TutorialData& lesson : _data->Tutorials) {
            const bool isOfScope =
                trigger != TriggerType::StartLevel || lesson.LevelScope == int(Progression->Scope());
            if (lesson.TriggerType == trigger && lesson.TriggerId == id && isOfScope &&
                !std::ranges::count(UserDataContainer->finishedTutorialIds, lesson.Id))
                return &lesson;
        }
        return nullptr;
    }

    /// Points at the special chip that the player has just made: at one in a level at most.
    Task<> Explain(TutorialData lesson) {
        if (lesson.Steps.empty() || (Current && Current->IsRunning())) co_return;
        // Slots may still change while chips fall, so the search for the chip waits until the
        // board rests.
        co_await Until([this] { return GameController->IsBoardAtRest(); });
        if (GameController->IsDecided()) co_return;
        // Asked again because another lesson may have started during the wait.
        if (Current && Current->IsRunning()) co_return;
        _combinations.End();
        // The chip's radius is one more than the trigger's number: a lesson with `TriggerId` 2
        // looks for a radius of 3.
        const std::optional<Index2D> place = FindSpecial(lesson.TriggerId + 1);
        if (!place) co_return;
        // `front` is valid because lessons without steps were turned away at the top. Only the
        // copy gets the arrow, the config stays as it was.
        lesson.Steps.front().ArrowData = {{*place}};
        Current = std::make_unique<Lesson>(std::move(lesson), _controller);
        Current->Start();
    }

    std::optional<Index2D> FindSpecial(int forceAreaRadius) const {
        std::optional<Index2D> found;
        GameController->GameField().SlotViews().ForEach([&](int x, int y, const Handle<ISlotView>& view) {
            // Other kinds of slots give null here and are passed over. Of several fitting chips,
            // the first one visited is kept.
            auto* special = dynamic_cast<CrossSlotView*>(view.Get());
            if (!found && special && special->ForceAreaRadius() == forceAreaRadius) found = {x, y};
        });
        return found;
    }

    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    TutorialController& _controller;
    const std::shared_ptr<const TutorialsData> _data = DataHolder::Instance().TryGetData<TutorialsData>();
    Subscription _lastMove, _combinations, _levelEnd;
    // As the last member it is destroyed first, while the lesson and the dependencies that its
    // tasks use still exist.
    TaskScope _tasks;
};

TutorialController::TutorialController() = default;
// Defined here because `unique_ptr` needs the complete `Teacher` to delete it, and the header only
// declares that class.
TutorialController::~TutorialController() = default;

void TutorialController::Init() { _teacher = std::make_unique<Teacher>(*this); }

void TutorialController::StartTutorial() {
    if (_teacher) _teacher->Start();
}

void TutorialController::Dispose() { _teacher = nullptr; }

// Asks the game field for its flag, not the lesson: holding a lesson doesn't restrict the board by
// itself.
bool TutorialController::IsTutorialActive() const { return _teacher && _teacher->IsBoardRestricted(); }

bool TutorialController::IsActiveIndex(Index2D index) const {
    return _teacher && _teacher->Current && _teacher->Current->IsActiveIndex(index);
}

std::vector<Index2D> TutorialController::GetActiveIndexes() const {
    if (!_teacher || !_teacher->Current) return {};
    // Both places that make a lesson refuse one without steps, so `front` has something to return.
    // These stay the first step's cells, whichever step is shown.
    return _teacher->Current->Data().Steps.front().Cells;
}

const TutorialStep* TutorialController::ShownStep() const {
    return _teacher && _teacher->Current ? _teacher->Current->ShownStep() : nullptr;
}

int TutorialController::CurrentStepId() const {
    return _teacher && _teacher->Current ? _teacher->Current->CurrentStepId() : 0;
}

} // namespace Tallow

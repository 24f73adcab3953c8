#include "app/Application.h"
#include "framework/core/RunningStep.h"
#include "platform/graphics/Window.h"
#include "platform/interface/InputField.h"
#include "platform/scene/Scenes.h"
#include "tests/driver/WayToBoard.h"
#include "toolkit/controls/CustomButton.h"
#include "town/dialogues/DialogueViews.h"
#include "ui/awards/BaseAwardScreenView.h"
#include "ui/windows/BaseWindowView.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

namespace {

/// Closes the top window by its cross, else by its first button; before that it fills an empty field.
bool AnswerWindow(Driver& driver) {
    const WindowsController* windows = WindowsController::Current();
    for (BaseWindowView* view : Scenes::FindComponents<BaseWindowView>()) {
        if (!view->IsOpen() || !view->Model() || view->Model() != windows->GetTopWindow().get()) continue;
        std::vector<SceneObject*> buttons;
        auto* field = view->Object().GetInChildren<InputField>();
        if (field && field->Object().IsActiveInHierarchy()) {
            if (field->Value().empty()) driver.Type(*field, "Robin");
        } else if (SceneObject* cross = view->Object().Find("Frame/Close")) {
            buttons.push_back(cross);
        }
        for (auto* button : view->Object().GetAllInChildren<CustomButton>())
            if (button->Object().Name() != "Close") buttons.push_back(&button->Object());
        return driver.TapAny(buttons);
    }
    return false;
}

/// The choice of towns counts once it is confirmed by a second tap on the same button.
bool KeepOwnTown(Driver& driver) {
    if (!driver.Sees("SyncWindow")) return false;
    driver.TapAny("SyncWindow/Device/Choose");
    return true;
}

/// His "Not now" counts for ten days; after the cross he is asked again the next time he plays.
bool DeclineInvitation(Driver& driver) { return driver.TapAny("ForceFbWindow/NotNow"); }

/// For what a tap anywhere moves on.
template <class View>
bool AnswerByTap(Driver& driver) {
    if (!Scenes::FindComponent<View>()) return false;
    driver.TapAt(glm::vec2(Window::Size()) * glm::vec2(0.5f, 0.9f));
    return true;
}

/// In a free town it is a passing remark, and a tap would hit what lies behind it.
bool AnswerDialogue(Driver& driver) { return !driver.IsTownFree() && AnswerByTap<BaseDialogueView>(driver); }

bool AnswerSkinPanel(Driver& driver) { return driver.TapAny("ChooseDecorPanel/Accept"); }

/// A generator's first bonus, at which an arrow points.
bool AnswerFirstBonus(Driver& driver) {
    const auto arrows = Sight::Named("GeneratedBonusByWorkerView/TutorialArrow");
    const auto arrow = std::ranges::find_if(arrows, &SceneObject::IsActiveInHierarchy);
    if (arrow == arrows.end()) return false;
    const glm::vec2 bonus = (*arrow)->Parent()->Position();
    driver.LookAt(bonus); // he may have strayed
    driver.TapAt(driver.PointOfPlace(bonus));
    return true;
}

/// To the bubbles over the decorations, and back.
bool AnswerDecorationTutorial(Driver& driver) {
    if (Sight::Named("MapTutorial/ArrowLeft").empty() || !driver.TapAny("DecorationTooltipsButton"))
        return false;
    driver.PlayFor(0.5);
    driver.Tap("DecorationTooltipsHideButton");
    return true;
}

/// Once the arrow points at it.
bool AnswerParcel(Driver& driver) {
    return driver.Sees("StartBundleBox/Arrow") && driver.TapAny("StartBundleBox");
}

bool AnswerBonusTree(Driver& driver) {
    if (!driver.Sees("DailyBonusTree/Arrow")) return false;
    driver.TapAt(driver.PointOf("DailyBonusTree/Crown"));
    return true;
}

/// What the town may put before the player, and how he gets past it. Each tells whether it has acted; the
/// first that does counts. A window that `AnswerWindow` can't close gets a row of its own above it.
constexpr bool (*StoryAnswers[])(Driver&) = {
    KeepOwnTown,
    DeclineInvitation,
    AnswerWindow,
    AnswerByTap<BaseAwardScreenView>,
    AnswerDialogue,
    AnswerSkinPanel,
    AnswerDecorationTutorial,
    AnswerBonusTree,
    AnswerParcel,
    AnswerFirstBonus,
};

} // namespace

void Driver::EnterTown() {
    Note("Enter the town");
    Launch([] { Application::ShowTown({}); });
    AwaitScene(SceneType::Map);
}

void Driver::EnterTownAsGuest(int level) {
    Note(Format("Look at the town of level {0}", level));
    Application::ExpectGuest();
    Launch([=] { Application::ShowTown(level); });
    AwaitScene(SceneType::Map);
    Application::ExpectGuest(false);
}

void Driver::PlayThroughTown(const std::function<bool()>& until, double seconds) {
    constexpr double Glance = 0.2;
    Note("Play through the town");
    AwaitScene(SceneType::Map);
    const auto isOver = [&] {
        return until ? until() : Scenes::Active().Name() != EnumName(SceneType::Map) || IsTownFree();
    };
    for (double played = 0; !isOver() && !PlayUntil(isOver, Glance); played += Glance) {
        if (played > seconds) Fail("The town's events don't come to an end");
        AnswerStory(*this);
    }
}

void Driver::ComeToRest() {
    do PlayThroughTown({}, 300);
    while (PlayUntil([&] { return !IsTownFree(); }, 1.5));
}

SceneObject& Driver::PlayUpTo(std::string_view window) {
    PlayThroughTown([&] {
        const WindowsController* windows = WindowsController::Current();
        const auto top = windows ? windows->GetTopWindow() : nullptr;
        return top && top->Name() == window && !top->IsBuildMode();
    });
    return AwaitWindow(window);
}

bool AnswerStory(Driver& driver) {
    return WindowsController::Current() &&
           std::ranges::any_of(StoryAnswers, [&](auto answer) { return answer(driver); });
}

void Driver::HushStory() {
    _hush = RunningStep::Begins().Subscribe([](const std::string& step) {
        static const std::set<std::string> silent{
            "BaseSortableQueueRunner", "OnLevelOpenedLevelEventProcessor", "LevelDetailsEventProcessor"};
        if (!silent.contains(step) && std::ranges::count(RunningStep::All(), "BaseSortableQueueRunner") > 0)
            throw CancelledError();
    });
}

} // namespace Tallow

/*
 * Moves the game on frame by frame, and builds the waits and the failure report on that. PlayFor
 * and PlayUntil go through PlayFrame, Await adds a time limit to a condition, and the other waits
 * are conditions handed to Await. When time runs out, Fail throws an error that joins the reason,
 * the last deeds from Note and the state from Describe. Time is counted in frames of the device's
 * rate, not by the wall clock.
 */
#include "tests/driver/Driver.h"

#include "data/progress/AppModel.h"
#include "framework/core/RunningStep.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/Window.h"
#include "platform/interface/EventSystem.h"
#include "platform/scene/Scenes.h"
#include "platform/system/NativeDialog.h"
#include "toolkit/input/InputSystem.h"
#include "town/dialogues/DialogueViews.h"
#include "ui/loading/LoadingScreenViews.h"
#include "ui/loading/LockScreenView.h"

namespace Tallow {
namespace {

// Rounds to the nearest frame: 0.6 s at 60 frames a second are 36 frames, while 0.01 s at 30 are
// none.
int FramesIn(double seconds, const Driver& driver) {
    return int(std::lround(seconds * driver.Device.FramesPerSecond));
}

std::string DescribeScenes(Driver&) {
    std::vector<std::string> names;
    for (const Scene* scene : Scenes::All()) names.push_back(scene->Name());
    return Join(names, ", ");
}

std::string DescribeSteps(Driver&) { return Join(RunningStep::All(), ", "); }

std::string DescribeDialog(Driver&) {
    const NativeDialog* dialog = NativeDialog::Current();
    return dialog ? dialog->Title() + ": " + dialog->Message() : "";
}

std::string DescribeInput(Driver&) {
    return Format("switched {0}; a finger in the middle meets {1}", EventSystem::IsAnswering() ? "on" : "off",
                  Sight::WhatIsAt(glm::vec2(Window::Size()) / 2.f));
}

std::string DescribeWindows(Driver&) { return Join(Driver::OpenWindows(), " under "); }

std::string DescribeBlocks(Driver&) {
    std::vector<std::string> blocks;
    if (LoadingScreenViewsRoot::IsCovering()) blocks.push_back("a loading screen");
    if (LockScreenView::Exists() && LockScreenView::Instance()->IsLocked())
        blocks.push_back("the lock screen");
    // Looked up as a scene component, because a failure may be reported where there is no input
    // system; its rows are then left out.
    if (const auto* input = Scenes::FindComponent<InputSystem>()) {
        if (!input->IsEnabled()) blocks.push_back("all of the world's input");
        if (!input->ArePointerEventsActive()) blocks.push_back("the world's clicks");
        if (!input->IsMovementActive()) blocks.push_back("the camera");
    }
    return Join(blocks, ", ");
}

std::string DescribeSpeech(Driver&) {
    const auto* view = Scenes::FindComponent<BaseDialogueView>();
    return view ? view->Object().Name() : "";
}

std::string DescribeBoard(Driver& driver) {
    // Outside the match-3 scene the answer is empty, and IsPlayable isn't asked.
    if (Scenes::Active().Name() != EnumName(SceneType::Match3)) return {};
    return Format("level {0}, {1}", AppModel::Level, driver.IsPlayable() ? "takes a move" : "locked");
}

std::string DescribeComplaints(Driver& driver) { return Join(driver.Complaints.Unexpected(), "\n    "); }

/// What a failure tells of the game. Whatever can keep a player waiting has a row; an empty answer is left
/// out.
constexpr std::pair<const char*, std::string (*)(Driver&)> Matters[] = {
    {"Scenes", DescribeScenes},   {"Running steps", DescribeSteps}, {"Native dialog", DescribeDialog},
    {"Windows", DescribeWindows}, {"Input", DescribeInput},         {"Blocked", DescribeBlocks},
    {"Board", DescribeBoard},     {"Dialogue", DescribeSpeech},     {"Complaints", DescribeComplaints},
};

} // namespace

// Plays exactly one frame either way, since Look makes the step itself. With a folder for pictures
// set, each frame whose number divides by 6 is saved: frame 120 becomes 00020.png.
void Driver::PlayFrame() {
    constexpr int FramesPerPicture = 6;
    const bool isFilmed = !_frames.empty() && Clock::FrameCount() % FramesPerPicture == 0;
    if (isFilmed)
        Look().Save(_frames / Format("{0:00000}.png", Clock::FrameCount() / FramesPerPicture));
    else
        FrameLoop::Step(1.0 / Device.FramesPerSecond);
}

// The window is shown just for the one frame that is read back, so a look also moves the game on
// by a frame.
Picture Driver::Look() {
    Window::SetHidden(false);
    FrameLoop::Step(1.0 / Device.FramesPerSecond);
    Window::SetHidden(true);
    return Window::Read();
}

void Driver::PlayFor(double seconds) {
    for (int frames = FramesIn(seconds, *this); frames > 0; --frames) PlayFrame();
}

// Tests the condition after each frame and not before the first. At least one frame is played,
// even for zero seconds.
bool Driver::PlayUntil(const std::function<bool()>& condition, double seconds) {
    for (int frames = std::max(FramesIn(seconds, *this), 1); frames > 0; --frames) {
        PlayFrame();
        if (condition()) return true;
    }
    return false;
}

// A condition that already holds costs no frame. Otherwise it returns once the condition holds, or
// throws through Fail, so callers may rely on it afterwards.
void Driver::Await(const std::string& what, const std::function<bool()>& condition, double seconds) {
    if (!condition() && !PlayUntil(condition, seconds))
        Fail(Format("Waited {0} s in vain for {1}", seconds, what));
}

// The scene's name alone isn't enough, as a loading screen may still cover it.
void Driver::AwaitScene(SceneType scene, double seconds) {
    Await(
        "the scene " + EnumName(scene),
        [&] { return Scenes::Active().Name() == EnumName(scene) && !LoadingScreenViewsRoot::IsCovering(); },
        seconds);
}

SceneObject& Driver::AwaitShown(const Thing& thing, double seconds) {
    Await(thing.Path + " to show", [&] { return Sees(thing); }, seconds);
    return Find(thing);
}

void Driver::AwaitGone(const Thing& thing, double seconds) {
    Await(thing.Path + " to go", [&] { return !Sees(thing); }, seconds);
}

// A step that is already running counts. The subscription catches one that begins and ends between
// two checks, which a look at the running steps would miss.
void Driver::AwaitStep(const std::string& name, double seconds) {
    bool hasBegun = std::ranges::count(RunningStep::All(), name) > 0;
    Subscription listening =
        RunningStep::Begins().Subscribe([&](const std::string& step) { hasBegun |= step == name; });
    Await("the step " + name, [&] { return hasBegun; }, seconds);
}

std::string Driver::Describe() {
    // The rows ask the game's own objects, so they are left alone when it doesn't run.
    if (!_isRunning) return "  The game doesn't run\n";
    std::string text;
    for (const auto& [matter, describe] : Matters)
        if (std::string state = describe(*this); !state.empty())
            text += Format("  {0}: {1}\n", matter, state);
    return text;
}

// Keeps the last 8 deeds for the failure report; the ninth pushes out the oldest.
void Driver::Note(std::string deed) {
    constexpr size_t Remembered = 8;
    QLog::LoggerOf<"Driver">().Info(deed);
    _diary.push_back(std::move(deed));
    if (_diary.size() > Remembered) _diary.pop_front();
}

// Doesn't return: code after a call to it may count on the failed check having passed.
void Driver::Fail(const std::string& why) {
    throw DriverError(
        Format("{0}\n  After: {1}\n{2}", why, Join({_diary.begin(), _diary.end()}, "; "), Describe()));
}

} // namespace Tallow

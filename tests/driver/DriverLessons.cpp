/*
 * Gets lessons out of a test's way or plays them through, depending on TakesLessons. FollowLesson
 * repeats FollowLessonStep while steps keep coming; each round waits for a step, does what its end
 * type asks for and waits until no step is shown.
 */
#include "tests/driver/Driver.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "match3/session/GameController.h"
#include "match3/session/tutorial/TutorialController.h"
#include "platform/core/Files.h"
#include "platform/graphics/Window.h"

namespace Tallow {

// Marks the lessons as finished beforehand, without adding an id that is already in the list. With
// TakesLessons the player's list stays as it is.
void Driver::SkipLessons(UserDataContainer& player) {
    if (TakesLessons) return;
    const auto lessons = DataHolder::Instance().TryGetData<TutorialsData>();
    for (const TutorialData& lesson : lessons->Tutorials)
        if (!std::ranges::count(player.finishedTutorialIds, lesson.Id))
            player.finishedTutorialIds.push_back(lesson.Id);
}

// Puts changed configs in place of the real ones. With TakesLessons just the lessons triggered by
// StartLevel lose their steps; without it all of them do.
void Driver::DropScripts() {
    const std::string folder = "Data/DataPacks/config/common/";
    auto lessons =
        FromJson<TutorialsData>(Files::Read(Files::FindAsset(folder + "tutorial.json").value()).value());
    lessons.EndlessMovesLevel = 0;
    for (TutorialData& lesson : lessons.Tutorials)
        if (!TakesLessons || lesson.TriggerType == TriggerType::StartLevel) lesson.Steps.clear();
    UseAsset(folder + "tutorial.json", ToJson(lessons));
    UseAsset(folder + "colorPolicy.json", "{}");
}

const TutorialStep& Driver::AwaitLessonStep() {
    Await("a step of a lesson", [] { return The<TutorialController>().ShownStep() != nullptr; });
    PlayFor(0.6);
    return *The<TutorialController>().ShownStep();
}

Index2D Driver::TakeLessonBonus(const TutorialStep& step) {
    using enum QuillEngine::BonusType;
    const auto lit = ChooseBonus(step.BonusCellId == 1   ? Hammer
                                 : step.BonusCellId == 2 ? Sledgehammer
                                                         : Basket);
    PlayFor(0.6);
    return step.ActiveCells.empty() ? lit.at(0) : step.ActiveCells[0];
}

void Driver::FollowLessonStep() {
    // A copy, because TakeLessonBonus still reads the step's cells after it has chosen a bonus and
    // played more frames.
    const TutorialStep step = AwaitLessonStep();
    Note("Do the step " + step.DialogTextKey);
    if (step.EndType == EndType::Tap) {
        TapAt(glm::vec2(Window::Size()) / 2.f);
    } else if (step.EndType == EndType::Move && step.HandDirection) {
        Follow("TutorialView/Fingertip");
    } else if (step.EndType == EndType::Move) {
        Play({*step.HandCell, *step.HandCell});
    } else {
        TapAt(PointOfCell(TakeLessonBonus(step)));
        Await("the bonus to be used", [] { return !The<BonusesProvider>().IsActive(); }, 5);
    }
    Await("the end of the step", [] { return !The<TutorialController>().ShownStep(); }, 2);
}

void Driver::FollowLesson() {
    const auto& tutorial = The<TutorialController>();
    // Returns at once if no lesson is active at the start. After the first wait an inactive lesson
    // doesn't end the loop by itself: another step may follow until the board is at rest.
    for (bool hasWaited = false; !IsDecided() && (hasWaited || tutorial.IsTutorialActive());
         hasWaited = true) {
        Await("the lesson to go on", [&] {
            return tutorial.ShownStep() || IsDecided() ||
                   (!tutorial.IsTutorialActive() && Session().IsBoardAtRest());
        });
        if (!tutorial.ShownStep()) return;
        FollowLessonStep();
    }
}

} // namespace Tallow

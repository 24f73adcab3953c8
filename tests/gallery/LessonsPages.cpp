/*
 * Photographs the lessons: the steps of those that begin with a level, the overlay with its arrows
 * and hand, and Hazel beside the board. Steps plays each lesson on its own level and follows it,
 * while the other two pages set the view or publish the events themselves.
 */
#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/session/character/CharacterControllers.h"
#include "platform/core/GameRun.h"
#include "tests/gallery/Gallery.h"
#include "ui/tutorial/TutorialView.h"

using namespace Tallow;

GALLERY_PAGE(Steps) {
    TakesLessons = true;
    // A copy, because the run is ended on the next line and the loop still reads the lessons.
    const TutorialsData all = *DataHolder::Instance().TryGetData<TutorialsData>();
    GameRun::End();
    for (const TutorialData& lesson : all.Tutorials) {
        if (lesson.TriggerType != TriggerType::StartLevel || lesson.LevelScope != 0) continue;
        Quit();
        Start(lesson.TriggerId);
        for (const TutorialStep& step : lesson.Steps) {
            AwaitLessonStep();
            Shoot(Format("{0:000}_{1}", lesson.TriggerId, step.DialogTextKey));
            // step refers into lesson.Steps, so comparing addresses finds the last one. It is
            // pictured but not followed; a step that waits for the rainbow to fill ends its lesson
            // here in the same way.
            if (step.IsWaitingFillRainbow || &step == &lesson.Steps.back()) break;
            FollowLessonStep();
        }
    }
}

GALLERY_PAGE(Overlay) {
    using enum QuillEngine::Direction;
    Start(13);
    auto& view = The<TutorialView>();
    for (const char* element : {"", "Stove", "Sugar", "Tea", "Cookies"}) {
        view.Hide();
        view.Show();
        view.SetDialogPosition({-380, 200});
        view.SetBoostersVisible(!*element);
        view.SetCellElementVisible(element);
        view.SetDialogMessage(LocalizationExtensions::Localize("tutorial_bomb"));
        for (auto direction : {Left, Right, Top, Bottom})
            view.SetArrowDirection(view.Object().LocalToWorld({56, -224, 0}), direction);
        view.SetHandDirection(view.Object().LocalToWorld({392, -224, 0}), {});
        PlayFor(0.5);
        Shoot(*element ? element : "Boosters");
    }
}

GALLERY_PAGE(Hazel) {
    for (auto [level, animation] :
         {std::pair(3, AnimationType::Start), {10, AnimationType::Lose}, {20, AnimationType::Situational2}}) {
        Quit();
        Start(level);
        PlayFor(1);
        EventsBus::Publish(ShowMatch3CharacterEvent{.Value = true, .WithAnimation = animation});
        EventsBus::Publish(ShowCharacterBubbleEvent{animation == AnimationType::Lose});
        PlayFor(animation == AnimationType::Start ? 1 : 5);
        Shoot(EnumName(animation));
    }
    // The game still runs from the last round, so the backdrop doesn't start it again.
    ShowRig("hazel_cook");
    Shoot("cook");
}

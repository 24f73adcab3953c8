/*
 * Draws one cup by its state and plays the teapot's scene for a step just won. Load stores the
 * data and sets the view; a cup that is JustFinished then waits for the scene to load, locks the
 * kitchen, pours, and publishes CupFilledEvent, on which the award follows. A tap opens the start
 * window if the cup is Active and unlocked.
 */
#include "events/kitchen/scene/CookingEventLevelView.h"

#include "framework/events/EventsBus.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "platform/motion/Tween.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "town/windows/start/StartEventLevelWindow.h"
#include "ui/loading/LoadingScreenViews.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventLevelView);

void CookingEventLevelView::Load(CookingEventLevelData data) {
    _levelData = std::move(data);
    SetView();
}

void CookingEventLevelView::SetView() {
    using enum LevelViewState;
    cupSkeletonAnimation->Object().SetActive(false);
    cupSpriteRenderer->SetSprite(_levelData.sprite);
    levelNum->SetValue(std::to_string(_levelData.levelNum));
    levelNum->SetMaterial(_levelData.material);
    // A cup that is JustFinished gets neither number nor border here; its steam and checkmark come
    // later, from Pour.
    levelNum->Object().SetActive(State() == Active || State() == Blocked);
    borderObj->SetActive(State() == Active);
    if (State() == Finished) SetFinished(false);
    if (State() == JustFinished) _sceneLoads = EventsBus::Listen<LoadSceneEvent>([this] { OnSceneLoaded(); });
}

void CookingEventLevelView::OnPointerClick(const PointerEvent&) {
    if (!_isLocked && State() == LevelViewState::Active) OpenWindow();
}

void CookingEventLevelView::OpenWindow() {
    _levelData.openWindowCommand->Execute<StartEventLevelWindowModel>(
        {.Level = _levelData.level,
         .LevelType = _levelData.levelInfoData.LevelType,
         .BuildingType = _levelData.levelInfoData.BuildingType,
         .PackagesData = _levelData.startLevelPackageDatas,
         .Trigger = "manual",
         .WindowTitle = _levelData.title,
         .levelIndex = _levelData.levelNum});
}

void CookingEventLevelView::OnSceneLoaded() {
    _sceneLoads.End();
    Tasks().Run(Fill());
}

// CupFilledEvent goes out whether Pour ended or failed, because the award is shown only in answer
// to it.
Task<> CookingEventLevelView::Fill() {
    EventsBus::Publish(LockUiEvent{true});
    try {
        co_await Pour();
    } catch (...) {
        ReportError(std::current_exception(), "Filling a cup"); // the step is won, and its award waits
    }
    const Subscription unlocking([] { EventsBus::Publish(LockUiEvent{false}); });
    EventsBus::Publish(CupFilledEvent{});
}

Task<> CookingEventLevelView::Pour() {
    while (LoadingScreenViewsRoot::IsCovering()) co_await NextFrame();
    co_await Seconds(1);

    Skeleton& teapot = **teapotSkeletonAnimation;
    teapot.Object().SetActive(true);
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CookingEventTeapotSnd);
    co_await Seconds(teapot.ClipDuration(teapot.ClipName()));
    teapot.Object().SetActive(false);
    SetFinished(true);
    // Leaves the checkmark's 0.6 seconds and the steam's fade of one second time to play before
    // Fill announces the cup.
    co_await Seconds(1);
}

void CookingEventLevelView::SetFinished(bool isAnimated) {
    for (SceneObject* part : {&cupSkeletonAnimation->Object(), &**teaObj, &**checkmarkObj})
        part->SetActive(true);
    // A random moment in the clip, so that the steam of several cups doesn't move in step.
    if (SkeletonTrack* steam = cupSkeletonAnimation->Track())
        steam->Time = Random::Looks().Range(0, steam->Duration);
    if (!isAnimated) return;

    // Starts from nothing, grows to 1.2 in 0.4 seconds and settles at 1 in another 0.2.
    checkmarkObj->SetLocalScale(glm::vec3(0));
    Sequence()
        .Append(Tween::Scale(**checkmarkObj, glm::vec3(1.2f), 0.4f))
        .Append(Tween::Scale(**checkmarkObj, glm::vec3(1), 0.2f));
    Tasks().Run(FadeOut(0, 1, 1));
}

Task<> CookingEventLevelView::FadeOut(float from, float to, float seconds) {
    float value = from;
    for (const double start = Clock::Time(); value != to; co_await NextFrame()) {
        // The fraction is cut at 1, where std::lerp returns exactly the target; without that the
        // loop's test for equality might never be met.
        value = std::lerp(value, to, std::min(float(Clock::Time() - start) / seconds, 1.f));
        cupSkeletonAnimation->Properties().SetFloat("_Transparency", value);
    }
}

} // namespace Tallow

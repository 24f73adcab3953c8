/*
 * Runs the greeting before a level as one coroutine, from filling in the goals to destroying the
 * screen. ScreenGoalsView makes a ScreenGoalInfoView from its template for each goal and finds the
 * words for it. The character is told what to do by events on the bus, so this screen holds no
 * reference to it.
 */
#include "match3/session/screens/Match3StartScreen.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/session/InputUtils.h"
#include "platform/core/Waits.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

using QuillEngine::GameMode;

REGISTER_COMPONENT(ScreenGoalInfoView);
REGISTER_COMPONENT(ScreenGoalsView);
REGISTER_COMPONENT(Match3StartScreen);

void ScreenGoalInfoView::Init(const GoalViewData& goal, std::string description) {
    // A lone apple gets no number: PickApples with a count of 1 leaves the label empty, with 2 it
    // shows "2". Other modes show their 1.
    bool isOnlyApple = goal.GameMode == GameMode::PickApples && goal.Count < 2;
    goalIcon->SetSprite(goal.Sprite);
    goalCountText->SetValue(isOnlyApple ? "" : std::to_string(goal.Count));
    goalDescription->SetValue(std::move(description));
}

void ScreenGoalsView::Init() {
    DIContainerShell::BuildUp(*this);
    for (const GoalViewData& goal : GoalsViewDataProvider->Data())
        infoView->Instantiate(&Object()).Init(goal, LocalizationExtensions::Localize(DescriptionKey(goal)));
}

std::string ScreenGoalsView::DescriptionKey(const GoalViewData& goal) const {
    // A colour goal takes its key from its sprite's name. Without a sprite it falls back to the
    // number like other modes, so a null sprite is not read.
    bool isNamed = goal.GameMode == GameMode::CollectColor && goal.Sprite;
    std::string key = EnumName(goal.GameMode) + "_" + (isNamed ? goal.Sprite->name : std::to_string(goal.Id));
    // The kitchen has words of its own for what looks different there.
    std::string ofKitchen = key + "_cooking_event";
    bool isInKitchen = Progression->Scope() == GameScope::CookingEvent;
    return isInKitchen && !LocalizationContainer::Lacks(ofKitchen) ? ofKitchen : key;
}

Task<> Match3StartScreen::RunAwaitable() {
    constexpr double SecondsToRead = 2.5;
    // The goals come before the pictures are loaded, so that the icons they bring can be loaded
    // too, and "Show" starts only after that wait.
    goals->Init();
    co_await Image::LoadPicturesOf(Object());
    animator->Play("Show");
    EventsBus::Publish(
        ShowMatch3CharacterEvent{.Value = true, .WithAnimation = AnimationType::FixedPreStart});
    EventsBus::Publish(PlayMatch3CharacterAnimationEvent{AnimationType::Start});
    co_await FirstOf(Seconds(SecondsToRead), Until(InputUtils::IsTapped)); // who has read them needn't wait
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = false});
    // Destroying the object before "Hide" has ended would cut the animation short.
    co_await EngineExtensions::PlayAwaitable(animator.Value.Get(), "Hide");
    Object().Destroy();
}

} // namespace Tallow

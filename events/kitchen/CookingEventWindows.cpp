/*
 * Runs the cooking event's windows: the way into the kitchen, the rules, and the farewell that
 * ends the event. Prepare fills in data or settles the event before a window is shown, and the
 * views start a countdown or load a scene. The finish model closes the event when its window
 * opens, while the way back to the town waits until that window is hidden.
 */
#include "events/kitchen/CookingEventWindows.h"

#include "data/progress/AppModel.h"
#include "events/kitchen/town/CookingEventIconController.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "ui/Match3CharacterEvents.h"
#include "ui/loading/LoadingScreenViews.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventIntroWindowView);
REGISTER_COMPONENT(CookingEventInfoWindowView);
REGISTER_COMPONENT(CookingEventFinishWindowView);

void CookingEventTimedWindowView::OnShow() {
    BaseWindowView::OnShow();
    _countdown =
        CountDown(*Timers, **timerText, viewData.end, TimeLeft::Padded, [this] { HideClick_Handler(); });
}

// The countdown's callback uses this window, so it is ended before the window goes.
void CookingEventTimedWindowView::OnHide() {
    _countdown.End();
    BaseWindowView::OnHide();
}

void CookingEventIntroWindowView::OnAwake() {
    okBtn->AddListener(Bind(this, &CookingEventIntroWindowView::StartCookingEvent));
}

void CookingEventIntroWindowView::OnShow() {
    startBtnText->SetValue(viewData.startBtn);
    CookingEventTimedWindowView::OnShow();
}

void CookingEventIntroWindowView::StartCookingEvent() {
    HideClick_HandlerWithoutHud();
    LoadSceneCommands->Get<LoadCookingEventSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
        BuildingType::Kitchen, Initers->CookingEvent());
}

// The label is chosen before the event is marked as shown; the other way round, a first visit
// would already be offered to continue.
void CookingEventIntroWindowModel::Prepare() {
    CookingEventData& saved = UserData->cookingEventData;
    const int id = CookingEvent->CurrentEventId();
    viewData.startBtn = LocalizationExtensions::Localize(
        saved.IsShown(id) ? "continue_button_key" : "cooking_event_intro_window_start_button");
    if (!saved.IsShown(id)) saved.ShowEvent(id);
}

// The character comes back however the window was closed, by the player or by the countdown.
void CookingEventInfoWindowView::OnHide() {
    CookingEventTimedWindowView::OnHide();
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = true, .WithAnimation = AnimationType::Idle});
}

void SayFarewell(const CookingEventProvider& provider, IOpenWindowCommand& windows) {
    if (LoadingScreenViewsRoot::IsCovering()) return;
    if (!provider.IsEventFinished() && !WindowsController::IsOpened<CookingEventFinishWindowModel>())
        windows.Execute<CookingEventFinishWindowModel>();
}

void CookingEventFinishWindowView::OnAwake() {
    _ok->AddListener([this] { HideClick_Handler(); });
}

// Outside the kitchen only the icon is refreshed, if its controller exists. In the kitchen the map
// is loaded, at the building of the current level.
void CookingEventFinishWindowView::OnHide() {
    BaseWindowView::OnHide();
    if (MapProgression->Scope() != GameScope::CookingEvent) { // in the town, the next event may begin
        if (auto* town = DIContainerShell::GetControllerByBaseType<CookingEventIconController>())
            town->UpdateStatus();
        return;
    }
    LoadSceneCommands->Get<LoadMapSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
        LevelInfo->Info().BuildingType, Initers->MapAfterGame(AppModel::Level, true));
}

// The order matters: the award and its source are read from the current event, so they are dealt
// with before FinishEvent. With no award left, the event is simply cleared and finished.
void CookingEventFinishWindowModel::Prepare() {
    if (const auto award = CookingEvent->GetAwards()) {
        Content->PickUpAward(*award, AwardSourceOf(*CookingEvent));
        award->Callback();
    }
    Match3Progression->ClearEvent();
    CookingEvent->FinishEvent();
}

} // namespace Tallow

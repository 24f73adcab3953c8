/*
 * Runs a visit to the kitchen as a chain of events. Once the scene has loaded, it notes whether a
 * cup waits for the teapot and starts the timer. A filled cup brings the award; when the award's
 * screen closes, the player goes on or, after the last step, gets the wish, whose closing leads to
 * the town. _isCelebrating keeps the timer from ending the visit during that chain, and both ways
 * out meet in ReturnToMap.
 */
#include "events/kitchen/scene/CookingEventController.h"

#include "data/progress/AppModel.h"
#include "data/resources/CookingEventLevelsContainer.h"
#include "events/EventCountdown.h"
#include "events/kitchen/CookingEventEnd.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Random.h"
#include "town/awards/MapAwards.h"
#include "town/awards/screens/CookingEventScreenView.h"
#include "town/windows/start/StartEventLevelWindow.h"
#include "ui/loading/LoadingScreenViews.h"

namespace Tallow {

void CookingEventController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void CookingEventController::OnStart() {
    _sceneLoads = EventsBus::Listen<LoadSceneEvent>([this] {
        _sceneLoads.End();
        TryFinish();
    });
    _screenCloses = EventsBus::Listen<AwardScreenHideEvent>([this] { OnScreenViewClosed(); });
    _locks = EventsBus::Listen<LockUiEvent>([this](const LockUiEvent& e) { SetUiActivity(!e.IsLocked); });
    _filledCups = EventsBus::Listen<CupFilledEvent>([this] { ShowAward(); });
    // The level info goes first, since Levels->Init copies LevelInfo->Info() into the data of the
    // cups.
    SetLevelInfo();
    Levels->Init(CookingEvent->GetLevels());
}

void CookingEventController::OnStop() {
    for (Subscription* one : {&_sceneLoads, &_screenCloses, &_locks, &_filledCups, &_ticks}) one->End();
}

void CookingEventController::SetLevelInfo() {
    // Capped at the number of steps, so that a progression past the last step still asks for the
    // last one's difficulty.
    const int step = std::min(Progression->GetLastLevel(), CookingEventProvider::StepsCount);
    const LevelType type = CookingEventLevelsContainer::Instance()->GetDifficulty(std::to_string(step));
    LevelInfo->SetInfo({BuildingType::Kitchen, type, CookingEvent->CurrentLevel()});
}

void CookingEventController::TryFinish() {
    _isCelebrating = Levels->HasCupToFill();
    StartTimer();
    if (_isCelebrating && CookingEvent->IsAllLevelsCompleted()) ChooseWish();
}

void CookingEventController::SetUiActivity(bool isActive) {
    isActive ? Levels->UnlockClick() : Levels->LockClick();
    Input->SetInputActive(isActive);
}

// ---- The time ----

void CookingEventController::StartTimer() {
    _end = EndOfCurrent(*CookingEvent);
    if (_end() > ServerTime::UtcNow()) TimerPanel->UpdateTime(_end());
    _ticks = Timers->OnSecondTick.Subscribe([this] { Tick(); });
}

void CookingEventController::Tick() {
    const DateTime now = ServerTime::UtcNow(), end = _end();
    // With an end at 12:00:00 and a tick at 12:00:03 the panel gets 12:00:03, not a moment that
    // has passed.
    TimerPanel->UpdateTime(std::max(end, now));
    // While the change of scenes that brought him is under way, another would be dropped.
    if (end <= now && !_isCelebrating && !LoadingScreenViewsRoot::IsCovering()) ReturnToMap();
}

void CookingEventController::ReturnToMap() {
    // Both a tick and a closed screen can lead here; the exchange lets the first call through and
    // turns back the rest.
    if (std::exchange(_isLeaving, true)) return;
    LoadSceneCommands->Get<LoadMapSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
        LevelInfo->Info().BuildingType, Initers->MapAfterGame(AppModel::Level, false));
}

// ---- After a won step ----

void CookingEventController::ShowAward() {
    const auto awards = CookingEvent->GetAwards();
    _isCelebrating = awards.has_value();
    if (!awards) return;
    SetUiActivity(false);
    const auto award = MapAwardsFactory::Build<EventAward>(*awards);
    award->SetSource(AwardSourceOf(*CookingEvent));
    Tasks().Run(award->ShowAsync());
}

void CookingEventController::OnScreenViewClosed() {
    _isCelebrating = CookingEvent->IsAllLevelsCompleted();
    if (!_isCelebrating) {
        SetUiActivity(true);
        return StartTimer();
    }
    // Replaces the handler for the same event, so that the cookie's closing leads to the town
    // instead of coming back here.
    _screenCloses = EventsBus::Listen<AwardScreenHideEvent>([this] { ReturnToMap(); });
    // TryFinish has already chosen if the scene loaded with all steps completed; a second choice
    // would record another wish for the same event.
    if (_wishText.empty()) ChooseWish();
    auto& cookie = AwardScreens->Build<CookingEventScreenView>();
    cookie.SetText(_wishText);
    Tasks().Run(cookie.ShowAsync());
}

void CookingEventController::ChooseWish() {
    const auto [text, id] = GetTextAndLocaleId();
    _wishText = text;
    UserData->cookingEventData.SetWishId(CookingEvent->CurrentEventId(), id);
}

std::pair<std::string, int> CookingEventController::GetTextAndLocaleId() const {
    const std::vector<int> used = UserData->cookingEventData.GetUsedWishes();
    std::vector<int> fresh;
    for (int id = 1; id <= WishesCount; ++id)
        if (!std::ranges::count(used, id)) fresh.push_back(id);
    Random& random = Random::Looks();
    // With wishes 1 to 48 used, fresh is {49, 50} and the draw is an index, 0 or 1; with all 50
    // used, it is 1 plus 0 to 49.
    const int id =
        fresh.empty() ? 1 + random.Next(WishesCount) : fresh[size_t(random.Next(int(fresh.size())))];
    return {LocalizationExtensions::Localize(Format("fortune_cookies_prediction_{0}", id)), id};
}

} // namespace Tallow

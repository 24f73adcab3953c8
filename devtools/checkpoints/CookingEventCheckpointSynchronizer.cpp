#include "devtools/checkpoints/CookingEventCheckpointSynchronizer.h"

#include "devtools/checkpoints/CookingEventDebugView.h"

namespace Tallow {

void CookingEventCheckpointSynchronizer::OnInjected() {
    BaseCheckpointSynchronizer::OnInjected();
    CookingEventDebugView::SetEventInfo(CookingEvent->ActualEventId(), CookingEvent->GetLevels());
    CookingEventDebugView::SetLevelInfo(MapProgression->GetCurrentLevel());
}

bool CookingEventCheckpointSynchronizer::CheckIfLevelRelevant(int level) const {
    const bool isRelevant = level >= 1 && level <= int(CookingEvent->GetLevels().size());
    if (!isRelevant) Log().Error(Format("Level {0} does not exist in the current cooking event!", level));
    return isRelevant;
}

void CookingEventCheckpointSynchronizer::ReloadKitchen() {
    LoadSceneCommands->Get<LoadCookingEventSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
        BuildingType::Kitchen, Initers->CookingEvent());
}

void CookingEventCheckpointSynchronizer::Reset() {
    ForgetCheckpoints();
    ForgetCookingEvent();
    ReloadKitchen();
}

void CookingEventCheckpointSynchronizer::SetCurrentEvent() {
    if (CookingEvent->FakeEventId == CookingEventProvider::NoFake) return Log().Warn("Already set!");
    ChooseEvent(CookingEventProvider::NoFake);
}

void CookingEventCheckpointSynchronizer::ChooseEvent(int fakeEventId) {
    CookingEvent->FakeEventId = fakeEventId;
    CookingEvent->CheckSuitableEvents();
    ReloadKitchen();
}

} // namespace Tallow

/*
 * Makes the town ready for a level: stores what the level is, wakes workers, settles open account
 * matters, frees the input and announces the task. The work is split in time. OnInit stores the
 * level and clears the additional info while the queue is built; the details are filled in only
 * when the step for them has its turn.
 */
#include "town/events/LevelProcessors.h"

#include "toolkit/input/InputSystem.h"
#include "town/hud/task/LevelTaskController.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

void OnLevelOpenedLevelEventProcessor::OnInit(const DataFields& fields) {
    LevelInfo->SetAdditionalInfo({});
    try {
        LevelInfo->SetInfo({fields.Enum<BuildingType>(1), fields.Enum<LevelType>(0), currentLevel});
    } catch (...) { // the play button still has to lead to this level
        LevelInfo->SetInfo({BuildingType::Gardenbed, LevelType::Default, currentLevel});
        // Thrown on after the fallback is stored, so the record still counts as unreadable: the
        // event gets no step, and no worker is woken.
        throw;
    }
    WakeWorkers(fields.Enum<BuildingType>(1));
}

void OnLevelOpenedLevelEventProcessor::WakeWorkers(BuildingType building) {
    const WorkersData& saved = UserDataContainer->workersData;
    for (const auto& entry : Workers->Workers()) {
        IWorker& worker = *entry.second;
        const int id = worker.WorkerInfo().GetId();
        const bool isDue = worker.WorkerInfo().ForBuilding == building
                               ? saved.IsOpenWorkerWindowTutorialShown(id)
                               : saved.Workers().contains(id);
        // A worker who is merely due is left alone if already active, while an eternal one is
        // initialised either way. Each is guarded, so one failure doesn't keep the rest asleep.
        if ((isDue && !worker.Active()) || saved.IsWorkerEternal(id))
            Guarded("Waking a worker", [&] { worker.Init(); });
    }
}

Task<> OnLevelOpenedLevelEventProcessor::ExecuteView() {
    std::optional<SynchronizationResult> conflict = co_await Synchronization->TakeConflict();
    // Read after the wait but before the conflict is settled, so settling can't change which
    // platform is finished below.
    SignInPlatform bound = UserDataContainer->generalData.WasBindPlatform();
    Log().Info(Format("synchronizationResult: {0}", conflict || Synchronization->Result()));
    Log().Info(Format("wasBindPlatform {0} level: {1}", EnumName(bound), currentLevel));
    if (conflict) co_await SettleConflict(std::move(*conflict));
    // A login is resumed only if no bind is marked as pending. Whichever platform comes out of
    // this goes on to FinishBind; None ends the step.
    if (bound == SignInPlatform::None) bound = co_await SocialService->ResumeLogin();
    if (bound != SignInPlatform::None) co_return co_await FinishBind(bound);
    Log().Info(Format("callback, FbDecorator {0}, AppleDecorator {1} ", SignIns->Fb->IsLoggedIn(),
                      SignIns->Apple->IsLoggedIn()));
}

Task<> OnLevelOpenedLevelEventProcessor::SettleConflict(SynchronizationResult conflict) {
    if (!conflict.CloudData.HasState()) co_return Log().Error("synchronizationResult.CloudData == null");
    if (co_await SelectProfileCommand->Execute(std::move(conflict))) co_return;
    // The condition never holds, so the queue stays at this step and no later event starts in a
    // town that is about to go.
    co_await Until([] { return false; }); // the reload ends this visit
}

Task<> OnLevelOpenedLevelEventProcessor::FinishBind(SignInPlatform platform) {
    // The mark is removed and saved before the result is handled. If handling it ends the visit,
    // the next one doesn't finish the same bind again.
    UserDataContainer->generalData.SetWasBindPlatform(SignInPlatform::None);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
    Completion<> townStays;
    // The step ends only when this callback is called; until then the queue waits here.
    SocialService->HandleBindResult(platform, [townStays] { townStays.Set(); });
    co_await townStays;
}

void LevelDetailsEventProcessor::OnInit(const DataFields& fields) {
    _contentType = fields.Enum<LevelWindowContentType>(0);
    LevelInfo->SetAdditionalInfo({});
}

Task<> LevelDetailsEventProcessor::ExecuteView() {
    Log().Info("ExecuteView callback");
    EventsBus::Publish(ChangeLevelTaskEvent{Rewards->BuildLevelRewardContainer(currentLevel)});
    LevelInfo->SetAdditionalInfo({_contentType, data.ImageName});
    co_return;
}

Task<> UnlockInterfaceLevelEventProcessor::ExecuteView() {
    EventsBus::Publish(ShowHudEvent{true});
    // Lifts the block that the queue's controller set in its OnStart, which would otherwise last
    // until the queue has ended.
    EventsBus::Publish(BlockInputClickEvent{false});
    EventsBus::Publish(BlockInputMovementEvent{false});
    co_return;
}

Task<> ShowLevelTaskEventProcessor::ExecuteView() { co_return EventsBus::Publish(ShowLevelTaskEvent{}); }

void SendTutorAnalyticsEventProcessor::OnInit(const DataFields& fields) {
    // Both the step number and the reason are required, and further fields are ignored. Throwing
    // here keeps the event out of the queue.
    if (fields.Count() < 2) throw ArgumentError("wrong parameters from tutorial event");
    _step = fields.Int(0);
    _reason = fields[1];
}

} // namespace Tallow

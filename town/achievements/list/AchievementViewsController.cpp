/*
 * Makes a row for each achievement, fills it from the saved progress and the session's unwatched
 * stages, and takes a click through to its award. A claim plays the row's farewell, closes the
 * window if it is open and gives the award; only then does it reopen the window or publish
 * AwardCallNextEvent. Rows and achievements are paired by index, so Init and Update must walk the
 * same list in the same order.
 */
#include "town/achievements/list/AchievementViewsController.h"

#include "framework/events/EventsBus.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteGetters.h"
#include "ui/awards/AwardEvents.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

void AchievementViewsController::Init(SceneObject& root) {
    _views.clear();
    for (const AchievementData& achievement : Definitions->Achievements()) {
        auto& view = EngineExtensions::InstantiateFromResources<AchievementView>(
            &root, "Map/UI/Items/Achievements/AchievementItem");
        view.Object().SetName(Format("Achievement {0}", achievement.Id));
        view.Init([self = Handle(this), &view] {
            if (self) self->OnAwardClick(view);
        });
        _views.push_back(&view);
    }
}

AchievementItemsViewProps AchievementViewsController::Update(int achievementId) {
    AchievementItemsViewProps props{.TotalCount = int(_views.size())};
    for (size_t i = 0; i < _views.size(); ++i) {
        const AchievementData& achievement = Definitions->Achievements()[i];
        _views[i]->SetData(GenerateViewData(achievement));
        if (achievement.Id == achievementId) props = {int(i), props.TotalCount, _views[i]->Height()};
    }
    return props;
}

void AchievementViewsController::OnFocusedOnProgressedItem() {
    for (const auto& view : _views) view->ActivateNextStar();
}

AchievementViewData AchievementViewsController::GenerateViewData(const AchievementData& achievement) const {
    // Comes first, as it may raise the stage that is read below.
    Progress->RecalculateStageValue(achievement);
    const std::vector<int>& thresholds = achievement.StageValues;
    const int total = int(thresholds.size());
    const int done = Progress->GetAchievementStage(achievement.Id) + 1;
    const int unwatched = Unwatched->UnwatchedCurrentSessionAchievements.ValueOr(achievement.Id, {}).Steps;
    if (unwatched > done) Log().Error(Format("stage < 0, unwatchedAchievement.Steps: {0}", unwatched));
    // Of 3 done with 2 unwatched, 1 is shown, and the row aims at thresholds[1]; more unwatched
    // than done shows none.
    const int shown = std::max(0, done - unwatched);
    // The available awards come to done less given: of 5 stages with 3 done and 1 given, 4 + 3 - 5
    // = 2.
    return {.AchievementId = achievement.Id,
            .Title = LocalizationExtensions::Localize(achievement.Title),
            .Description = Format(LocalizationExtensions::Localize(achievement.Description),
                                  shown < total ? thresholds[size_t(shown)] : 0),
            .Progress =
                AchievementsUtils::LocalProgress(GetCurrentProgress(achievement, done), thresholds, shown),
            .DoneSteps = done,
            .TotalSteps = total,
            .UnwatchedSteps = done - shown,
            .AwardsAvailable = Awards->AwardsAvailable(achievement.Id, total) + done - total,
            .AchievementIcon = AchievementSpriteGetter::GetAchievementSprite(achievement.IconTemplate)};
}

int AchievementViewsController::GetCurrentProgress(const AchievementData& achievement, int doneSteps) const {
    const auto* unwatched = Unwatched->UnwatchedCurrentSessionAchievements.TryGet(achievement.Id);
    if (!unwatched) return Progress->GetProgress(achievement.Id);
    const int beforeLevel = Unwatched->CurrentLevelAchievements.ValueOr(achievement.Id, 0);
    // The recorded value serves only until one of the new stages is claimed; after that it lies
    // too far back.
    if (beforeLevel != 0 && !unwatched->Appeared) return beforeLevel;
    // Starts from the last watched threshold: with 10, 20 and 50, 3 done and 1 unwatched, that is
    // 20, and the bar stands at 20 / 50.
    return doneSteps <= 1 ? 0
                          : achievement.StageValues[size_t(std::max(0, doneSteps - unwatched->Steps - 1))];
}

void AchievementViewsController::OnAwardClick(AchievementView& view) {
    // Its row may be out of date while the window leaves.
    if (IsClaiming() || Progress->GetPendingAwardsCount(view.Data().AchievementId) <= 0) return;
    _claim = Runner->Run(OnViewClick(view));
}

Task<> AchievementViewsController::OnViewClick(AchievementView& view) {
    // A copy, since a new config pack can replace the list during the waits below. ClaimUnwatched
    // borrows it too.
    const AchievementData achievement = Definitions->Get(view.Data().AchievementId);
    co_await view.PlayClaim();
    EventsBus::Publish(AwardGivingEvent{});
    Analytics->LogAchievementClaimEvent(achievement.Id, "popup(manual)");
    if (WindowsController::IsOpened<HomeWindowModel>()) co_await CloseWindowCommand->ExecuteAwaitable();

    std::optional<int> next;
    if (Unwatched->UnwatchedCurrentSessionAchievements.contains(achievement.Id))
        next = co_await ClaimUnwatched(achievement);
    else
        co_await Awards->GetAwardsAwaitable(achievement);

    if (next)
        OpenWindowCommand->Execute<HomeWindowModel>(*next);
    else
        EventsBus::Publish(AwardCallNextEvent{});
}

Task<std::optional<int>> AchievementViewsController::ClaimUnwatched(const AchievementData& achievement) {
    const int id = achievement.Id;
    // Stages count from 0, so the number of presents given is the first stage still to claim. On
    // false the session keeps its entry, and the window isn't opened again.
    if (!co_await Awards->GetAwardAwaitable(achievement, Progress->GetGivenPresentsCount(id)))
        co_return std::nullopt;

    auto& session = Unwatched->UnwatchedCurrentSessionAchievements;
    // Looked up after the wait, as the session may change meanwhile. 2 steps become 1 and the same
    // achievement returns; 1 becomes 0, and the first of the others is next.
    if (UnwatchedAchievement* unwatched = session.TryGet(id); unwatched && --unwatched->Steps > 0) {
        unwatched->Appeared = true;
        co_return id;
    }
    session.erase(id);
    co_return session.empty() ? std::nullopt : std::optional(session.begin()->first);
}

} // namespace Tallow

/*
 * Builds the data of the town's start window, keeps its two helper slots current and runs its
 * lessons in turn. Init gathers the view's data; Show then starts two tasks, one that redraws the
 * slots when the worker's state changes and one that teaches. Each lesson first waits for the
 * window to be in view. The booster lesson keeps its progress in _packageType and
 * _isBoosterChosen, which Hide shares to end it.
 */
#include "town/windows/start/StartLevelWindowModel.h"

#include "framework/helpers/EngineExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Waits.h"
#include "town/boosters/BoosterTutorialCommands.h"

namespace Tallow {

static Color GetTextColor(LevelType type) {
    using EngineExtensions::GetColor;
    if (type == LevelType::Default) return GetColor(123, 79, 32, 256);
    return type == LevelType::Hard ? GetColor(105, 44, 43, 256) : GetColor(134, 43, 104, 256);
}

void StartLevelWindowModel::Init() {
    BaseWindowModelWithData::Init();
    Analytics->LobbyOpen(modelData.Trigger);
    const std::string title =
        LocalizationExtensions::Localize(Format("{0}_level_title", EnumName(modelData.LevelType)));
    viewData = {{.LevelType = modelData.LevelType,
                 .Level = modelData.Level,
                 .BuildingType = modelData.BuildingType,
                 .HeaderText = Format("{0} {1}", title, modelData.Level),
                 .GoalsViewData = Goals->Data(),
                 .ColorDependentSprites = GetDependentSprites(modelData.LevelType),
                 .PackagesData = InitBoosters(modelData.PackagesData, UnlockedBoosters.Get()),
                 .SelectedPackageId = modelData.SelectedPackageId},
                Slots->GetBuildingSupportData(modelData.BuildingType),
                Slots->GetAdvantageSupportData(modelData.BuildingType),
                GetTextColor(modelData.LevelType)};
}

void StartLevelWindowModel::Show() {
    BaseWindowModelWithData::Show();
    if (viewData.SupportBuildingData.Switching) SwitchState->OnDone();
    Tasks().Run(FollowWorker());
    Tasks().Run(Teach());
}

void StartLevelWindowModel::OnFocus(bool value) {
    BaseWindowModelWithData::OnFocus(value);
    if (value && windowView) ShowSlotsAnew();
}

void StartLevelWindowModel::ShowSlotsAnew() {
    SupportViewData worker = Slots->GetBuildingSupportData(modelData.BuildingType);
    SupportViewData amulet = Slots->GetAdvantageSupportData(modelData.BuildingType);
    // Left set, it would make the slots play their unlocking animation and sound again each time
    // the window regains focus.
    worker.UnlockedOnThisLevel = amulet.UnlockedOnThisLevel = false; // he has seen that
    windowView->ShowSlots(worker, amulet);
}

// Has no end of its own. When the state goes from A to B, Until returns, the slots are redrawn and
// B becomes the state to compare with.
Task<> StartLevelWindowModel::FollowWorker() {
    const auto state = [this] {
        return Workers->GetWorkerState({modelData.BuildingType, WorkerType::Support});
    };
    for (SupportState shown = state();; shown = state()) {
        co_await Until([&] { return state() != shown; });
        if (windowView) ShowSlotsAnew();
    }
}

/// The press that ends the lesson also closes the window, and with that ends its tasks.
void StartLevelWindowModel::Hide() {
    // Comes first, for TeachBooster may be cut off before it reaches its own call; if that one has
    // run, the flag is down and nothing happens here.
    FinishBoosterTutorial();
    BaseWindowModelWithData::Hide();
}

Task<> StartLevelWindowModel::Teach() {
    co_await StartTutorial();
    const auto& packages = viewData.PackagesData;
    const auto fresh = std::ranges::find_if(packages, &StartLevelPackageData::UnlockedOnThisLevel);
    if (fresh != packages.end()) co_await TeachBooster(fresh->PackageType);
    if (modelData.Level == StartLevelWindowView::GuidedLevel) co_await LeadToStartButton();
}

/// A tutorial cuts its hole where the target is at that moment, and shades all else. The press that ends one
/// may have opened another window, which then comes first.
Task<> StartLevelWindowModel::ComeIntoView() {
    co_await Until([this] { return windowView && IsFocused() && windowView->IsOpen(); });
}

// Runs one lesson at most: the amulet's before the worker's, and the switch's last. The switch's
// lesson has the slots turn between its two steps; after either of the others they turn at the
// end, if they were waiting.
Task<> StartLevelWindowModel::StartTutorial() {
    co_await ComeIntoView();
    const BuildingType building = modelData.BuildingType;
    if (viewData.AdvantageData.UnlockedOnThisLevel) {
        co_await Tutorial->ShowAmuletTutorial(building);
    } else if (viewData.SupportBuildingData.UnlockedOnThisLevel) {
        // Noted and saved before the lesson, so that the record doesn't hang on the player seeing
        // it through.
        UserData->workersData.ShowStartWindowTutorial(WorkerInfo{building, WorkerType::Support}.GetId());
        UserData->SaveData(UserDataContainer::OnlyChanged);
        co_await Tutorial->ShowSupportTutorial(building);
    } else if (viewData.SupportBuildingData.SwitchingTutorial) {
        co_await Tutorial->ShowAdvantagesTutorial(0);
        windowView->TutorialAdvantagesSwitchHandler();
        co_await ComeIntoView();
        co_await Tutorial->ShowAdvantagesTutorial(1);
    }
    // Slots that wait for a lesson which another has displaced turn over now.
    if (viewData.SupportBuildingData.SwitchingTutorial &&
        (viewData.AdvantageData.UnlockedOnThisLevel || viewData.SupportBuildingData.UnlockedOnThisLevel))
        windowView->TutorialAdvantagesSwitchHandler();
}

Task<> StartLevelWindowModel::TeachBooster(PackageType type) {
    co_await ComeIntoView();
    // Set before the first log, since LogBoosterStep and LeadToStartButton both read it.
    _packageType = type;
    Tutorial->ShowBoosterTutorial(type);
    windowView->ShowArrow(type);
    LogBoosterStep(0, TutorialReason::start);
    co_await CommandsExecuter::ExecuteAwaitable<ShowBoosterTutorialFirstCommand>(int(type), {});
    LogBoosterStep(0, TutorialReason::finish);
    Tutorial->Hide();

    // From here on a closing window counts as the end of step 1; one closed during step 0 logs no
    // finish.
    _isBoosterChosen = true;
    LogBoosterStep(1, TutorialReason::start);
    co_await LeadToStartButton();
    FinishBoosterTutorial();
}

Task<> StartLevelWindowModel::LeadToStartButton() {
    co_await ComeIntoView();
    windowView->ShowArrowStartButton();
    co_await CommandsExecuter::ExecuteAwaitable<ShowBoosterTutorialSecondCommand>(int(_packageType), {});
    windowView->HideArrow();
}

void StartLevelWindowModel::FinishBoosterTutorial() {
    // Takes the flag down as it reads it, so of the calls from Hide and TeachBooster only the
    // first logs and reports.
    if (!std::exchange(_isBoosterChosen, false)) return;
    LogBoosterStep(1, TutorialReason::finish);
    UnlockedBoosters->OnTutorialDone();
}

void StartLevelWindowModel::LogBoosterStep(int step, const char* reason) {
    constexpr std::array FirstSteps{37, 43, 51}; // by package type
    // Type 1 at step 1 logs 43 + 1 = 44. A type past the end of the table makes at() throw.
    TutorialAnalytics->LogTutorialEvent(FirstSteps.at(size_t(_packageType)) + step, reason);
}

} // namespace Tallow

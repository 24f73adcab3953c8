/*
 * Ties the amulets to the restoring of a town, to the changing of buildings and to the level
 * events. Restoring opens the saved amulets, and a listener fades them while a building changes.
 * One event introduces an amulet on free loan, and another offers it for good; both rely on the
 * activation window for the player's choice.
 */
#include "town/amulets/AmuletsOnTheMap.h"

#include "framework/events/EventsBus.h"
#include "town/hud/OpenM3Button.h"
#include "town/map/buildings/BuildingEvents.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

void AmuletsSaveRestorer::RestoreData(const SavedLevelData& data, int) {
    for (const OpenAmuletLevelEventData& amulet : data.Amulets)
        Guarded("Restoring an amulet", [&] {
            Amulets->OpenAmulet(amulet.BuildingType, amulet.AmuletsCameraData);
            // An amulet that this level has yet to present is opened but left out of sight, for
            // the level event to show.
            if (!ShouldBeViewedOnThisLevel()) Amulets->ShowAmulet(amulet.BuildingType);
        });
}

void AmuletsAnimationsController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void AmuletsAnimationsController::OnStart() {
    // The names run against the eye: FadeIn takes the amulet to alpha 0 and FadeOut brings it back
    // to 1. So a finished change calls FadeOut. Buildings without a model are passed over.
    _updates = EventsBus::Listen<BuildingViewUpdateEvent>([this](const BuildingViewUpdateEvent& event) {
        if (const auto amulet = Amulets->GetModel(event.BuildingType))
            event.Finished ? amulet->FadeOut() : amulet->FadeIn();
    });
}

void OpenAmuletLevelEventProcessor::OnInit(const DataFields& fields) {
    constexpr int UsualSeconds = 3;
    _building = fields.Enum<BuildingType>(0);
    // A missing second field, a 0 or a negative number all give 3 seconds.
    _seconds = fields.Has(1) && fields.Int(1) > 0 ? fields.Int(1) : UsualSeconds;
}

Task<> OpenAmuletLevelEventProcessor::ExecuteView() {
    const bool isGift = _building == BuildingType::Gardenbed;
    // The arrow is still asked for here, as it is at the end of a full introduction.
    if (isGift && !MapProgression->IsNewLevelOpened() && Amulets->IsBought(_building))
        co_return EventsBus::Publish(ShowPlayBtnArrowEvent{});

    LogStep(TutorialReason::start);
    // Must come before the window opens, since OpenAmuletTerms reads this container to choose the
    // free wording and buttons.
    FreeAmulets->Add(int(_building), _building);
    const AmuletDialoguesCommandData scene{
        _building, Texts->Get(EnumName(_building)).IntroDatas, false,
        Amulets->GetCameraData(_building, Buildings->GetBuildingLevel(_building))};
    co_await CommandsExecuter::ExecuteAwaitable<ActivateAmuletDialoguesCommand>(scene, {});
    const ActivateAmuletWindowModelData window{
        .Type = _building, .DisableCloseButton = true, .Source = "map"};
    co_await Windows->ExecuteAndWaitClosed<ActivateAmuletWindowModel>(window);

    // The waking is played here because Buy only records a gift that wasn't opened by a tap.
    co_await Controller->ShowAmuletForTheFirstTime(_building);
    LogStep(TutorialReason::finish);
    if (isGift) co_return EventsBus::Publish(ShowPlayBtnArrowEvent{});
    co_await Seconds(_seconds);
}

void OpenAmuletLevelEventProcessor::LogStep(const char* reason) {
    if (_building == BuildingType::Gardenbed) Analytics->LogTutorialEvent(68, reason);
    if (_building == BuildingType::PoultryYard) Analytics->LogTutorialEvent(73, reason);
}

Task<> PostUnlockedAmuletLevelEventProcessor::ExecuteView() {
    LogStep(TutorialReason::start);
    // Shared with the callback, which runs after the window has closed and may outlast this
    // coroutine.
    const auto isAwake = std::make_shared<bool>(false);
    const ActivateAmuletWindowModelData window{.Type = _building,
                                               .DisableCloseButton = _building == BuildingType::Gardenbed,
                                               .ActivateCallback = [isAwake] { *isAwake = true; },
                                               .Source = "map"};
    // After DelegatedJob the event lasts until AfterWaking calls the callback, at the end of the
    // show. Other exits don't wait, as the flag might then never be set.
    const ExitType exit = co_await Windows->ExecuteAndWaitCloseResult<ActivateAmuletWindowModel>(window);
    LogStep(TutorialReason::finish);
    while (exit == ExitType::DelegatedJob && !*isAwake) co_await NextFrame();
}

void PostUnlockedAmuletLevelEventProcessor::LogStep(const char* reason) {
    if (_building == BuildingType::Gardenbed) Analytics->LogTutorialEvent(70, reason);
    if (_building == BuildingType::PoultryYard) Analytics->LogTutorialEvent(75, reason);
}

} // namespace Tallow

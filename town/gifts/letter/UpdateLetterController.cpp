/*
 * Decides at the start of a visit whether the player is owed a letter about an update, and opens
 * it when its turn in the queue comes. The controller compares the stored version with the
 * client's and publishes an event; the processor answers that event with the window. Outside a
 * first session a stored version is left untouched here, and the window replaces it when the gift
 * is taken.
 */
#include "town/gifts/letter/UpdateLetterController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/Version.h"
#include "server/transport/DefaultServerSettings.h"
#include "town/gifts/letter/UpdateLetterWindow.h"

namespace Tallow {

void UpdateLetterController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void UpdateLetterController::OnStart() {
    GeneralData& general = UserData->generalData;
    const std::string previous = general.PreviousAndroidClientVersion();
    Log().Info(Format("OnStart IsFirstSession: {0}, prevVersion: {1}", general.IsFirstSession(), previous));
    // With nothing to compare against, the current version becomes the baseline, so only a later
    // update brings a letter.
    if (general.IsFirstSession() || previous.empty()) {
        if (const std::string& current = DefaultServerSettings::ClientVersion(); previous != current)
            general.SetPreviousAndroidClientVersion(current);
    } else if (CurrentVersionIsHigher(previous)) {
        EventsBus::Publish(
            InsertIntoQueueEvent{0,
                                 {.Type = LevelEventType::ShowUpdateLetterWindowEvent,
                                  .SortingLayer = SortableQueueLayers::ShowUpdateLetterWindow}});
    }
}

bool UpdateLetterController::CurrentVersionIsHigher(const std::string& prevVersion) try {
    const std::string& current = DefaultServerSettings::ClientVersion();
    Log().Info("CurrentVersionIsHigher ClientVersion: " + current + ", prevVersion: " + prevVersion);
    // Compared as parsed versions, because as plain text "2.10.0" would sort below "2.9.0".
    return ParseVersion(current) > ParseVersion(prevVersion);
} catch (const Exception& error) {
    Log().Info(Format("No letter: {0}", error.what()));
    return false;
}

Task<> ShowUpdateLetterWindowEventProcessor::ExecuteView() {
    return Windows->ExecuteAndWaitClosed<UpdateLetterWindowModel>();
}

} // namespace Tallow

/*
 * Chooses the effect for a window that comes or goes and hands it to the audio executer as a
 * command.
 */
#include "ui/windows/WindowsAudioController.h"

#include "framework/container/DIContainerShell.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {

WindowsAudioController::WindowsAudioController() { DIContainerShell::BuildUp(*this); }

void WindowsAudioController::OnWindowOpening(IWindowModel& model) {
    // This model plays its own clip, so the return keeps the general sound from being heard on top
    // of it.
    if (model.Is<SupportWorkerWindowModel>()) return model.PlayOpenWindowAudioClip();
    const bool isGoodNews =
        model.Is<NewBuildingWindowModel, UnlockAreaWindowModel, UpgradeHouseWindowModel>();
    AudioCommandsExecuter->Execute<PlayEffectCommand>(isGoodNews ? AudioClipNames::UpdateBuildingWindowAppear
                                                                 : AudioClipNames::WindowAppear);
}

void WindowsAudioController::OnWindowClosing() {
    AudioCommandsExecuter->Execute<PlayEffectCommand>(AudioClipNames::WindowDisappear);
}

} // namespace Tallow

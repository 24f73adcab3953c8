/*
 * Listens for loading screens and answers through the shared audio commands, fading out and
 * stopping all sound when one shows and fading in when it goes.
 */
#include "toolkit/audio/AudioPlayerSceneTransister.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "toolkit/audio/AudioCommands.h"

namespace Tallow {

void AudioPlayerSceneTransister::Start() {
    _loadingScreens =
        EventsBus::Listen<LoadingScreenEvent>(Bind(this, &AudioPlayerSceneTransister::OnLoadingScreen));
}

void AudioPlayerSceneTransister::OnLoadingScreen(const LoadingScreenEvent& e) {
    // Not injected: the commands hold the player, which holds this.
    auto commands = DIContainerShell::Container().Resolve<IAudioCommandsExecuter>();
    if (e.Show) {
        commands->Execute<StopPlayerCommand>();
    } else {
        // Both commands act on Master by default; it is cut to 0 first so that the fade has
        // silence to rise from.
        commands->Execute<SetVolumeCommand>(0.f);
        commands->Execute<SetVolumeSmoothlyCommand>(1.f);
    }
}

} // namespace Tallow

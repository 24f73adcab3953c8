#pragma once
#include "framework/container/Dependency.h"
#include "toolkit/audio/AudioCommands.h"
#include "ui/windows/IWindowModel.h"

namespace Tallow {

/// The sounds with which windows come and go.
class WindowsAudioController : public IDependent {
public:
    WindowsAudioController();
    void OnWindowOpening(IWindowModel& model);
    void OnWindowClosing();

private:
    Dependency<IAudioCommandsExecuter> AudioCommandsExecuter{this};
};

} // namespace Tallow

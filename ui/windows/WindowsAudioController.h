#pragma once
#include "framework/container/Dependency.h"
#include "ui/windows/IWindowModel.h"

namespace Tallow {

class IAudioCommandsExecuter;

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

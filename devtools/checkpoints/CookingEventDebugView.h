#pragma once
#include "devtools/checkpoints/ICheckpointSynchronizer.h"
#include "platform/interface/Text.h"
#include "platform/scene/Singletons.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// The tester's panel in the kitchen: which event this is, a way to begin it anew, and the checkpoints.
class CookingEventDebugView : public SingleScript<CookingEventDebugView>, public IDependent {
public:
    // Nothing happens outside the kitchen.
    static void SetEventInfo(int eventId, const std::vector<int>& levels);
    static void SetLevelInfo(int level);

    void OnCreated() override;
    void OnStarted() override;

private:
    Field<Handle<CustomButton>> restartButton{this, "RestartButton"}, levelsButton{this, "LevelsButton"};
    Field<Handle<Text>> restartText{this, "RestartText"}, levelsText{this, "LevelsText"};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<ICheckpointSynchronizer> CheckpointSynchronizer{this};
};

} // namespace Tallow

#include "devtools/checkpoints/CookingEventDebugView.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/DebugBuild.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventDebugView);

void CookingEventDebugView::OnCreated() {
    DebugBuild::IsOn() ? void(InitInstance(false)) : Object().Destroy();
}

void CookingEventDebugView::OnStarted() {
    DIContainerShell::BuildUp(*this);
    levelsButton->AddListener([this] { OpenWindowCommand->Execute<CheckpointsWindowModel>(); });
    restartButton->AddListener([this] { CheckpointSynchronizer->Reset(); });
}

void CookingEventDebugView::SetEventInfo(int eventId, const std::vector<int>& levels) {
    if (!Exists()) return;
    Instance()->restartText->SetValue(Format("Restart event {0}\n{1}-{2}", eventId,
                                             levels.empty() ? 0 : levels.front(),
                                             levels.empty() ? 0 : levels.back()));
}

void CookingEventDebugView::SetLevelInfo(int level) {
    if (Exists()) Instance()->levelsText->SetValue(Format("Levels\ncur:{0}", level));
}

} // namespace Tallow

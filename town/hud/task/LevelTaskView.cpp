/*
 * Plays the task bubble's sound and animations, and makes the bubble on demand. The container puts
 * it below its own object on the first Get and returns that same view for as long as its handle
 * holds.
 */
#include "town/hud/task/LevelTaskView.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "toolkit/audio/AudioCommands.h"

namespace Tallow {

REGISTER_COMPONENT(LevelTaskView);
REGISTER_COMPONENT(LevelTaskViewsContainer);

LevelTaskView::LevelTaskView() : Audio(this) {}

void LevelTaskView::OnCreated() { DIContainerShell::BuildUp(*this); }

void LevelTaskView::Show() {
    Audio->Execute<PlayEffectCommand>("new_task_dlg_appear");
    _animator->Play("Appear");
}

LevelTaskView& LevelTaskViewsContainer::Get() {
    if (!_view)
        _view =
            &EngineExtensions::InstantiateFromResources<LevelTaskView>(&Object(), "Map/UI/HUD/LevelTaskView");
    return *_view;
}

} // namespace Tallow

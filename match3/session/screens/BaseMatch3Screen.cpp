/*
 * Dependencies are filled in on creation because OnStarted already needs M3GameDetails: the number
 * of the level's type completes the name of the background's sprite.
 */
#include "match3/session/screens/BaseMatch3Screen.h"

#include "framework/container/DIContainerShell.h"
#include "platform/interface/RectTransform.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

void BaseMatch3Screen::OnCreated() { DIContainerShell::BuildUp(*this); }

void BaseMatch3Screen::OnStarted() {
    RectTransform::Of(Object()).Stretch();
    background->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(
        Format("bg_start_m3_{0}", int(M3GameDetails->LevelType()))));
}

} // namespace Tallow

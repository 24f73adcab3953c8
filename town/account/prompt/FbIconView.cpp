/*
 * A tap on the HUD icon runs the sign-in window through `SocialService` again, and `Remove` lets
 * other code take the icon away.
 */
#include "town/account/prompt/FbIconView.h"

#include "framework/container/DIContainerShell.h"
#include "town/account/SocialService.h"
#include "ui/hud/icons/IconPanelContainer.h"

namespace Tallow {

REGISTER_COMPONENT(FbIconView);

void FbIconView::Remove() {
    // The lookup and the handle it yields can both be empty, and then there is nothing to remove.
    const auto panel = DIContainerShell::Container().TryResolve<IconPanelContainer>();
    if (panel && *panel) (*panel)->DestroyViewByType(IconTypes::ForceSocial);
}

void FbIconView::OnCreated() {
    _button->AddListener(
        [this] { Tasks().Run(DIContainerShell::Container().Resolve<SocialService>()->ShowForceWindow()); });
}

} // namespace Tallow

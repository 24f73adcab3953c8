/*
 * Picks one of two configured offsets by the screen's ratio and applies it at the start.
 */
#include "toolkit/controls/ResolutionHelpers.h"

#include "framework/container/DIContainerShell.h"
#include "platform/interface/RectTransform.h"

namespace Tallow {

REGISTER_COMPONENT(ContactUsResolutionHelper);
REGISTER_COMPONENT(ResolutionWindowHelper);

bool ResolutionHelper::IsQuadScreen() {
    DIContainerShell::BuildUp(*this);
    // An exact comparison: 1024 x 768 matches the default, 1025 x 768 does not. The injection
    // above must come first.
    return ResolutionManager->ScreenRatio() == _quadRation;
}

void ContactUsResolutionHelper::OnStarted() {
    RectTransform& rectangle = RectTransform::Of(Object());
    // Read first, so that the top and right margins are kept.
    Edges margins = rectangle.Margins();
    margins.Left = 0;
    margins.Bottom = float(IsQuadScreen() ? *_quadBottomOffset : *_normalBottomOffset);
    rectangle.SetMargins(margins);
}

void ResolutionWindowHelper::OnStarted() {
    RectTransform::Of(Object()).SetPosition({0, IsQuadScreen() ? *_quadOffset : *_normalOffset});
}

} // namespace Tallow

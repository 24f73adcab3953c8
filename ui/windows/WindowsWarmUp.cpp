#include "ui/windows/WindowsWarmUp.h"

#include "framework/container/DIContainerShell.h"
#include "platform/graphics/textures/AtlasPage.h"

namespace Tallow {

void WindowsWarmUpCommand::Execute() {
    DIContainerShell::BuildUp(*this);
    AtlasPage::SetLoadsAhead(false); // the pictures come with the first opening
    const Subscription atEnd([] { AtlasPage::SetLoadsAhead(true); });
    for (std::string_view window : WindowsWarmUpContainer->Windows)
        if (const char* path = WindowModelsFactory->TemplateOf(window)) WindowViewsContainer->Get(path);
}

} // namespace Tallow

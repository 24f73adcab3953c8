/*
 * Asks the view container for the plain view of each listed window; names without a template are
 * skipped.
 */
#include "ui/windows/WindowsWarmUp.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

void WindowsWarmUpCommand::Execute() {
    DIContainerShell::BuildUp(*this);
    for (std::string_view window : WindowsWarmUpContainer->Windows)
        if (const char* path = WindowModelsFactory->TemplateOf(window)) WindowViewsContainer->Get(path);
}

} // namespace Tallow

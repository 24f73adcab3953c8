/*
 * Looks up by name what was registered for a window. An unknown name gives null from either
 * lookup, but only `Make` logs it, and the `Build` methods pass that null on.
 */
#include "ui/windows/WindowModelsFactory.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

const char* WindowModelsFactory::TemplateOf(std::string_view window) const {
    const auto maker = _makers.find(window);
    return maker == _makers.end() ? nullptr : maker->second.TemplatePath;
}

std::shared_ptr<IWindowModel> WindowModelsFactory::Make(std::string_view window) const {
    if (const auto maker = _makers.find(window); maker != _makers.end()) return maker->second.Make();
    Log().Warn("There is no maker of " + std::string(window));
    return nullptr;
}

} // namespace Tallow

#include "platform/scene/Method.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {
namespace {

using Methods = std::multimap<std::string, bool (*)(Component&), std::less<>>;
Methods& All() {
    static Methods methods;
    return methods;
}

} // namespace

bool ComponentMethod::Register(std::string name, bool (*call)(Component&)) {
    All().emplace(std::move(name), call);
    return true;
}

void ComponentMethod::Call(SceneObject& object, std::string_view name) {
    auto [first, last] = All().equal_range(name);
    for (Component* component : object.Components())
        for (auto method = first; method != last; ++method)
            if (method->second(*component)) return;
    QLog::LoggerOf<"Scene">().Warn("No component of " + object.Path() + " has a method " + std::string(name));
}

} // namespace Tallow

#include "app/dependencies/SceneDependencies.h"
#include "app/player/PlayerIniter.h"
#include "framework/logging/LogIniter.h"
#include "platform/core/Text.h"
#include "platform/graphics/Window.h"
#include "platform/scene/Scenes.h"

#include <iostream>
#include <malloc.h>

using namespace Tallow;

/// Takes `--level N`; tells whether that was all.
static bool ReadArguments(int count, char** arguments) {
    for (int i = 1; i < count; i += 2) {
        if (std::string_view(arguments[i]) != "--level" || i + 1 == count) return false;
        PlayerPath::Level = ParseInt(arguments[i + 1]);
    }
    return true;
}

int main(int count, char** arguments) try {
    if (!ReadArguments(count, arguments)) {
        std::cerr << "tallowmere [--level N]\n";
        return 2;
    }
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // what loading a picture needs for a moment goes back to the system
    SetUpLog();
    SetDependenciesBuilders();
    Window::Open({.fitsDesktop = true});
    Scenes::Load(EnumName(SceneType::Player));
    Window::Run();
    AppScope().Clear();
    Scenes::Clear();
    DIContainerShell::Clear();
    Window::Close();
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}

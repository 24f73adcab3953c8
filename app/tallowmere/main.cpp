#include "app/Application.h"
#include "framework/logging/LogIniter.h"
#include "platform/core/Text.h"
#include "platform/graphics/Window.h"

#include <iostream>
#include <malloc.h>

using namespace Tallow;

int main(int count, char** arguments) try {
    std::optional<int> level;
    if (count == 3 && std::string_view(arguments[1]) == "--level") {
        level = ParseInt(arguments[2]);
    } else if (count > 1) {
        std::cerr << "tallowmere [--level N]\n";
        return 2;
    }
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // what loading a picture needs for a moment goes back to the system
    SetUpLog();
    Window::Open({.fitsDesktop = true});
    Application::Start(level);
    Window::Run();
    Application::Quit();
    Window::Close();
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}

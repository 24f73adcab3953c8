#include "platform/graphics/Window.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/Painter.h"
#include "platform/scene/Scenes.h"
#include <SDL.h>
#include <chrono>
#include <thread>

namespace Tallow {
namespace {

struct State {
    glm::ivec2 size = WindowSettings().size;
    glm::ivec4 insets{0};
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    int contextCount = 0;
    Event<const SDL_Event&> input;
    Event<> resized;
    int framesPerSecond = 60;
    bool isQuitting = false;
};

State& The() {
    static State& state = *new State; // textures that outlive the game's end still ask
    return state;
}

Exception Failure(const std::string& what) { return Exception(what + ": " + SDL_GetError()); }

void OpenContext(const WindowSettings& settings) {
    if (!SDL_WasInit(SDL_INIT_VIDEO) &&
        (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || SDL_GL_LoadLibrary(nullptr) != 0))
        throw Failure("Can't use the screen");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);
    const Uint32 flags = SDL_WINDOW_OPENGL | (settings.isResizable ? SDL_WINDOW_RESIZABLE : 0);
    The().window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                    settings.size.x, settings.size.y, flags);
    if (The().window) The().context = SDL_GL_CreateContext(The().window);
    if (!The().context) {
        const Exception failure = Failure("Can't open a window to draw in");
        Window::Close();
        throw failure;
    }
    ++The().contextCount;
}

glm::ivec2 DrawableSize() {
    glm::ivec2 size;
    SDL_GL_GetDrawableSize(The().window, &size.x, &size.y);
    return size;
}

void SetSize(glm::ivec2 size) {
    if (std::exchange(The().size, size) != size) The().resized.Raise();
}

void Follow(Uint8 change) {
    if (change == SDL_WINDOWEVENT_SIZE_CHANGED) SetSize(DrawableSize());
    if (change == SDL_WINDOWEVENT_FOCUS_GAINED) Scenes::SetFocus(true);
    if (change == SDL_WINDOWEVENT_FOCUS_LOST) Scenes::SetFocus(false);
}

} // namespace

void Window::Open(const WindowSettings& settings) {
    Close();
    The().insets = settings.insets;
    if (settings.isDrawing) OpenContext(settings);
    SetSize(settings.isDrawing ? DrawableSize() : settings.size);
}

void Window::Close() {
    if (The().context) SDL_GL_DeleteContext(The().context);
    if (The().window) SDL_DestroyWindow(The().window);
    The().context = nullptr;
    The().window = nullptr;
}

glm::ivec2 Window::Size() { return The().size; }

Rect Window::SafeArea() {
    const glm::vec4 insets = The().insets;
    return Rect::Between({insets.x, insets.w}, glm::vec2(Size()) - glm::vec2(insets.z, insets.y));
}

int Window::Context() { return The().context ? The().contextCount : 0; }

bool Window::Poll() {
    SDL_Event event;
    while (The().window && SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) The().isQuitting = true;
        if (event.type == SDL_WINDOWEVENT) Follow(event.window.event);
        Guarded("Input", [&] { The().input.Raise(event); });
    }
    return The().isQuitting;
}

Event<const SDL_Event&>& Window::Input() { return The().input; }

Event<>& Window::Resized() { return The().resized; }

void Window::Present() {
    if (The().window) SDL_GL_SwapWindow(The().window);
}

Picture Window::Read() {
    if (!IsDrawing()) return Picture(Size(), Color::Black);
    Picture picture = Painter::Read(0, Size());
    for (Color32& pixel : picture.pixels) pixel.a = 255; // nobody sees through the window
    return picture;
}

void Window::Run() {
    using Time = std::chrono::steady_clock;
    The().isQuitting = false;
    Time::time_point last = Time::now();
    while (!Poll()) {
        const Time::time_point now = Time::now();
        // A long pause, as when the window is dragged, must not make one giant step.
        FrameLoop::Step(std::min(std::chrono::duration<double>(now - last).count(), 0.25));
        Present();
        last = now;
        std::this_thread::sleep_until(now + std::chrono::duration_cast<Time::duration>(
                                                std::chrono::duration<double>(1.0 / The().framesPerSecond)));
    }
}

void Window::Quit() { The().isQuitting = true; }

void Window::SetFrameRate(int framesPerSecond) { The().framesPerSecond = std::max(framesPerSecond, 1); }

} // namespace Tallow

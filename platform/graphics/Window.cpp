/*
 * Keeps the one window with its GL context, and plays the game in it. All of it shares the state
 * behind `The()`: `Open` fills it, the events that `Poll` takes change it, and the sizes and
 * places are worked out from it. `Run` repeats `Poll`, a step of the frame loop and `Present`,
 * then sleeps until the next frame is due. With drawing off there is no window: the size comes
 * from the settings, and `Poll` and `Present` have nothing to do.
 */
#include "platform/graphics/Window.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/Painter.h"
#include "platform/scene/Scenes.h"
#include "platform/sound/Speaker.h"
#include <GLES3/gl3.h>
#include <SDL.h>
#include <chrono>
#include <thread>

namespace Tallow {
namespace {

constexpr glm::dvec2 LeastRoom{640, 480}; // in less, texts can't be read

struct State {
    // `shape` is what `Open` was given, and resizing leaves it alone; `size` is the largest of
    // that shape within `outerSize`.
    glm::ivec2 shape = WindowSettings().size, size = shape, outerSize = shape;
    glm::ivec4 insets{0};
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    // Only grows, even across `Close`, so a number kept from an earlier context never fits a later
    // one.
    int contextCount = 0;
    Event<const SDL_Event&> input;
    int framesPerSecond = 60, freezes = 0;
    bool isQuitting = false, isHidden = false;
};

State& The() {
    static State& state = *new State; // textures that outlive the game's end still ask
    return state;
}

Exception Failure(const std::string& what) { return Exception(what + ": " + SDL_GetError()); }

/// The largest size of that shape that has room.
glm::ivec2 Fitted(glm::dvec2 shape, glm::dvec2 room) {
    // The tighter side decides: 1920x1080 in 1600x1200 scales by 0.833 to 1600x900. At least one
    // pixel remains, however little room there is.
    return glm::max(glm::round(shape * std::min(room.x / shape.x, room.y / shape.y)), 1.);
}

glm::ivec2 FirstSize(const WindowSettings& settings) {
    constexpr double Share = 0.9; // the rest is for the frame and the desktop's bars
    SDL_Rect desktop;
    if (!settings.fitsDesktop || SDL_GetDisplayUsableBounds(0, &desktop) != 0) return settings.size;
    // Never larger than asked for. A usable desktop of 1366x728 leaves 1229x655 after the share,
    // which gives 1165x655 for a shape of 1920x1080.
    return glm::min(settings.size, Fitted(settings.size, glm::dvec2(desktop.w, desktop.h) * Share));
}

void OpenContext(const WindowSettings& settings) {
    if (!SDL_WasInit(SDL_INIT_VIDEO) &&
        (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || SDL_GL_LoadLibrary(nullptr) != 0))
        throw Failure("Can't use the screen");
    // These must be set before the window is created, because they choose its pixel format as well
    // as the context.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);
    const glm::ivec2 size = FirstSize(settings);
    The().window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                    size.x, size.y, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
    SDL_EnableScreenSaver(); // the screen goes to sleep when the player's device says so
    if (The().window) The().context = SDL_GL_CreateContext(The().window);
    if (!The().context) {
        // Taken before closing, as further SDL calls may replace the error text. A window that
        // failed to open ends up here too, since it leaves no context.
        const Exception failure = Failure("Can't open a window to draw in");
        Window::Close();
        throw failure;
    }
    ++The().contextCount;
    // For 1920x1080 that is 640x360. A window that opened smaller keeps its size as the least, or
    // SDL would enlarge it.
    const glm::ivec2 least = glm::min(size, Fitted(settings.size, LeastRoom));
    if (Window::HasDisplay()) SDL_SetWindowMinimumSize(The().window, least.x, least.y);
}

glm::ivec2 DrawableSize() {
    glm::ivec2 size;
    SDL_GL_GetDrawableSize(The().window, &size.x, &size.y);
    return size;
}

void SetOuterSize(glm::ivec2 size) {
    // Both sizes change together, and `shape` must be set before.
    The().outerSize = size;
    The().size = Fitted(The().shape, size);
}

void Follow(Uint8 change) {
    // SDL sends this for changes by the player and by the program alike, so full screen comes
    // through here as well.
    if (change == SDL_WINDOWEVENT_SIZE_CHANGED) SetOuterSize(DrawableSize());
    if (change == SDL_WINDOWEVENT_FOCUS_GAINED) Scenes::SetFocus(true);
    if (change == SDL_WINDOWEVENT_FOCUS_LOST) Scenes::SetFocus(false);
    if (change == SDL_WINDOWEVENT_HIDDEN || change == SDL_WINDOWEVENT_MINIMIZED) Window::SetHidden(true);
    if (change == SDL_WINDOWEVENT_SHOWN || change == SDL_WINDOWEVENT_RESTORED ||
        change == SDL_WINDOWEVENT_MAXIMIZED)
        Window::SetHidden(false);
}

void ToggleFullScreen() {
    const bool isFull = SDL_GetWindowFlags(The().window) & SDL_WINDOW_FULLSCREEN;
    // Covers the desktop at its own resolution instead of switching the display's mode.
    SDL_SetWindowFullscreen(The().window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

} // namespace

void Window::Open(const WindowSettings& settings) {
    // Listeners of `Input` and running freezes aren't touched: they carry over to the new window.
    Close();
    The().shape = settings.size;
    The().insets = settings.insets;
    The().isHidden = false;
    if (settings.isDrawing) OpenContext(settings);
    SetOuterSize(settings.isDrawing ? DrawableSize() : settings.size);
}

void Window::Close() {
    if (The().context) SDL_GL_DeleteContext(The().context);
    if (The().window) SDL_DestroyWindow(The().window);
    // Cleared so that closing twice does nothing more; `Open` closes even when nothing is open.
    The().context = nullptr;
    The().window = nullptr;
}

glm::ivec2 Window::Size() { return The().size; }
// The black is split evenly: a screen of 1600x900 in a window of 1600x1200 begins at (0, 150).
glm::ivec2 Window::Origin() { return (OuterSize() - Size()) / 2; }
glm::ivec2 Window::OuterSize() { return The().outerSize; }

glm::vec2 Window::ToScreen(glm::vec2 pixel) {
    // Turns y upwards, then takes off the border. In a 1600x1200 window with a 1600x900 screen,
    // pixel (0, 150) becomes (0, 900), the upper left corner. Points in the black lie below 0 or
    // beyond `Size`.
    return glm::vec2(pixel.x, float(OuterSize().y) - pixel.y) - glm::vec2(Origin());
}

Rect Window::SafeArea() {
    const glm::vec4 insets = The().insets;
    // The insets run left, top, right, bottom, so the lower left corner takes the first and the
    // last.
    return Rect::Between({insets.x, insets.w}, glm::vec2(Size()) - glm::vec2(insets.z, insets.y));
}

int Window::Context() { return The().context ? The().contextCount : 0; }

bool Window::HasDisplay() {
    // Must come first: before video starts SDL has no driver and returns null, from which no
    // `string_view` may be made.
    if (!The().window) return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver != "offscreen" && driver != "dummy";
}

bool Window::IsHidden() { return The().isHidden; }
void Window::SetHidden(bool isHidden) {
    The().isHidden = isHidden;
    Speaker::SetMuted(isHidden);
}

Subscription Window::Freeze() {
    // Counted, so that with two freezes at once the picture moves again only when both have ended.
    ++The().freezes;
    return Subscription([] { --The().freezes; });
}

bool Window::IsFrozen() { return The().freezes > 0; }

void Window::SetIcon(const Picture& picture) {
    // The surface borrows the pixels without copying them, so it has to be freed before the
    // picture goes.
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Color32*>(picture.pixels.data()), picture.size.x,
                                           picture.size.y, 32, picture.size.x * 4, SDL_PIXELFORMAT_RGBA32);
    if (The().window && icon) SDL_SetWindowIcon(The().window, icon);
    SDL_FreeSurface(icon);
}

bool Window::Poll() {
    SDL_Event event;
    // Asked anew for each event, because a listener may close the window.
    while (The().window && SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) The().isQuitting = true;
        if (event.type == SDL_WINDOWEVENT) Follow(event.window.event);
        // Repeats are left out, or holding the key would flip back and forth.
        if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_F11 && !event.key.repeat)
            ToggleFullScreen();
        // Last, so that listeners already find the new size and visibility.
        Guarded("Input", [&] { The().input.Raise(event); });
    }
    return The().isQuitting;
}

Event<const SDL_Event&>& Window::Input() { return The().input; }

void Window::Present() {
    // Without a swap the last picture stays in the window.
    if (!The().window || IsHidden() || IsFrozen()) return;
    SDL_GL_SwapWindow(The().window);
    if (!HasDisplay()) glFinish(); // else nothing waits for the frames, and they pile up
}

Picture Window::Read() {
    if (!IsDrawing()) return Picture(Size(), Color::Black);
    Picture picture = Painter::Read(nullptr);
    for (Color32& pixel : picture.pixels) pixel.a = 255; // nobody sees through the window
    return picture;
}

void Window::Run() {
    using Time = std::chrono::steady_clock;
    // A `Quit` from before must not end this run at once.
    The().isQuitting = false;
    Time::time_point last = Time::now(), due = last;
    while (!Poll()) {
        const Time::time_point now = Time::now();
        // A long pause, as when the window is dragged, must not make one giant step.
        FrameLoop::Step(std::min(std::chrono::duration<double>(now - last).count(), 0.25));
        Present();
        last = now;
        // From when this frame was due, not from when it began: late wakings must not add up to a lost frame.
        due = std::max(due + Time::duration(std::chrono::seconds(1)) / The().framesPerSecond, Time::now());
        // After a slow frame `due` is already now: there is no sleep, and the lost time isn't made
        // up by a burst of frames.
        std::this_thread::sleep_until(due);
    }
}

void Window::Quit() { The().isQuitting = true; }

// At least 1, since `Run` divides by it.
void Window::SetFrameRate(int framesPerSecond) { The().framesPerSecond = std::max(framesPerSecond, 1); }

} // namespace Tallow

#pragma once
#include "platform/core/Delegate.h"
#include "platform/graphics/Rect.h"
#include "platform/graphics/textures/Picture.h"
#include <glm/vec4.hpp>
#include <string>

union SDL_Event;

namespace Tallow {

struct WindowSettings {
    std::string title = "Tallowmere";
    glm::ivec2 size{1920, 1080};
    /// What a notch or round corners hide: pixels at the left, top, right and bottom.
    glm::ivec4 insets{0};
    /// Opens smaller, in the same shape, when the desktop has no room for it.
    bool fitsDesktop = false;
    /// Off: the screen has its size and nothing is ever drawn, loaded or computed for drawing.
    bool isDrawing = true;
};

/// The one window of the game and its drawing context. SDL_VIDEODRIVER=offscreen gives one without a screen.
///
/// The game lays itself out once, as on a phone, so its screen keeps the shape that it was opened in. It
/// grows and shrinks with the window; what the window has beyond that shape stays black. F11 lets it
/// fill the desktop, and gives that back.
class Window {
public:
    /// Opens a window in place of the one that may be open. Throws an Exception when the machine can't.
    static void Open(const WindowSettings& settings);
    static void Close();

    /// Of the screen, in pixels.
    static glm::ivec2 Size();
    /// Where the screen begins in the window, from the lower left.
    static glm::ivec2 Origin();
    /// Of the window itself, and the point of the screen at one of its pixels, which count from the upper
    /// left.
    static glm::ivec2 OuterSize();
    static glm::vec2 ToScreen(glm::vec2 pixel);
    /// The part of it that the player sees whole, from the lower left.
    static Rect SafeArea();
    static bool IsDrawing() { return Context() != 0; }
    /// A number for the drawing context; 0 while drawing is off. What was made in another one is gone.
    static int Context();
    /// Whether it stands on a screen that somebody may look at.
    static bool HasDisplay();
    /// While it is hidden or minimised the game goes on, but no frame is drawn.
    static bool IsHidden();
    static void SetHidden(bool isHidden);
    /// Until that ends, the game goes on behind the last picture.
    static Subscription Freeze();
    static bool IsFrozen();
    static void SetIcon(const Picture& picture);

    /// Hands out what came from the system since the last call; tells whether the player closed the window.
    static bool Poll();
    static Event<const SDL_Event&>& Input();

    /// Shows what was drawn.
    static void Present();
    /// What stands in the window between drawing and the next `Present`.
    static Picture Read();

    /// Plays frames until the player closes the window or `Quit` is called.
    static void Run();
    static void Quit();
    static void SetFrameRate(int framesPerSecond);
};

} // namespace Tallow

#pragma once
#include <glm/vec2.hpp>
#include <span>

namespace Tallow {

/// What became of a finger in this frame.
enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

/// A finger on the screen. Positions are in pixels from the lower left.
struct Finger {
    int Id = 0;
    TouchPhase Phase = TouchPhase::Began;
    glm::vec2 Position{};
    glm::vec2 Delta{};    // since the last frame
    bool IsWheel = false; // stands in for the mouse wheel: only there to pinch
};

/// The fingers on the screen as of this frame, in the order in which they came. The mouse with its button
/// down is finger 0. Nothing is lost when much happens at once: each finger then goes through its phases one
/// frame at a time. When the screen changes its size, the fingers that are down are taken away.
class Touch {
public:
    static std::span<const Finger> Fingers();
    /// The finger, or none when it isn't on the screen.
    static const Finger* Find(int id);
    /// Where the first finger or the mouse is, or was last.
    static glm::vec2 Pointer();
    /// Notches that the mouse wheel was turned in this frame, away from the player.
    static float Wheel();

    /// Off: while a finger is down, further ones aren't noticed.
    static void SetMultiTouch(bool isOn);

    /// On: the game loses the fingers that are down and sees no new ones, nor the wheel. They are `Withheld`
    /// until they are lifted, for what stands above the game.
    static void SetWithheld(bool isOn);
    static std::span<const Finger> Withheld();

    // What a hand does, for scripts and tests; it counts from the next frame on.
    static void Press(glm::vec2 position, int finger = 0);
    static void Move(glm::vec2 position, int finger = 0);
    static void Release(int finger = 0);
    /// The system took the finger away, as when a call comes in.
    static void Cancel(int finger = 0);
    static void TurnWheel(float notches);
    /// Spreads two fingers by so many pixels, or closes them if below zero.
    static void Pinch(glm::vec2 position, float spread);
    /// Lifts all fingers at once and forgets what was to come.
    static void Reset();
};

} // namespace Tallow

/*
 * Plays at random by drawing weighted pranks from a table and letting a random stretch of game
 * time pass after each. The pranks reach the game through the driver, its sandbox and the clock,
 * and take their chances from one shared generator, so an added or reordered draw changes all that
 * follows for a seed. Lost connections outlast the prank that caused them, so Rest should follow
 * before a script goes on in earnest.
 */
#include "tests/driver/Monkey.h"

#include "engine/rules/AutoPlayer.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Button.h"
#include "platform/scene/Scenes.h"
#include "tests/driver/TestSandbox.h"

#include <SDL_keycode.h>

namespace Tallow {

// The weights are shares of their sum, now 119: a tap on a button comes 40 times in 119. Play adds
// them up itself, so an entry can be added here alone.
constexpr Monkey::Prank Monkey::Pranks[] = {
    {20, &Monkey::TapAnywhere}, {40, &Monkey::TapAButton},   {10, &Monkey::TapTwice},
    {15, &Monkey::MakeAMove},   {10, &Monkey::DragAnywhere}, {10, &Monkey::DragAShortWay},
    {3, &Monkey::Pinch},        {2, &Monkey::PressBack},     {3, &Monkey::LookAway},
    {2, &Monkey::PassTime},     {1, &Monkey::SetTheDate},    {3, &Monkey::PullThePlug},
};

void Monkey::Play(int gestures) {
    int sum = 0;
    for (const Prank& prank : Pranks) sum += prank.Weight;
    for (; gestures > 0; --gestures) {
        // The draw walks down the table, less each weight it passes. 65 becomes 45 after the first
        // entry and 5 after the second; 5 is below 10, so TapTwice is done.
        int draw = _random.Next(sum);
        const Prank* prank = Pranks;
        while (draw >= prank->Weight) draw -= prank++->Weight;
        (this->*prank->Do)();
        // One pause in ten may last up to 4 seconds, long enough for animations to go on; the
        // others stay below 0.3, so gestures fall into running ones.
        const bool isPatient = _random.Next(10) == 0;
        _driver.PlayFor(_random.NextDouble() * (isPatient ? 4 : 0.3));
    }
}

void Monkey::Rest() {
    _driver.Sandbox().Unplug(false);
    _driver.GainFocus();
}

glm::vec2 Monkey::AnyPoint() {
    const glm::vec2 size = Window::Size();
    const float x = _random.Range(0, size.x);
    return {x, _random.Range(0, size.y)};
}

void Monkey::TapAnywhere() { _driver.TapAt(AnyPoint()); }

void Monkey::TapAButton() {
    const auto buttons = Scenes::FindComponents<Button>();
    if (buttons.empty()) return TapAnywhere();
    const Sight::Reach reach = Sight::ReachOf(buttons[_random.Next(int(buttons.size()))]->Object());
    // A covered or locked button isn't forced: the tap goes to any point instead.
    _driver.TapAt(reach.Obstacle.empty() ? reach.Point : AnyPoint());
}

void Monkey::TapTwice() {
    const glm::vec2 point = AnyPoint();
    _driver.TapAt(point);
    _driver.TapAt(point);
}

void Monkey::DragAShortWay() {
    const glm::vec2 from = AnyPoint();
    const float length = float(Window::Size().y) / 9;
    constexpr glm::vec2 Ways[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    _driver.DragAt(from, from + Ways[_random.Next(4)] * length, 0.1);
}

void Monkey::DragAnywhere() {
    const glm::vec2 from = AnyPoint();
    _driver.DragAt(from, AnyPoint(), _random.NextDouble());
}

void Monkey::Pinch() { _driver.Pinch(AnyPoint(), _random.Range(0.3f, 3)); }

void Monkey::MakeAMove() {
    if (!_driver.IsPlayable()) return TapAnywhere();
    // The player may find no move; then nothing is done.
    if (const auto move = QuillEngine::AutoPlayer(_driver.Board()).Choose()) _driver.Play(*move);
}

void Monkey::PressBack() { _driver.PressKey(SDLK_ESCAPE); }

void Monkey::LookAway() {
    _driver.LoseFocus();
    // Half of the time the game comes back at once, otherwise after up to ten minutes.
    if (_random.Next(2)) _driver.Pass(std::chrono::seconds(_random.Next(600)));
    _driver.GainFocus();
}

void Monkey::PassTime() { _driver.Pass(std::chrono::minutes(_random.Next(3 * 24 * 60))); }

void Monkey::SetTheDate() {
    Clock::SetDate(Clock::UtcNow() + std::chrono::hours(_random.Next(-48, 48)));
    _driver.SetTimeZone(std::chrono::hours(_random.Next(-11, 13)));
}

void Monkey::PullThePlug() { _driver.Sandbox().Unplug(_random.Next(2) == 0); }

} // namespace Tallow

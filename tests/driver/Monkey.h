#pragma once
#include "platform/core/Random.h"
#include "tests/driver/Driver.h"

namespace Tallow {

/// Does to the game what a small child does to a phone. The same seed does the same.
class Monkey {
public:
    Monkey(Driver& driver, int seed) : _driver(driver), _random(seed) {}

    void Play(int gestures);
    /// Gives the phone back: it has its connection, and the player's eyes are on it.
    void Rest();

private:
    struct Prank {
        int Weight;
        void (Monkey::*Do)();
    };
    static const Prank Pranks[];

    void TapAnywhere();
    void TapAButton();
    void TapTwice();
    void DragAShortWay();
    void DragAnywhere();
    void Pinch();
    void MakeAMove();
    void PressBack();
    void LookAway();
    void PassTime();
    void SetTheDate();
    void PullThePlug();
    glm::vec2 AnyPoint();

    Driver& _driver;
    Random _random;
};

} // namespace Tallow

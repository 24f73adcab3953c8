#pragma once
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"

namespace Tallow {

/// The moves left, with an alert for the last five.
class MovesCountView : public Component {
public:
    /// As the engine has told it.
    int LastValue = 0;

    Tallow::Text& MovesText() const { return *movesText.Value; }
    void UpdateValue(int value);
    void Refresh() { UpdateValue(LastValue); }
    void Decrement(int count) { UpdateValue(CurrentValue() - count); }
    /// No alerts any more: what is left is only counted down.
    void OnLevelFinished() { _isFinished = true; }
    void ResetTriggers();
    /// Called by the alert's clip.
    void PlayBlinkSound();

private:
    int CurrentValue() const;
    Field<Handle<Text>> movesText{this, "MovesText"};
    Field<Handle<Animator>> animator{this, "Animator"};
    bool _isAlert = false, _isFinished = false;
};

/// The level's number.
class LevelNumView : public Component {
public:
    void OnCreated() override;

private:
    Field<Handle<Text>> levelText{this, "LevelText"};
};

} // namespace Tallow

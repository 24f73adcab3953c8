#pragma once
#include "match3/board/IGameWorkedGameFieldView.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"

namespace Tallow {

/// The moves left, with an alert for the last five unless the level is won.
class MovesCountView : public Component {
public:
    /// As the engine has told it; what is shown may lag behind.
    int LastValue = 0;

    void Init(IGameWorkedGameFieldView& field) { _field = &field; }
    int CurrentValue() const;
    void UpdateValue(int value);
    /// The same, one by one.
    void CountTo(int value);
    void Refresh() { UpdateValue(LastValue); }
    void Decrement(int count) { UpdateValue(CurrentValue() - count); }

    void StartAlertMoves();
    void ResetTriggers();
    /// Called by the alert's clip.
    void PlayBlinkSound();

private:
    Field<Handle<Text>> movesText{this, "MovesText"};
    Field<Handle<Animator>> animator{this, "Animator"};
    Handle<IGameWorkedGameFieldView> _field;
    Tween _counting;
    bool _isAlert = false;
};

} // namespace Tallow

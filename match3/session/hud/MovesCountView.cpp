/*
 * Keeps a text with the moves left and the animator's alert in step. The text is itself the store
 * of the shown number, which CurrentValue parses back. A running count is killed before another
 * value is set, so that it can't write over it.
 */
#include "match3/session/hud/MovesCountView.h"

#include "match3/board/FieldSound.h"
#include "match3/board/motion/GameTweenManager.h"
#include "platform/core/Text.h"
#include "platform/scene/Method.h"

namespace Tallow {

REGISTER_COMPONENT(MovesCountView);
REGISTER_METHOD(MovesCountView, PlayBlinkSound);

static constexpr int AlertFrom = 5;

int MovesCountView::CurrentValue() const {
    return movesText->Value().empty() ? 0 : ParseInt(movesText->Value());
}

void MovesCountView::CountTo(int value) {
    _counting.Kill();
    _counting = GameTweenManager::Instance()->AnimateCounter(*movesText.Value, value);
    // The alert is judged by the final value: a count from 12 to 4 starts it at the end, not on
    // passing 5.
    _counting.OnEnd([this, value] { UpdateValue(value); });
}

void MovesCountView::UpdateValue(int value) {
    _counting.Kill();
    movesText->SetValue(std::to_string(std::max(value, 0)));
    // 5 to 1 set the alert; 6 or 0 end it.
    if (value > 0 && value <= AlertFrom && !(_field && _field->InFinalFlow))
        StartAlertMoves();
    else if (_isAlert)
        ResetTriggers();
}

void MovesCountView::StartAlertMoves() {
    _isAlert = true;
    animator->ResetTrigger("DefaultState");
    animator->SetTrigger("StartAlert");
}

void MovesCountView::ResetTriggers() {
    _isAlert = false;
    animator->ResetTrigger("StartAlert");
    animator->SetTrigger("DefaultState");
}

void MovesCountView::PlayBlinkSound() { PlayFieldSound(AudioClipNames::TimeCount); }

} // namespace Tallow

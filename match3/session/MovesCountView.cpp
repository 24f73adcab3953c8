/*
 * Writes the moves and the level's number into their labels and drives the alert; a decrement
 * starts from the number in the label, not from `LastValue`.
 */
#include "match3/session/MovesCountView.h"

#include "match3/session/AppModel.h"
#include "platform/core/Text.h"
#include "platform/scene/Method.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(MovesCountView);
REGISTER_COMPONENT(LevelNumView);
REGISTER_METHOD(MovesCountView, PlayBlinkSound);

static constexpr int AlertFrom = 5;

int MovesCountView::CurrentValue() const { return movesText->Value().empty() ? 0 : ParseInt(movesText->Value()); }

void MovesCountView::UpdateValue(int value) {
    int shown = std::max(value, 0);
    movesText->SetValue(std::to_string(shown));
    // Each update from 5 down to 1 sets the trigger again. At 6 nothing is sent unless an alert is
    // on, and 0 leads back to the default state in any case. Once finished, a 3 only ends an alert
    // that is running.
    if (shown > 0 && shown <= AlertFrom && !_isFinished) {
        _isAlert = true;
        animator->SetTrigger("StartAlert");
    } else if (_isAlert || shown == 0) {
        ResetTriggers();
    }
}

void MovesCountView::ResetTriggers() {
    _isAlert = false;
    animator->ResetTrigger("StartAlert");
    animator->SetTrigger("DefaultState");
}

void MovesCountView::PlayBlinkSound() {
    EnvironmentSoundController::AudioRequest<PlayFieldEffectCommand>(AudioClipNames::TimeCount);
}

void LevelNumView::OnCreated() { levelText->SetValue(std::to_string(AppModel::Level)); }

} // namespace Tallow

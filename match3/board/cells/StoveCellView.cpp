/*
 * Heats the stove at once in number and step by step in picture. ToState lowers _state and queues
 * the states passed, and ShowStates plays them in order, with _step marking the one that Wait
 * awaits.
 */
#include "match3/board/cells/StoveCellView.h"

#include "match3/board/FieldSound.h"
#include "platform/core/Text.h"
#include "platform/scene/Method.h"

namespace Tallow {

REGISTER_COMPONENT(StoveCellView);
REGISTER_METHOD(StoveCellView, Throw);
REGISTER_METHOD(StoveCellView, PlayAnimationState00);
REGISTER_METHOD(StoveCellView, PlayAnimationState01);
REGISTER_METHOD(StoveCellView, PlayAnimationState02);
REGISTER_METHOD(StoveCellView, PlayAnimationState03);

// From 3, a value of 1 queues 2 and then 1; a value not below _state queues nothing.
void StoveCellView::ToState(int value) {
    while (_state > value) _stateOrder.push_back(--_state);
    if (!_step) Tasks().Run(ShowStates());
}

Task<> StoveCellView::ShowStates() {
    while (!_stateOrder.empty()) {
        // States 2, 1 and 0 become ids 2, 3 and 4.
        int state = _stateOrder.front(), stateId = MaxState + 1 - state;
        _stateOrder.pop_front();
        SetTrigger(Format("upgrade_to_{0}", stateId));
        PlayFieldSound(state == 0 ? AudioClipNames::CookingReady : AudioClipNames::CookingStep);
        _step.emplace();
        co_await Seconds(ClipLength(Format("stove_lvl_{0}", stateId)));
        // Emptied before Set, so that whoever it wakes doesn't find the finished step.
        std::exchange(_step, {})->Set();
    }
}

Task<> StoveCellView::Wait() const {
    // Awaits a copy, as the member is emptied before the step is set.
    if (auto step = _step) co_await *step;
}

void StoveCellView::Reset() {
    _state = MaxState;
    SetTrigger("back_to_1");
}

glm::vec3 StoveCellView::GetCookiePosition(size_t index) const {
    // Indices wrap round: with four anchors, 5 gives anchor 1.
    return (*transforms)[index % transforms->size()]->Position();
}

} // namespace Tallow

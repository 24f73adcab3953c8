/*
 * Treats the bonus buttons as one group, in which a request or an activation makes a button the
 * current one, and results go to that button. Locks act on the whole group, and the permanent one
 * turns later group unlocks into nothing. Activate is ended by Deactivate, which also sets the
 * locks back.
 */
#include "match3/session/hud/BonusesProvider.h"

#include "platform/scene/Component.h"

namespace Tallow {

BonusesProvider::BonusesProvider(std::vector<Handle<IBonus>> buttons) : _buttons(std::move(buttons)) {
    for (const Handle<IBonus>& button : _buttons)
        _requests.push_back(button->OnRequested.Subscribe([this, button] { _currentBonus = button; }));
}

// An unknown type falls back to the first button; without any buttons, at(0) throws.
IBonus& BonusesProvider::ButtonOf(QuillEngine::BonusType type) const {
    for (const Handle<IBonus>& button : _buttons)
        if (button->BonusType() == type) return *button;
    return *_buttons.at(0);
}

void BonusesProvider::ForEachButton(void (IBonus::*action)()) {
    for (const Handle<IBonus>& button : _buttons)
        if (button) (button.Get()->*action)();
}

glm::vec3 BonusesProvider::GetArrowPosition(int bonusCellId) const {
    // A negative id becomes a huge size_t, so it too falls back to the first button.
    return _buttons.at(size_t(bonusCellId) < _buttons.size() ? size_t(bonusCellId) : 0)->ArrowPosition();
}

void BonusesProvider::Activate(QuillEngine::BonusType type) {
    // Order matters: all are locked first, then the one being aimed is opened again, except in a
    // lesson.
    Lock();
    _isActive = true;
    _currentBonus = &ButtonOf(type);
    if (!IsTutorial) _currentBonus->Unlock();
    _currentBonus->SetIsActive(true);
}

void BonusesProvider::Deactivate() {
    _isLockedForGood ? Lock() : Unlock();
    // The flag is cleared as it is read, so a second call, or one before any activation, doesn't
    // reach the button.
    if (std::exchange(_isActive, false)) _currentBonus->SetIsActive(false);
}

void BonusesProvider::SetBonusResult(QuillEngine::BonusResult result) {
    if (result == QuillEngine::BonusResult::Cancel) Deactivate();
    if (_currentBonus) _currentBonus->SetBonusResult(result);
}

void BonusesProvider::ShowCancelAnimation() {
    (_currentBonus ? _currentBonus : _buttons.at(0))->ShowCancelAnimation();
}

void BonusesProvider::UpdateViewState() { ForEachButton(&IBonus::UpdateViewState); }

void BonusesProvider::Lock() {
    _isLocked = true;
    ForEachButton(&IBonus::Lock);
}

void BonusesProvider::LockForGood() {
    _isLockedForGood = true;
    Lock();
}

void BonusesProvider::Unlock() {
    if (_isLockedForGood) return;
    _isLocked = false;
    ForEachButton(&IBonus::Unlock);
}

} // namespace Tallow

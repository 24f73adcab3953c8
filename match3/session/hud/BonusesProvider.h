#pragma once
#include "engine/model/Enumerations.h"
#include "platform/core/Delegate.h"
#include "platform/core/Handle.h"

#include <glm/vec3.hpp>
#include <vector>

namespace Tallow {

/// The button of a bonus, as the board and the session see it.
class IBonus {
public:
    virtual QuillEngine::BonusType BonusType() const = 0;
    virtual glm::vec3 ArrowPosition() const = 0;
    /// Its bonus is being aimed.
    virtual void SetIsActive(bool isActive) = 0;
    /// An applied bonus leaves the player's stock.
    virtual void SetBonusResult(QuillEngine::BonusResult result) = 0;
    /// Says why the bonus can't be used now.
    virtual void ShowCancelAnimation() = 0;
    /// Reads the stock anew.
    virtual void UpdateViewState() = 0;
    virtual void Lock() = 0;
    virtual void Unlock() = 0;

    /// It has asked the engine for its bonus.
    Event<> OnRequested;

protected:
    ~IBonus() = default;
};

/// The bonus buttons as one: whether the player may use them, and which one is being aimed.
class BonusesProvider : public Trackable {
public:
    /// In the order of the tutorial's `BonusCellId`: the building's, the hammer, the sledgehammer.
    explicit BonusesProvider(std::vector<Handle<IBonus>> buttons = {});

    /// From the highlight until the bonus is withdrawn, or has been seen to begin.
    bool IsActive() const { return _isActive; }
    /// Of the active one.
    QuillEngine::BonusType BonusType() const { return _currentBonus->BonusType(); }
    glm::vec3 GetArrowPosition(int bonusCellId) const;

    /// Only its own button still answers, to withdraw it.
    void Activate(QuillEngine::BonusType type);
    void Deactivate();
    void SetBonusResult(QuillEngine::BonusResult result);
    /// On the button that asked.
    void ShowCancelAnimation();
    void UpdateViewState();

    bool IsLocked() const { return _isLocked; }
    void Lock();
    void Lock(QuillEngine::BonusType type) { ButtonOf(type).Lock(); }
    /// There is nothing left to win: no `Unlock` lifts this one.
    void LockForGood();
    void Unlock();

    /// A lesson's bonus can't be withdrawn.
    bool IsTutorial = false;

private:
    IBonus& ButtonOf(QuillEngine::BonusType type) const;
    void ForEachButton(void (IBonus::*action)());

    std::vector<Handle<IBonus>> _buttons;
    std::vector<Subscription> _requests;
    Handle<IBonus> _currentBonus; // the one that asked last
    bool _isActive = false, _isLocked = false, _isLockedForGood = false;
};

} // namespace Tallow

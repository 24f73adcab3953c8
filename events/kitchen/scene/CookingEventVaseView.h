#pragma once
#include "platform/interface/PointerEvents.h"
#include "ui/awards/AwardScreenViewFactory.h"

namespace Tallow {

/// The jar of fortune cookies at the end of the cups. A tap shows the one that is to be won.
class CookingEventVaseView : public Component, public IClickHandler, public IDependent {
public:
    void LockClick() { _isClickLocked = true; }
    void UnlockClick() { _isClickLocked = false; }

    void OnPointerClick(const PointerEvent&) override;

private:
    Dependency<AwardScreenViewFactory> AwardScreens{this};
    bool _isClickLocked = false;
};

} // namespace Tallow

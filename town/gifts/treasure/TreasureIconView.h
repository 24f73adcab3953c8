/*
 * Declares a HUD icon that works out the time left from the user data at each tick, so it holds no
 * end time of its own.
 */
#pragma once
#include "data/state/UserDataContainer.h"
#include "framework/timers/TimerManager.h"
#include "platform/interface/Text.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/hud/icons/IconViews.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// The chest's countdown in the HUD. It goes at zero.
class TreasureIconView : public BaseIconView, public IDependent {
public:
    void Init(IconTypes type, const OfferViewData* data) override;

private:
    // Zero once the ready time has passed, not negative.
    int SecondsLeft() const;
    void Draw();
    void Tick();

    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<Handle<Text>> _timerLabel{this, "TimerLabel"};
    Dependency<UserDataContainer> UserData{this};
    Dependency<TimerManager> Timers{this};
    Dependency<IOpenWindowCommand> Windows{this};
    // Begun in Init and ended by Tick at zero.
    Subscription _ticks;
};

} // namespace Tallow

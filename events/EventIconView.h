#pragma once
#include "data/events/IEventsProvider.h"
#include "data/state/UserDataContainer.h"
#include "framework/timers/TimerManager.h"
#include "platform/interface/Text.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/hud/icons/IconViews.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// The icon of a timed event, with the time that this has left; its template extends
/// "Map/UI/HUD/IconsPanel/EventIcon". Locked, it opens the announcement, and removes itself at the end.
class EventIconView : public BaseIconViewWithLock, public IDependent {
public:
    void Init(IconTypes type, const OfferViewData* data) override;

protected:
    virtual AnnouncedEventType Kind() const = 0;
    virtual const IEventsProvider& Event() const = 0;
    /// These two only while it is unlocked.
    virtual void OpenWindow() = 0;
    /// At a tick; once more, if the event was prolonged after its end.
    virtual void OnEventEnded() = 0;

    void Remove();

    Field<Handle<Text>> timerLabel{this, "Timer"};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};

private:
    void OnClick();

    Field<Handle<CustomButton>> _button{this, "Button"};
    Dependency<Tallow::TimerManager> TimerManager{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Subscription _countdown;
    DateTime _toldEnd;
};

} // namespace Tallow

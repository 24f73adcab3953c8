#pragma once
#include "data/events/WinnersEventProvider.h"
#include "framework/timers/TimerManager.h"
#include "platform/motion/Animator.h"
#include "toolkit/audio/AudioCommands.h"
#include "ui/awards/BaseAwardScreenView.h"

namespace Tallow {

/// Tells how the competition for medals goes. Its showing lasts until it is closed: by a tap, by the event's
/// end, or with any other award screen.
class WinnersEventInfoScreenView : public BaseAwardScreenView {
public:
    void SetCallback(Delegate<void()> onHide) { _hideCallback = std::move(onHide); }

    void Init() override;
    void OnStarted() override;

private:
    Task<> ShowingAwaitable() override;
    Task<> HidingAwaitable() override { co_return; }
    Task<> Open();
    Task<> Close();
    void FinishAnimation();
    void Tick();

    Field<Handle<Animator>> _animator{this, "Animator"};
    Dependency<WinnersEventProvider> WinnersEvent{this};
    Dependency<TimerManager> Timers{this};
    Dependency<IAudioCommandsExecuter> Audio{this};

    Delegate<void()> _hideCallback;
    DateTime _endTime;
    Routine _opening;
    Completion<> _closed;
    Subscription _ticks, _screenHidings;
    bool _hasHiddenHud = false;
};

} // namespace Tallow

#pragma once
#include "events/EventCountdown.h"
#include "ui/windows/BaseWindowView.h"

namespace Tallow {

/// A window about a competition, with a button that closes it and the time up to its data's `end`. Then it
/// closes itself.
template <class TData>
class GroupEventWindowView : public BaseWindowViewWithData<TData> {
protected:
    void OnAwake() override {
        okBtn->AddListener([this] { this->HideClick_Handler(); });
    }
    void OnShow() override {
        BaseWindowView::OnShow();
        _countdown = CountDownIn(*Timers, **timerText);
    }
    void OnHide() override {
        _countdown.End();
        BaseWindowView::OnHide();
    }
    virtual Subscription CountDownIn(TimerManager& timers, Text& label) {
        return CountDown(timers, label, this->viewData.end, TimeLeft::Padded,
                         [this] { this->HideClick_Handler(); });
    }

private:
    Field<Handle<CustomButton>> okBtn{this, "Ok"};
    Field<Handle<Text>> timerText{this, "Timer"};
    Dependency<TimerManager> Timers{this};
    Subscription _countdown;
};

} // namespace Tallow

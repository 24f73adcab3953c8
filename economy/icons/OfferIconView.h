#pragma once
#include "economy/offers/OfferService.h"
#include "framework/timers/TimerManager.h"
#include "platform/interface/Text.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// The icon of an offer that is sold for a limited time. Whoever ends the offer removes it.
class OfferIconView : public BaseIconView, public IDependent {
public:
    void Init(IconTypes type, const OfferViewData* data) override;
    /// It sounds the first time that the player sees it.
    void Show() override;
    void SetIcon(const std::string& name) override;

private:
    void DrawTimer();

    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<Handle<Image>> image{this, "Image"};
    Field<Handle<Text>> timerLabel{this, "TimerLabel"};
    Dependency<TimerManager> Timers{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<OfferService> Offers{this};
    Dependency<UserDataContainer> UserData{this};
    OfferViewData _viewData;
    Subscription _ticks;
};

} // namespace Tallow

/*
 * Runs the icon of a timed offer: a tap opens the offer's window, and a tick each second redraws
 * the time left. Init takes a copy of the offer's data, and the id, the sound and the end time are
 * read from that copy afterwards.
 */
#include "economy/icons/OfferIconView.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/TimeExtensions.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(OfferIconView);

void OfferIconView::Init(IconTypes type, const OfferViewData* data) {
    BaseIconView::Init(type, data);
    DIContainerShell::BuildUp(*this);
    if (data) _viewData = *data;
    _button->AddListener(
        [this] { Tasks().Run(Offers->ShowOfferWindowById(*OpenWindowCommand, _viewData.OfferId)); });
    // Drawn once by hand, since the first tick may be up to a second away.
    DrawTimer();
    _ticks = Timers->OnSecondTick.Subscribe(Bind(this, &OfferIconView::DrawTimer));
}

void OfferIconView::Show() {
    // Asked before OpenOfferIcon notes that the icon was seen; in the other order the first
    // showing would be silent.
    if (!_viewData.Sound.empty() && !UserData->offers.IsOfferIconAppeared(_viewData.OfferId))
        EnvironmentSoundController::AudioRequest<PlayEffectCommand>(_viewData.Sound);
    UserData->offers.OpenOfferIcon(_viewData.OfferId);
    BaseIconView::Show();
}

void OfferIconView::SetIcon(const std::string& name) {
    // The template fits it into the slot, whatever its size.
    image->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(name));
}

void OfferIconView::DrawTimer() {
    // With an end of 100 and a clock at 130 this gives 0, not -30.
    timerLabel->SetValue(
        TimeExtensions::ToEventTimerString(std::max(0, _viewData.EndTime - ServerTime::ToUnixTimeSeconds())));
}

} // namespace Tallow

/*
 * Keeps the two competitions' icons in step with their events. Whether the event has started on
 * the server decides two things: if a tap opens the rating or the intro, and if the end of the
 * time makes the controller finish the event or just removes the icon.
 */
#include "events/group/GroupEventIcons.h"

#include "events/group/GroupEventControllers.h"
#include "framework/container/DIContainerShell.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/session/EventPictures.h"

namespace Tallow {

REGISTER_COMPONENT(BoosterEventIconView);
REGISTER_COMPONENT(WinnersEventIconView);

void BoosterEventIconView::Init(IconTypes type, const OfferViewData* data) {
    EventIconView::Init(type, data);
    if (const auto chip = Provider->CurrentBoosterType()) image->SetSprite(EventPictures::Chip(*chip));
    // Starting from the present score, the first UpdateCount has no step to animate.
    _oldCount = Score();
    UpdateCount();
}

void BoosterEventIconView::UpdateCount() {
    const auto rules = Provider->BoosterTypeDataConfig();
    // The bar needs an icon that isn't locked, a configuration and no start on the server. In any
    // other case the timer is shown instead.
    const bool isCollecting = !IsLocked() && rules && !Server->IsEventStartedOnServer();
    progressBar->Object().SetActive(isCollecting);
    timerLabel->Object().SetActive(!isCollecting);
    if (!isCollecting) return;
    const int score = Score();
    // At least 1, so that a startCount of 0 can't divide by zero.
    const float needed = float(std::max(rules->startCount, 1));
    // Only the text is capped. With 20 needed, 12 before and 25 now, it reads 20/20, while the bar
    // is sent from 0.6 to 1.25 and 25 is kept for the next call.
    countText->SetValue(Format("{0}/{1}", std::min(score, rules->startCount), rules->startCount));
    progressBar->SetAnimateValue(float(std::exchange(_oldCount, score)) / needed, float(score) / needed);
}

void BoosterEventIconView::OpenWindow() {
    if (Server->IsEventStartedOnServer())
        OpenWindowCommand->Execute<BoosterEventRatingWindowModel>();
    else
        OpenWindowCommand->Execute<BoosterEventIntroWindowModel>();
}

void BoosterEventIconView::OnEventEnded() {
    auto* controller = DIContainerShell::GetControllerByBaseType<BoosterEventController>();
    if (Server->IsEventStartedOnServer()) {
        // Puts the timer label back in the bar's place, or the text set next might stay hidden.
        UpdateCount();
        timerLabel->SetValue(LocalizationExtensions::Localize("finished_event"));
        if (controller) controller->FinishEvent();
    } else {
        Remove();
        if (controller) controller->StartEvent();
    }
}

void WinnersEventIconView::OpenWindow() {
    if (Server->IsEventStartedOnServer())
        OpenWindowCommand->Execute<WinnersEventRatingWindowModel>();
    else
        OpenWindowCommand->Execute<WinnersEventIntroWindowModel>();
}

void WinnersEventIconView::OnEventEnded() {
    // Unlike the booster icon, this one doesn't ask the controller for another event.
    if (!Server->IsEventStartedOnServer()) return Remove();
    timerLabel->SetValue(LocalizationExtensions::Localize("finished_event"));
    if (auto* controller = DIContainerShell::GetControllerByBaseType<WinnersEventController>())
        controller->FinishEvent();
}

} // namespace Tallow

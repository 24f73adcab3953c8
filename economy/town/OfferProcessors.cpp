/*
 * Runs the town's offer events: windows that were asked for, the dated offer, the icons and a
 * notification's request. The two window events get the offer's id as text and share the saved
 * opened mark, which tells whether a window still has to be shown. Both set that mark before they
 * wait for the window to close.
 */
#include "economy/town/OfferProcessors.h"

#include "server/api/ConnectionReachability.h"

namespace Tallow {

Task<> ShowOfferWindowEventProcessor::ExecuteView() {
    const int offerId = std::stoi(data.Data);
    Offers->CompleteForceOffer(offerId);
    UserData->offers.OpenOfferWindow(offerId, true);
    co_await Offers->ShowOfferWindowById(*OpenWindowCommand, offerId);
}

Task<> DateTimeOfferEventProcessor::ExecuteView() {
    const bool isNewLevel = Progression->IsNewLevel();
    const int offerId = std::atoi(data.Data.c_str());
    const OfferService::Offer offer = Offers->GetActiveOfferById(offerId);
    if (!offer) {
        Log().Info(Format("Offer : {0} is not active", offerId));
        co_return;
    }
    // It stays due until there is room.
    if (isNewLevel && Progression->LevelsPlayedCount() % 3 == 0)
        UserData->offers.OpenOfferWindow(offerId, false);
    // A new level with 3, 6 or 9 levels played has just cleared the mark; with 4 or 5 an earlier
    // showing still counts.
    if (UserData->offers.IsOfferWindowOpened(offerId)) co_return;
    if (isNewLevel && Story->HasEventOnThisLevel(LevelEventType::DecorationTutorial2)) co_return;
    if (!ConnectionReachability::InternetConnectionOn() || !Visit->TryInvite()) co_return;
    // Set after the connection and the invitation have passed, so a refused attempt leaves the
    // window due.
    UserData->offers.OpenOfferWindow(offerId, true);
    co_await offer->ShowWindowAwaitableClose(*OpenWindowCommand);
    co_await RealMilliseconds(100);
}

Task<> OfferIconLevelEvent::ExecuteView() {
    for (const OfferViewData& offer : Offers->GetActiveOffers())
        if (!offer.IgnoreView && !Offers->IsBeingBought(offer.OfferId) &&
            !Offers->IsExpiredOffer(offer.OfferId))
            Icons->BuildIcon(IconTypes::Offer, &offer);
    co_return;
}

Task<> StartBundleOfferHandler::Process(NotificationData data) {
    if (data.ActionableType != TypeHandler()) co_return;
    Container& container = DIContainerShell::Container();
    if (const auto offer =
            container.Resolve<OfferService>()->GetActiveOfferById(OfferService::StartBundleOfferId))
        co_await offer->ShowWindowAwaitableClose(*container.Resolve<IOpenWindowCommand>());
}

} // namespace Tallow

/*
 * Prepares and shows the windows of the coupon offer. The intro model reads the offer's state
 * once, in Init, and describes either the progress or the package in viewData; the view then shows
 * just that side. Opening it also records what the player has seen, so that the next opening
 * differs, and closing it puts an expired offer to sleep.
 */
#include "economy/coupons/CumulativeOfferWindows.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/scene/Method.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(CumulativeOfferIntroWindowView);
REGISTER_COMPONENT(CumulativeOfferInfoWindowView);
REGISTER_METHOD(CumulativeOfferInfoWindowView, PlayShowInfoWindow);

using LocalizationExtensions::Localize;

void CumulativeOfferIntroWindowModel::Init() {
    using enum CumulativeOfferStatus;
    BaseWindowModelWithoutData::Init();
    viewData = Coupons->Status() == Complete || Coupons->Status() == Expired ? DescribePackage()
                                                                             : DescribeProgress();
    // The marks are written after viewData is built: set earlier, AlreadyAppeared would make a
    // first opening look like a later one, and the old and new counts would be equal.
    CumulativeOfferData& book = Coupons->Saved();
    if (viewData.ShowX2Animation) book.SetX2AnimationAlreadyShown(true);
    book.SetAlreadyAppeared(true);
    book.SetIntroWindowOpened(true);
    // The window keeps its own count of coupons seen, apart from the icon's CashedCouponsCount, so
    // each of the two can animate the same gain.
    book.SetCashedIntroCouponsCount(book.CurrentCouponsCount());
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

CumulativeOfferViewData CumulativeOfferIntroWindowModel::DescribeProgress() const {
    const CumulativeOfferData& book = Coupons->Saved();
    const bool isFirst = !book.AlreadyAppeared();
    return {.CommonButtonText =
                Localize(isFirst ? "cumulative_offer_window_begin_key" : "cumulative_offer_window_play_key"),
            .Description =
                isFirst ? Localize("cumulative_offer_window_content_description")
                        : Format(Localize("cumulative_offer_window_description"), Coupons->CouponsCount()),
            .IsFirstOpen = isFirst,
            .OldCouponsCount = book.CashedIntroCouponsCount(),
            .NewCouponsCount = book.CurrentCouponsCount(),
            .FullCouponsCount = Coupons->CouponsCount(),
            .ContentBackHeight = Height};
}

// OfferComplete is true for an expired offer as well, since it chooses the payment side;
// OfferExpired then chooses between countdown and note. The doubling is left out once it has been
// shown, and for an expired offer.
CumulativeOfferViewData CumulativeOfferIntroWindowModel::DescribePackage() const {
    const bool isExpired = Coupons->Status() == CumulativeOfferStatus::Expired;
    return {.PaymentButtonText = Format(Localize("buy_cumulative_offer_key"), Coupons->PriceText()),
            .OfferExpired = isExpired,
            .OfferComplete = true,
            .ShowX2Animation = !isExpired && !Coupons->Saved().X2AnimationAlreadyShown(),
            .ContentBackHeight = ExpandedHeight,
            .PackageContents = Contents->Of(Coupons->Product())};
}

void CumulativeOfferIntroWindowView::OnAwake() {
    FillingOfferWindowView::OnAwake();
    commonButton->AddListener([this] { OnCommonButtonClicked(); });
}

void CumulativeOfferIntroWindowView::OnShow() {
    introContainer->SetActive(!viewData.OfferComplete);
    paymentContainer->Object().SetActive(viewData.OfferComplete);
    FillingOfferWindowView::OnShow();
    contentBackRectTransform->SetHeight(float(viewData.ContentBackHeight));
    viewData.OfferComplete ? SetPaymentContainer() : SetIntroContainer();
}

void CumulativeOfferIntroWindowView::SetPaymentContainer() {
    // The content comes first, because the animation runs over the items made from it.
    paymentContainer->SetContent(viewData.PackageContents);
    paymentContainer->PlayCouponsAnimation(viewData.ShowX2Animation);
    paymentContainer->SetTimer(viewData.OfferExpired);
    paymentButtonText->SetValue(viewData.PaymentButtonText);
}

void CumulativeOfferIntroWindowView::SetIntroContainer() {
    if (viewData.IsFirstOpen)
        EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::UnlockBoosterWindow);
    description->SetValue(viewData.Description);
    commonButtonText->SetValue(viewData.CommonButtonText);
    // Going from 2 to 4 of 5 counts the text from 2/5 up to 4/5 with sound; equal counts are set
    // at once, as there is nothing to run through.
    if (viewData.OldCouponsCount == viewData.NewCouponsCount)
        progressBar->SetValue(viewData.NewCouponsCount, viewData.FullCouponsCount);
    else
        progressBar->SetAnimateValue(viewData.OldCouponsCount, viewData.NewCouponsCount,
                                     viewData.FullCouponsCount, true);
}

void CumulativeOfferIntroWindowView::OnCommonButtonClicked() {
    HideClick_Handler();
    // IsFirstOpen still holds the value from Init, while the saved book already counts as
    // appeared. The first time, the button just closes the window.
    if (!viewData.IsFirstOpen) StartLevelWindowCommand->Open("manual", NoPackage);
}

void CumulativeOfferIntroWindowView::OnHide() {
    progressBar->ResetProgressBarSound();
    // The live status is read, not viewData, so an offer that ran out while the window stood open
    // is also put to sleep here.
    if (Coupons->Status() == CumulativeOfferStatus::Expired) Coupons->FallAsleep();
    FillingOfferWindowView::OnHide();
}

void CumulativeOfferInfoWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    viewData.Description = Format(Localize("cumulative_offer_info_description_key"), Coupons->CouponsCount());
}

void CumulativeOfferInfoWindowView::PlayShowInfoWindow() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CumulativeOfferInfoDlg);
}

} // namespace Tallow

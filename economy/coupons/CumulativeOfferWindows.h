/*
 * Declares two windows, each as a view and a model: the coupon book and its explanation. Both
 * models reach the CumulativeOfferProvider, and the book's model can describe either the progress
 * or the package in the same view data. The book's view inherits the steps of a payment from
 * FillingOfferWindowView and supplies what those steps ask for, the offer and the way to the
 * explanation.
 */
#pragma once
#include "data/economy/PackageContents.h"
#include "economy/coupons/CumulativeOfferPaymentContainer.h"
#include "economy/coupons/CumulativeOfferProgressBar.h"
#include "economy/filling/FillingOfferWindowView.h"
#include "town/hud/OpenStartLevelWindowCommand.h"

namespace Tallow {

struct CumulativeOfferViewData {
    std::string PaymentButtonText, CommonButtonText, Description;
    // The flags start as false and the numbers as zero, so a description has to set only what
    // differs from that.
    bool OfferExpired = false, IsFirstOpen = false;
    /// The package is shown in place of the bar.
    bool OfferComplete = false;
    bool ShowX2Animation = false;
    int OldCouponsCount = 0, NewCouponsCount = 0, FullCouponsCount = 0;
    int ContentBackHeight = 0;
    std::vector<PackageContent> PackageContents;
};

/// The coupon book: the coupons so far, or, once it is full, the package that it sells.
class CumulativeOfferIntroWindowView
    : public BaseWindowViewWithData<CumulativeOfferViewData, FillingOfferWindowView> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/CumulativeOfferIntroWindow";

private:
    // The base class buys, subscribes and hands out coins through this reference, so it works on
    // the same provider as the rest of the view.
    FillingOfferProvider& Offer() const override { return *Coupons; }
    void OpenInfoWindow() override { OpenWindowCommand->Execute<CumulativeOfferInfoWindowModel>(); }
    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    // Left empty on purpose, so that this tap doesn't do what the base class would do with it.
    void HideTap_Handler() override {}

    void SetPaymentContainer();
    void SetIntroContainer();
    void OnCommonButtonClicked();

    Field<Handle<CustomButton>> commonButton{this, "CommonButton"};
    Field<Handle<Text>> commonButtonText{this, "CommonButtonText"};
    Field<Handle<RectTransform>> contentBackRectTransform{this, "ContentBack"};
    Field<Handle<CumulativeOfferProgressBar>> progressBar{this, "ProgressBar"};
    Field<Handle<SceneObject>> introContainer{this, "IntroContainer"};
    Field<Handle<CumulativeOfferPaymentContainer>> paymentContainer{this, "PaymentContainer"};
    Dependency<CumulativeOfferProvider> Coupons{this};
    Dependency<OpenStartLevelWindowCommand> StartLevelWindowCommand{this};
};

class CumulativeOfferIntroWindowModel : public BaseWindowModelWithoutData<CumulativeOfferIntroWindowView> {
private:
    static constexpr int Height = 785, ExpandedHeight = 860;

    void Init() override;
    CumulativeOfferViewData DescribeProgress() const;
    CumulativeOfferViewData DescribePackage() const;

    Dependency<CumulativeOfferProvider> Coupons{this};
    Dependency<PackageContents> Contents{this};
    Dependency<UserDataContainer> UserData{this};
};

// FillingOfferInfoView reads Description by this name when the window shows, so a rename here
// breaks that template.
struct CumulativeOfferInfoViewData {
    std::string Description;
};

class CumulativeOfferInfoWindowView : public FillingOfferInfoView<CumulativeOfferInfoViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/CumulativeOfferInfoWindow";
    /// Called by its clip.
    void PlayShowInfoWindow();
};

class CumulativeOfferInfoWindowModel : public BaseWindowModelWithoutData<CumulativeOfferInfoWindowView> {
private:
    void Init() override;

    Dependency<CumulativeOfferProvider> Coupons{this};
};

} // namespace Tallow

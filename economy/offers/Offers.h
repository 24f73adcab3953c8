#pragma once
#include "data/economy/PackageContents.h"
#include "data/economy/PaymentService.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Of the offer that is shown beside another one.
struct OfferDependedData {
    float Price = 0;
    int Sale = 0;
};
BOOST_DESCRIBE_STRUCT(OfferDependedData, (), (Price, Sale))

/// What every offer's window is opened with.
struct OfferWindowModelData {
    int EndTime = 0, OfferId = 0;
    std::vector<PackageContent> OfferContent;
    float Price = 0;
    std::string CurrencyCode;
    int Sale = 0;
    OfferDependedData DependedData;
    std::vector<float> OldPrices; // of the packages that it stands in for
    std::string HeaderKey;        // of the last chance
};
BOOST_DESCRIBE_STRUCT(OfferWindowModelData, (),
                      (EndTime, OfferId, OfferContent, Price, CurrencyCode, Sale, DependedData, OldPrices))

struct OfferCreateParam {
    OfferConfig Config;
    int EndTime = 0;
};

/// A running offer. It asks for price and content whenever it is shown, so neither can be out of date. This
/// one has no window.
class AbstractOffer : public IDependent {
public:
    static constexpr const char* BaseContainerPath = "Map/UI/Windows/Offers/BankContainers/{0}";

    explicit AbstractOffer(OfferCreateParam data) : _data(std::move(data)) {}

    const OfferConfig& Config() const { return _data.Config; }
    int Id() const { return Config().Id; }
    int FinishTime() const { return _data.EndTime; }
    int StartTime() const { return _data.EndTime - Config().Duration; }
    OfferWindowModelData GetOfferData(std::string headerKey = "") const;

    /// Until the window has closed. The offer may end meanwhile.
    virtual Task<> ShowWindowAwaitableClose(IOpenWindowCommand&, std::string headerKey = "") const {
        co_return;
    }
    /// The template of its block for a `BankOfferContainer`; empty when it has none.
    virtual std::string GetBankOfferContainerPath() const { return ""; }

private:
    Dependency<IPaymentService> Payments{this};
    Dependency<PackageContents> Contents{this};
    OfferCreateParam _data;
};

template <class Window>
class OfferWithWindow : public AbstractOffer {
public:
    using AbstractOffer::AbstractOffer;
    Task<> ShowWindowAwaitableClose(IOpenWindowCommand& open, std::string headerKey) const override {
        return open.ExecuteAndWaitClosed<Window>(GetOfferData(std::move(headerKey)));
    }
};

/// The parcel in the town.
class StartBundleOffer : public OfferWithWindow<StartBundleOfferWindowModel> {
public:
    using OfferWithWindow::OfferWithWindow;
    std::string GetBankOfferContainerPath() const override {
        return Format(BaseContainerPath, "StartBundleBankContainer");
    }
};
/// Its last chance.
using OneTimeStartBundle = OfferWithWindow<OneTimeStartBundleWindowModel>;
/// The harvest fair.
using DateTimeOfferBundle = OfferWithWindow<HalloweenBundleOfferWindowModel>;

namespace OfferFactory {
/// A type that isn't known is an error.
std::shared_ptr<AbstractOffer> Create(const OfferCreateParam& data);
} // namespace OfferFactory

} // namespace Tallow

#include "data/economy/PaymentContentService.h"

#include "data/config/DataHolder.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"PaymentContentService">;

namespace {

constexpr std::string_view ProductLines[] = {"kvo.tallowmere.pack", "kvo.tallowmere.superpack"};
constexpr int UsualCount = 3;
constexpr std::pair<std::string_view, int> CountByNumber[] = {{"4", 6}, {"5", 7}, {"6", 13}};

/// How many bonuses a product gives on top; none for products of other lines.
std::optional<int> AdditionalCount(std::string_view productId) {
    for (std::string_view line : ProductLines) {
        if (!productId.starts_with(line)) continue;
        for (auto [number, count] : CountByNumber)
            if (productId.substr(line.size()) == number) return count;
        return UsualCount;
    }
    return {};
}

} // namespace

std::vector<PackageContent> AdditionalContentProvider::BuildAdditionalContent() const {
    auto bonus = BonusDataHelper::ConvertBuildingTypeToBonusType(CurrentBuilding->GetBuildingType());
    if (!bonus) return {};
    return {{ContentType::Bonus, 1, int(*bonus), BuildBonusIconName(int(*bonus))}};
}

std::vector<PackageContent>
AdditionalContentProvider::GetAdditionalContentFromPackage(std::string_view productId) const {
    auto count = AdditionalCount(productId);
    if (!count) return {};
    auto content = BuildAdditionalContent();
    for (PackageContent& item : content) item.Count = *count;
    return content;
}

bool PaymentContentService::DeliverContent(std::string_view productId, const std::string& transactionId,
                                           float priceQuantity) {
    auto config = DataHolder::Instance().TryGetData<PaymentConfig>();
    if (!config) throw NotFoundError("payment config not found");
    const Package* package = config->GetPackage(productId);
    if (!package) {
        Log().Error(Format("Paid product {0} has no package", productId));
        return false;
    }
    std::vector<PackageContent> content = package->Content;
    for (PackageContent& item : AdditionalContentProvider->GetAdditionalContentFromPackage(productId))
        content.push_back(std::move(item));
    for (const PackageContent& item : content)
        Guarded("An item of " + package->BundleId, [&] { ProcessContentItem(item, *package); });

    Tallow::UserDataContainer& user = *UserDataContainer;
    user.paymentsData.AddTransaction(transactionId);
    user.offers.SetPurchasesCount(user.offers.PurchasesCount() + 1);
    user.offers.SetPurchasesSum(user.offers.PurchasesSum() + priceQuantity);
    return true;
}

void PaymentContentService::ProcessContentItem(const PackageContent& content, const Package& package) {
    if (content.Type == ContentType::Gold) {
        AnalyticsData& analytics = UserDataContainer->analyticsData;
        analytics.SetCurrencyPurchased(analytics.CurrencyPurchased() + content.Count);
        analytics.SetCurrencyAllPurchased(analytics.CurrencyAllPurchased() + content.Count);
    }
    AddContentWithSource(content, "purchase", "", std::to_string(package.Id), ToText(package.Price));
}

} // namespace Tallow

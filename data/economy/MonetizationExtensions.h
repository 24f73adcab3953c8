#pragma once
#include "data/economy/PaymentConfig.h"

namespace Tallow {

/// How the prices of a currency are written, from the shop configuration.
class CurrencyCodeProvider {
public:
    virtual ~CurrencyCodeProvider() = default;
    virtual std::string GetCurrencyCodeValue(CurrencyType type) const;
};

/// Prices and amounts as the bank and the offers show them.
namespace MonetizationExtensions {

std::string ConvertToPrice(float price, std::string_view currencyCode,
                           const CurrencyCodeProvider& currencies);
std::string GetCurrencyValue(std::string_view currencyCode, std::string_view price,
                             const CurrencyCodeProvider& currencies);
/// What it cost before the sale, of so many percent.
std::string CalculateOldPrice(float price, std::string_view currencyCode, int sale,
                              const CurrencyCodeProvider& currencies);
/// "12 500"
std::string CountToBankView(int count);

} // namespace MonetizationExtensions
} // namespace Tallow

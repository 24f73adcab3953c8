/*
 * Writes prices and amounts as text for display. CalculateOldPrice undoes a sale and passes the
 * number to ConvertToPrice, which writes whole units and hundredths. GetCurrencyValue then puts
 * that text into the form which the payment configuration holds for the currency.
 */
#include "data/economy/MonetizationExtensions.h"

#include "data/config/DataHolder.h"
#include "platform/core/QLog/LogManager.h"

#include <cmath>

namespace Tallow {

std::string CurrencyCodeProvider::GetCurrencyCodeValue(CurrencyType type) const {
    auto config = DataHolder::Instance().TryGetData<PaymentConfig>();
    if (!config) throw NotFoundError("Not found payment config");
    return config->GetCurrencyCodeData(type).Value;
}

namespace MonetizationExtensions {

std::string ConvertToPrice(float price, std::string_view currencyCode,
                           const CurrencyCodeProvider& currencies) {
    int whole = int(price);
    float fraction = price - float(whole);
    // 4.999 gives whole 4 and 100 hundredths, which come out as "5.00". A price without a
    // fraction, such as 5, is written as "5".
    int hundredths = int(std::lround(fraction * 100)); // 100 of them are carried over
    std::string text = fraction > 0 ? Format("{0}.{1:00}", whole + hundredths / 100, hundredths % 100)
                                    : std::to_string(whole);
    return GetCurrencyValue(currencyCode, text, currencies);
}

std::string GetCurrencyValue(std::string_view currencyCode, std::string_view price,
                             const CurrencyCodeProvider& currencies) {
    // A code that the enum doesn't know becomes Default, and only then is the code itself passed
    // to the form.
    CurrencyType type = EnumFrom<CurrencyType>(currencyCode).value_or(CurrencyType::Default);
    std::string form = currencies.GetCurrencyCodeValue(type);
    return type == CurrencyType::Default ? Format(form, currencyCode, price) : Format(form, price);
}

std::string CalculateOldPrice(float price, std::string_view currencyCode, int sale,
                              const CurrencyCodeProvider& currencies) {
    Log().Info(Format("CalculateOldPrice price {0} CurrencyCode {1} sale {2}", price, currencyCode, sale));
    // At 100 the division below would be by zero, and beyond that the old price would be negative.
    if (sale >= 100) throw ArgumentError(Format("A sale of {0} percent has no old price", sale));
    // 2.99 at a sale of 50 gives 5.98, rounded to 6. It is shown as 5.99, or as 6 for RUB, which
    // keeps whole prices.
    float oldPrice = std::nearbyint(price * 100 / float(100 - sale)); // halves to even
    return ConvertToPrice(currencyCode == "RUB" ? oldPrice : oldPrice - 0.01f, currencyCode, currencies);
}

std::string CountToBankView(int count) {
    // Up to 999 there is nothing to group. 12500 is first formatted as "12,500", and then the
    // comma becomes a space.
    return count > 999 ? Replace(Format("{0:0,0}", count), ",", " ") : std::to_string(count);
}

} // namespace MonetizationExtensions
} // namespace Tallow

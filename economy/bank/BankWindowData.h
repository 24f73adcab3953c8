#pragma once
#include "data/economy/PaymentConfig.h"

namespace Tallow {

struct BankWindowData {
    std::string Source; // where it was opened from, for the analytics
    std::vector<Package> SmallItemsData, BigItemsData;
    bool ActiveDiscount = false;
    std::vector<Package> DiscountPackages; // in place of the big ones
    int EndDiscountTime = 0;
};

} // namespace Tallow

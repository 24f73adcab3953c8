#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// The states by which the savings box comes and goes. Its template names them itself.
struct CashVaultScreenSettings {
    std::string animationShowName, animationHideName;
};
BOOST_DESCRIBE_STRUCT(CashVaultScreenSettings, (), (animationShowName, animationHideName))

} // namespace Tallow

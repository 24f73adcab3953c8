#pragma once
#include "data/economy/PackageContent.h"

namespace Tallow {

/// What the letter about a new version brings.
struct UpdateLetterConfig {
    PackageContent Reward;
};
BOOST_DESCRIBE_STRUCT(UpdateLetterConfig, (), (Reward))

} // namespace Tallow

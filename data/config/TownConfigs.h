#pragma once
#include "data/economy/PaymentConfig.h"

/// Configuration records of the town, one a pack.
namespace Tallow {

/// By level: "Building/openWorkerStep/startWindowStep".
using WorkerTutorialsConfig = OrderedMap<std::string, std::string>;

struct DecorSkin {
    int Price = 0, Type = 0;
};
BOOST_DESCRIBE_STRUCT(DecorSkin, (), (Price, Type))

/// The skins that a decoration can wear, and the level at which it stands.
struct DecorSkinData {
    OrderedMap<int, DecorSkin> Skins;
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(DecorSkinData, (), (Skins, Level))

using DecorSkinsConfig = OrderedMap<std::string, DecorSkinData>;

} // namespace Tallow

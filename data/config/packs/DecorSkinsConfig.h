#pragma once
#include "platform/core/Json.h"

namespace Tallow {

struct Skin {
    int Price = 0, Type = 0;
};
BOOST_DESCRIBE_STRUCT(Skin, (), (Price, Type))

/// The skins that a decoration can wear, and the level at which it stands.
struct DecorSkinData {
    OrderedMap<int, Skin> Skins;
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(DecorSkinData, (), (Skins, Level))

/// By the decoration's key, like "gardenbed_decoration_2".
using DecorSkinsConfig = OrderedMap<std::string, DecorSkinData>;

} // namespace Tallow

/*
 * A layer's name becomes its index in the list of sortingLayers.json, so layers compare as plain
 * numbers. The list is read once, at the first use.
 */
#include "platform/graphics/SortingLayer.h"
#include "platform/core/FromAsset.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {
namespace {

const std::vector<std::string>& Names() {
    static const auto& names = *new auto(FromAsset<std::vector<std::string>>("sortingLayers.json"));
    return names;
}

auto Find(std::string_view name) { return std::find(Names().begin(), Names().end(), name); }

} // namespace

SortingLayer::SortingLayer(std::string_view name) {
    auto found = Find(name);
    if (found == Names().end()) {
        QLog::LoggerOf<"Graphics">().Warn("There is no sorting layer " + std::string(name));
        // The list must hold "Default".
        found = Find("Default");
    }
    // In a list of Back, Default, Front, "Front" gives 2.
    _place = int16_t(found - Names().begin());
}

const std::string& SortingLayer::Name() const { return Names().at(_place); }

} // namespace Tallow

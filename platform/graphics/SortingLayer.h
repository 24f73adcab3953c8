#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// A layer of the picture by its name in `assets/sortingLayers.json`, which lists them from the lowest up. An
/// unknown name gives a warning and "Default".
class SortingLayer {
public:
    SortingLayer(std::string_view name = "Default");
    SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}
    const std::string& Name() const;
    /// Its place in the list.
    operator int16_t() const { return _place; }

private:
    int16_t _place;
};

template <>
struct JsonForm<SortingLayer> {
    static void Read(const JsonValue& json, SortingLayer& value) {
        std::string name;
        ReadJson(json, name);
        value = std::string_view(name);
    }
};

} // namespace Tallow

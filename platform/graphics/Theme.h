#pragma once
#include "platform/graphics/Color.h"

namespace Tallow {

/// The game's colours and type by their names in `assets/theme.json`, from which the pictures are painted,
/// too.
class Theme {
public:
    /// None when there is no colour of that name.
    static const Color* FindColor(std::string_view name);
    /// An unknown one is a `NotFoundError`.
    static float TypeSize(std::string_view name);
    /// The name of the font of all texts that don't say otherwise.
    static const std::string& FontName();
};

/// The height of letters; templates write a number or a name of the theme.
struct TypeSize {
    float Value = 32;
    operator float() const { return Value; }
};
template <>
struct JsonForm<TypeSize> {
    static void Read(const JsonValue& json, TypeSize& value);
};

} // namespace Tallow

#pragma once
#include "platform/core/Json.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace Tallow {

/// Vectors are written as lists: [1, 2.5, 0].
template <int Length>
struct JsonForm<glm::vec<Length, float, glm::defaultp>> {
    using Vector = glm::vec<Length, float, glm::defaultp>;
    static void Read(const JsonValue& json, Vector& value) {
        std::array<float, Length> list{};
        ReadJson(json, list);
        for (int i = 0; i < Length; ++i) value[i] = list[size_t(i)];
    }
    static JsonValue Write(const Vector& value) {
        std::array<float, Length> list{};
        for (int i = 0; i < Length; ++i) list[size_t(i)] = value[i];
        return WriteJson(list);
    }
};

} // namespace Tallow

/*
 * Gives vectors two forms in JSON: glm's float vectors pass through a std::array and become lists,
 * while the Serialized structs are described by their member names and convert from and to glm
 * vectors.
 */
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
    // The list is read in full before the vector is touched, so an error thrown by ReadJson leaves
    // the old value.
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

/// A vector in a data record: {"x": 1, "y": 2}.
struct SerializedVector2 {
    float x = 0, y = 0;

    SerializedVector2() = default;
    SerializedVector2(float x, float y) : x(x), y(y) {}
    SerializedVector2(const glm::vec2& vector) : x(vector.x), y(vector.y) {}
    glm::vec2 ToVector2() const { return {x, y}; }
};
// The empty brackets say that there are no bases. A new field must be named here too, or the
// description won't know it.
BOOST_DESCRIBE_STRUCT(SerializedVector2, (), (x, y))

struct SerializedVector3 {
    float x = 0, y = 0, z = 0;

    SerializedVector3() = default;
    SerializedVector3(float x, float y, float z) : x(x), y(y), z(z) {}
    SerializedVector3(const glm::vec3& vector) : x(vector.x), y(vector.y), z(vector.z) {}
    glm::vec3 ToVector3() const { return {x, y, z}; }
};
BOOST_DESCRIBE_STRUCT(SerializedVector3, (), (x, y, z))

} // namespace Tallow

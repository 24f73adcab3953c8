#pragma once
#include "platform/graphics/Color.h"

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace Tallow {

/// A value of some object that motions read and set; whatever its type, it is up to four numbers here.
struct Property {
    std::function<glm::vec4()> Get;
    std::function<void(const glm::vec4&)> Set;
};

inline glm::vec4 ToNumbers(float value) { return {value, 0, 0, 0}; }
inline glm::vec4 ToNumbers(const glm::vec2& value) { return {value, 0, 0}; }
inline glm::vec4 ToNumbers(const glm::vec3& value) { return {value, 0}; }
inline glm::vec4 ToNumbers(const glm::vec4& value) { return value; }
inline glm::vec4 ToNumbers(const Color& value) { return {value.r, value.g, value.b, value.a}; }

template <class T>
T FromNumbers(const glm::vec4& numbers) {
    if constexpr (std::is_same_v<T, Color>)
        return {numbers.r, numbers.g, numbers.b, numbers.a};
    else if constexpr (std::is_arithmetic_v<T>)
        return T(numbers.x);
    else
        return T(numbers);
}

/// The property behind a getter and a setter: `PropertyOf<&Image::FillAmount, &Image::SetFillAmount>(image)`.
template <auto Getter, auto Setter, class T>
Property PropertyOf(T& object) {
    using Value = std::remove_cvref_t<std::invoke_result_t<decltype(Getter), T&>>;
    return {
        [&object] { return ToNumbers(std::invoke(Getter, object)); },
        [&object](const glm::vec4& numbers) { std::invoke(Setter, object, FromNumbers<Value>(numbers)); }};
}

/// One number of the vector behind a getter and a setter.
template <auto Getter, auto Setter, class T>
Property PartOf(T& object, int place) {
    return {[&object, place] { return ToNumbers(std::invoke(Getter, object)[place]); },
            [&object, place](const glm::vec4& to) {
                auto all = std::invoke(Getter, object);
                all[place] = to.x;
                std::invoke(Setter, object, all);
            }};
}

} // namespace Tallow

#pragma once
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/algorithm.hpp>
#include <optional>

namespace Tallow::QuillEngine {

/// The enumeration's value with this number, or none when it defines no such number.
template <class T>
constexpr std::optional<T> ToEnum(int number) {
    std::optional<T> value;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<T>>([&](auto entry) {
        if (int(entry.value) == number) value = entry.value;
    });
    return value;
}

} // namespace Tallow::QuillEngine

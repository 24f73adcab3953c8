#pragma once

#include <glm/glm.hpp>

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Tallow::Art {

/// What a formula gives: a text, or numbers (one, a place, a size or a colour).
struct Value {
    std::vector<float> numbers;
    std::string text = {};

    float Number() const;
    /// A single number stands for all three; of two, the third is 0.
    glm::vec3 Triple() const;
};

/// Named values, in front of those of an outer scope.
struct Scope {
    const Scope* outer = nullptr;
    std::map<std::string, Value, std::less<>> values = {};

    const Value& Find(const std::string& name) const;
};

/// Chance that falls the same way in every build.
struct Dice {
    std::uint32_t state = 0;

    /// From 0 to 1.
    float Roll();
    /// Other dice, which depend on these and on the salt alone.
    Dice With(std::uint32_t salt) const;
};

using Formula = std::function<Value(const Scope&, Dice&)>;

/// Reads a word such as `w/2+~5,0,h`; assets/art/town/README.md lists what it can hold.
Formula ReadFormula(std::string_view word);

} // namespace Tallow::Art

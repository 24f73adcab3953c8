/*
 * Turns the text of a formula into a function that can be worked out many times, with other named
 * values and dice. FormulaReader goes once through the text from left to right, with a method for
 * each level of binding, and joins small closures into larger ones. The closures own copies of
 * what they need, so the text may go once it is read. Names are looked up and dice rolled when the
 * function is called, whereas bad syntax and unknown functions throw while reading.
 */
#include "tools/art/Formula.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace Tallow::Art {

namespace {

using Operation = float (*)(float, float);
using Operators = std::vector<std::pair<std::string_view, Operation>>;

// Those that bind least come first.
const std::vector<Operators> Precedence = {
    {{"==", [](float a, float b) { return float(a == b); }},
     {"<", [](float a, float b) { return float(a < b); }},
     {">", [](float a, float b) { return float(a > b); }}},
    {{"+", [](float a, float b) { return a + b; }}, {"-", [](float a, float b) { return a - b; }}},
    {{"*", [](float a, float b) { return a * b; }},
     {"/", [](float a, float b) { return a / b; }},
     {"%", [](float a, float b) { return std::fmod(a, b); }}},
};

// Angles are in degrees. Arguments come through Triple, so a lone number fills both x and y:
// `min(5)` is 5, and `min(3,5)` is 3.
const std::map<std::string, float (*)(const glm::vec3&), std::less<>> Functions = {
    {"sin", [](const glm::vec3& v) { return std::sin(glm::radians(v.x)); }},
    {"cos", [](const glm::vec3& v) { return std::cos(glm::radians(v.x)); }},
    {"angle", [](const glm::vec3& v) { return glm::degrees(std::atan2(v.y, v.x)); }},
    {"length", [](const glm::vec3& v) { return std::hypot(v.x, v.y); }},
    {"sqrt", [](const glm::vec3& v) { return std::sqrt(std::max(0.f, v.x)); }},
    {"abs", [](const glm::vec3& v) { return std::abs(v.x); }},
    {"round", [](const glm::vec3& v) { return std::round(v.x); }},
    {"min", [](const glm::vec3& v) { return std::min(v.x, v.y); }},
    {"max", [](const glm::vec3& v) { return std::max(v.x, v.y); }},
};

Formula Constant(Value value) {
    return [value](const Scope&, Dice&) { return value; };
}

/// Number by number; a single one meets each of the other side.
Formula Combined(Formula left, Operation operation, Formula right) {
    return [=](const Scope& scope, Dice& dice) {
        // Separate declarations make the left side roll before the right; as arguments of one call
        // their order would be open.
        const Value a = left(scope, dice), b = right(scope, dice);
        if (a.numbers.empty() || b.numbers.empty()) throw std::runtime_error("a text is no number");
        Value result;
        // The shorter side starts over: (1,2,3)+(10,20) gives 11, 22, 13.
        for (std::size_t i = 0; i < std::max(a.numbers.size(), b.numbers.size()); ++i)
            result.numbers.push_back(
                operation(a.numbers[i % a.numbers.size()], b.numbers[i % b.numbers.size()]));
        return result;
    };
}

class FormulaReader {
public:
    explicit FormulaReader(std::string_view word) : _rest(word) {}

    Formula Whole() {
        Formula formula = List();
        // Text that no rule took is an error: `2)` is read as 2 and leaves the bracket.
        if (!_rest.empty()) throw std::runtime_error("can't read \"" + std::string(_rest) + "\"");
        return formula;
    }

private:
    bool Take(std::string_view sign) {
        if (!_rest.starts_with(sign)) return false;
        _rest.remove_prefix(sign.size());
        return true;
    }

    template <class Belongs>
    std::string TakeWhile(Belongs belongs) {
        std::string taken(_rest.begin(), std::find_if_not(_rest.begin(), _rest.end(), belongs));
        _rest.remove_prefix(taken.size());
        return taken;
    }

    // The comma binds least, so `1,2+3` is the list 1, 5. Items that are lists themselves are
    // joined flat.
    Formula List() {
        std::vector<Formula> items{Choice()};
        while (Take(",")) items.push_back(Choice());
        if (items.size() == 1) return items[0];
        return [items](const Scope& scope, Dice& dice) {
            Value list;
            for (const Formula& item : items)
                for (float number : item(scope, dice).numbers) list.numbers.push_back(number);
            return list;
        };
    }

    Formula Choice() {
        std::vector<Formula> options{Binary(0)};
        while (Take("|")) options.push_back(Binary(0));
        if (options.size() == 1) return options[0];
        // One roll picks the option, and just that one is worked out, so the others use no dice.
        // Roll stays below 1, which keeps the index in range: of three options, 0.99 picks index
        // 2.
        return [options](const Scope& scope, Dice& dice) {
            return options[std::size_t(dice.Roll() * float(options.size()))](scope, dice);
        };
    }

    Formula Binary(std::size_t level) {
        if (level == Precedence.size()) return Signed();
        Formula formula = Binary(level + 1);
        for (;;) {
            auto found = std::ranges::find_if(Precedence[level], [&](auto& o) { return Take(o.first); });
            if (found == Precedence[level].end()) return formula;
            // The right side is read one level tighter, so equal operators group from the left:
            // 8-3-2 is 5-2, not 8-1.
            formula = Combined(formula, found->second, Binary(level + 1));
        }
    }

    Formula Signed() {
        // Worked out as 0 minus the value, number by number; the sign binds tighter than `*`.
        if (Take("-")) return Combined(Constant({{0}}), [](float a, float b) { return a - b; }, Signed());
        if (Take("~"))
            return [reach = Signed()](const Scope& scope, Dice& dice) {
                Value value = reach(scope, dice);
                // Each number gets its own roll: `~5` lies between -5 and 5.
                for (float& number : value.numbers) number *= 2 * dice.Roll() - 1;
                return value;
            };
        Formula atom = Atom();
        // A name ends before a dot, so the axis is still there to be taken. It binds tighter than
        // a sign: `-a.x` is minus the x of `a`.
        for (int axis = 0; axis < 3; ++axis)
            if (Take(std::string{'.', "xyz"[axis]}))
                return
                    [=](const Scope& scope, Dice& dice) { return Value{{atom(scope, dice).Triple()[axis]}}; };
        return atom;
    }

    Formula Bracketed() {
        Formula inner = List();
        if (!Take(")")) throw std::runtime_error("a bracket is left open");
        return inner;
    }

    Formula Atom() {
        if (Take("(")) return Bracketed();
        if (Take("\"")) {
            std::string text = TakeWhile([](char c) { return c != '"'; });
            Take("\"");
            // Having no numbers, a text makes Combined, Number and Triple throw.
            return Constant({{}, text});
        }
        if (Take("#")) {
            const unsigned long bits = std::stoul(TakeWhile(::isxdigit), nullptr, 16);
            // `#ff8000` gives 1, about 0.502 and 0.
            return Constant({{(bits >> 16 & 255) / 255.f, (bits >> 8 & 255) / 255.f, (bits & 255) / 255.f}});
        }
        if (!_rest.empty() && std::isdigit(_rest[0])) {
            float number = 0;
            _rest.remove_prefix(std::from_chars(_rest.begin(), _rest.end(), number).ptr - _rest.begin());
            return Constant({{number}});
        }
        const std::string name = TakeWhile([](char c) { return std::isalnum(c) || c == '_'; });
        if (name.empty()) throw std::runtime_error("a value is missing");
        // An unknown name passes here and throws in Find once the formula is called.
        if (!Take("(")) return [name](const Scope& scope, Dice&) { return scope.Find(name); };
        if (!Functions.contains(name)) throw std::runtime_error("there is no function " + name);
        return [function = Functions.at(name), argument = Bracketed()](const Scope& scope, Dice& dice) {
            return Value{{function(argument(scope, dice).Triple())}};
        };
    }

    std::string_view _rest;
};

} // namespace

float Value::Number() const {
    if (numbers.size() != 1) throw std::runtime_error("one number is needed");
    return numbers[0];
}

glm::vec3 Value::Triple() const {
    if (numbers.empty() || numbers.size() > 3) throw std::runtime_error("one to three numbers are needed");
    if (numbers.size() == 1) return glm::vec3(numbers[0]);
    return {numbers[0], numbers[1], numbers.size() == 3 ? numbers[2] : 0};
}

const Value& Scope::Find(const std::string& name) const {
    for (const Scope* scope = this; scope; scope = scope->outer)
        if (auto found = scope->values.find(name); found != scope->values.end()) return found->second;
    throw std::runtime_error("nothing is called " + name);
}

float Dice::Roll() {
    *this = With(1);
    // The top 24 bits fit a float exactly, so the result can't round up to 1.
    return float(state >> 8) / float(1 << 24);
}

Dice Dice::With(std::uint32_t salt) const {
    // The 1 keeps state 0 with salt 0 from mixing to 0 again. Unsigned overflow simply wraps.
    std::uint32_t mixed = state * 0x2c9277b5u + salt * 0x9e3779b1u + 1;
    mixed = (mixed ^ mixed >> 16) * 0x45d9f3bu;
    mixed = (mixed ^ mixed >> 15) * 0x45d9f3bu;
    return {mixed ^ mixed >> 16};
}

Formula ReadFormula(std::string_view word) { return FormulaReader(word).Whole(); }

} // namespace Tallow::Art

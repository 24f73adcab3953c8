#pragma once
#include "platform/core/Json.h"
#include "platform/core/Random.h"
#include "platform/core/Task.h"
#include <stop_token>

namespace Tallow {

/// Small helpers, most of them for the parts of the designers' data strings. What can't be read is an error.
namespace CommonExtensions {

/// Calls the action when there is one.
template <class Action, class... Args>
void SafeCall(const Action& action, Args&&... args) {
    if (action) action(std::forward<Args>(args)...);
}

/// "true" in any letter case.
bool ToBool(std::string_view text);
int ToInt(std::string_view text);
int ToInt(char digit);
float ToFloat(std::string_view text);

/// The value named by the text, or its number; blanks around are ignored.
template <class E>
E ToEnum(std::string_view text) {
    if (auto value = EnumFrom<E>(Trim(text))) return *value;
    throw ArgumentError(Format("There is no {0} '{1}'", TypeName<E>(), text));
}
template <class E>
std::vector<E> ToEnumArray(std::string_view text) {
    std::vector<E> values;
    for (const std::string& part : Split(text, ',')) values.push_back(ToEnum<E>(part));
    return values;
}

/// The first element for which the condition holds, else an empty one.
template <class List, class Condition>
auto First(const List& list, Condition condition) {
    auto found = std::find_if(list.begin(), list.end(), condition);
    return found == list.end() ? typename List::value_type() : *found;
}
/// The place of that element, else -1.
template <class List, class Condition>
int IndexOf(const List& list, Condition condition) {
    auto found = std::find_if(list.begin(), list.end(), condition);
    return found == list.end() ? -1 : int(found - list.begin());
}

template <class Map, class Value>
void AddOrUpdate(Map& map, const typename Map::key_type& key, Value&& value) {
    map[key] = std::forward<Value>(value);
}

/// Brings a list into an order that nobody can foretell.
template <class List>
void Shuffle(List& list, Random random = Random()) {
    for (int n = int(list.size()); n > 1;) {
        int k = random.Next(n--);
        std::swap(list[size_t(k)], list[size_t(n)]);
    }
}

/// Ends after the seconds of real time or with the token, whichever comes first, and never as cancelled.
Task<> MuteCancelableTask(float timeout, std::stop_token token);

/// Type and message of an error and of each one that caused it, a line each.
std::string Aggregate(const std::exception_ptr& error);
/// The same with the stack trace of the outermost error.
std::string AggregateWithStack(const std::exception_ptr& error);

} // namespace CommonExtensions

namespace StringExtensions {

/// A text shown to the player with a whole number in its {0}.
std::string InsertFormat(std::string_view format, float number);

} // namespace StringExtensions
} // namespace Tallow

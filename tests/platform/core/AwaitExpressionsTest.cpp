/*
 * Searches the project's C++ sources for awaited expressions that build a copying closure or a
 * filled brace list in place, and fails for each file that has one. FaultIn finds each co_await in
 * a text and starts an AwaitExpression right behind it, which scans to the end of that expression.
 * The scan goes by brackets and neighbouring characters and is no parser, so the first test pins
 * down what it takes for a fault.
 */
#include "platform/core/Files.h"
#include "platform/core/Text.h"

#include <gtest/gtest.h>

namespace Tallow {
namespace {

/// Reads what follows a `co_await` and finds objects in it that the compiler moves bit by bit, without their
/// constructors: a short text in one of them then lies in memory that is gone.
class AwaitExpression {
public:
    AwaitExpression(std::string_view code, size_t start) : _code(code), _at(start) {}

    /// The start of the first such object, or nothing.
    std::string_view Find() {
        for (int depth = 0; _at < _code.size(); ++_at) {
            char c = _code[_at];
            // After an opening parenthesis or a comma this begins a closure; after a name it would
            // be an index.
            if (c == '[' && (Before() == '(' || Before() == ',')) {
                size_t start = _at;
                if (CopiesCaptures()) return Line(start);
                // The body is skipped because what it holds is built only when the closure runs. c
                // is still the opening bracket afterwards, so the closing brace where _at now
                // stands doesn't lower depth.
                SkipClosure();
            } else if (c == '{' &&
                       (IsPartOfName(Before()) || Before() == '(' || Before() == ',' || Before() == '>')) {
                if (After() != '}') return Line(_at);
            }
            depth += c == '(' || c == '{';
            depth -= c == ')' || c == '}';
            // Below zero means that a parenthesis around the co_await has closed, as in if
            // (co_await f()). A semicolon at depth zero ends the statement.
            if (depth < 0 || (depth == 0 && c == ';')) break;
        }
        return {};
    }

private:
    static bool IsPartOfName(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }
    char Before() const {
        size_t at = _code.find_last_not_of(" \n", _at - 1);
        return at == _code.npos ? ' ' : _code[at];
    }
    char After() const {
        size_t at = _code.find_first_not_of(" \n", _at + 1);
        return at == _code.npos ? ' ' : _code[at];
    }
    std::string_view Line(size_t start) const { return _code.substr(start, _code.find('\n', start) - start); }

    // References and this hold addresses, which survive being moved bit by bit. Anything else,
    // such as text, b = Name() or a lone =, makes a copy.
    bool CopiesCaptures() const {
        std::string captures(_code.substr(_at + 1, _code.find(']', _at) - _at - 1));
        for (const std::string& capture : Split(captures, ',')) {
            std::string_view name = Trim(capture);
            if (!name.empty() && name[0] != '&' && name != "this") return true;
        }
        return false;
    }
    void SkipClosure() {
        _at = _code.find('{', _at);
        for (int depth = 0; _at < _code.size(); ++_at) {
            depth += _code[_at] == '{';
            depth -= _code[_at] == '}';
            if (depth == 0) return;
        }
    }

    std::string_view _code;
    size_t _at;
};

std::string FaultIn(std::string_view code) {
    constexpr std::string_view keyword = "co_await ";
    for (size_t at = code.find(keyword); at != code.npos; at = code.find(keyword, at + 1)) {
        // On the first line rfind gives npos, and adding one wraps it to 0.
        size_t line = code.rfind('\n', at) + 1;
        if (code.substr(line, at - line).find("//") != code.npos) continue;
        if (auto fault = AwaitExpression(code, at + keyword.size()).Find(); !fault.empty())
            return std::string(fault);
    }
    return "";
}

TEST(AwaitExpressions, TheSearchKnowsWhatBreaks) {
    EXPECT_EQ(FaultIn("co_await OnPool([text] { return text; });"), "[text] { return text; });");
    EXPECT_EQ(FaultIn("bool b = co_await f(1, [&a, b = Name()] {});"), "[&a, b = Name()] {});");
    EXPECT_EQ(FaultIn("co_await Show(Data{name});"), "{name});");
    EXPECT_EQ(FaultIn("co_await Show({name, 2});"), "{name, 2});");
    // The closure's body is skipped and the semicolon ends the search, so neither f({a}) nor
    // g({b}) counts.
    EXPECT_EQ(FaultIn("co_await Until([&, this] { return f({a}); }); g({b});"), "");
    EXPECT_EQ(FaultIn("co_await Wait({}, token); auto f = [a] {};"), "");
    EXPECT_EQ(FaultIn("co_await OnPool(std::move(read));"), "");
}

TEST(AwaitExpressions, HandOverNothingThatTheCompilerBreaks) {
    auto root = Files::AssetFolders().back().parent_path();
    for (const auto& folder : std::filesystem::directory_iterator(root)) {
        std::string name = folder.path().filename();
        if (!folder.is_directory() || name[0] == '.' || name == "build" || name == "node_modules") continue;
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            auto ending = file.path().extension();
            // This file holds faults on purpose, as examples.
            if ((ending != ".cpp" && ending != ".h") || file.path().filename() == "AwaitExpressionsTest.cpp")
                continue;
            // Only the first fault of a file is reported; the next one shows once that is gone.
            std::string fault = FaultIn(*Files::Read(file.path()));
            EXPECT_EQ(fault, "") << file.path() << ": give it a name before co_await, and move it in";
        }
    }
}

} // namespace
} // namespace Tallow

#pragma once

#include "tools/art/Formula.h"

namespace Tallow::Art {

/// A line of a model's text, with the lines that are indented below it or follow its colon.
struct Line {
    struct Argument {
        std::string name; // empty unless written as name=value
        std::string word;
        Formula formula;
    };

    std::string command;
    std::vector<Argument> arguments;
    std::vector<Line> body;
    std::string origin;     // file and line, for errors
    std::uint32_t seed = 0; // from its words, so that a change elsewhere leaves its chances alone
};

/// The outermost lines of a text.
std::vector<Line> ReadScript(const std::string& text, const std::string& fileName);

} // namespace Tallow::Art

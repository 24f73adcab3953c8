/*
 * Turns indented text into a tree of commands. Each line is cut into words, the words become a
 * chain of commands nested at the colons, and a stack of open lines, ordered by indent, tells
 * which command the chain goes into. Arguments are read as formulas on the way, so that an error
 * in one is reported with its file and line.
 */
#include "tools/art/Script.h"

#include <sstream>
#include <stdexcept>

namespace Tallow::Art {

namespace {

/// Split at spaces outside of quotes, up to a comment; a colon is a word of its own.
std::vector<std::string> WordsOf(const std::string& text) {
    // `a b: c` becomes a, b, a colon and c; quote marks stay in their words.
    std::vector<std::string> words(1);
    bool isQuoted = false;
    for (char letter : text.substr(0, text.find("//"))) {
        isQuoted ^= letter == '"';
        if (isQuoted || (letter != ' ' && letter != ':'))
            words.back() += letter;
        else if (letter == ':')
            words.insert(words.end(), {":", ""});
        else
            words.emplace_back();
    }
    std::erase(words, "");
    return words;
}

Line::Argument ArgumentOf(const std::string& word) {
    const std::size_t end = word.find_first_of("=\"(");
    // In `f(x=1)` the bracket comes first, so the equals sign belongs to the value.
    const bool isNamed = end != std::string::npos && word[end] == '=' && word[end + 1] != '=';
    const std::string value = isNamed ? word.substr(end + 1) : word;
    return {isNamed ? word.substr(0, end) : "", value, ReadFormula(value)};
}

/// Adds the commands of one line, each inside the one before; returns the last.
Line& AddCommands(const std::vector<std::string>& words, const std::string& origin, Line& parent) {
    Line* line = &parent;
    bool isCommand = true;
    for (const std::string& word : words) {
        if (isCommand)
            line = &line->body.emplace_back(Line{word, {}, {}, origin});
        else if (word != ":")
            line->arguments.push_back(ArgumentOf(word));
        isCommand = word == ":";
        // Wraps at 32 bits; `ab` gives 97 * 31 + 98 = 3105.
        for (char letter : word) line->seed = line->seed * 31 + std::uint8_t(letter);
    }
    return *line;
}

} // namespace

std::vector<Line> ReadScript(const std::string& text, const std::string& fileName) {
    Line file;
    // A body grows only after its earlier lines are popped from here, so no pointer is left
    // dangling when it moves.
    std::vector<std::pair<int, Line*>> open{{-1, &file}}; // by indent
    std::istringstream input(text);
    int number = 0;
    for (std::string written; std::getline(input, written);) {
        const std::string origin = fileName + ":" + std::to_string(++number);
        const std::vector<std::string> words = WordsOf(written);
        // Blank lines and comments close no block, whatever their indent.
        if (words.empty()) continue;
        const int indent = int(written.find_first_not_of(' '));
        while (open.back().first >= indent) open.pop_back();
        try {
            open.emplace_back(indent, &AddCommands(words, origin, *open.back().second));
        } catch (const std::exception& error) {
            throw std::runtime_error(origin + ": " + error.what());
        }
    }
    return std::move(file.body);
}

} // namespace Tallow::Art

#pragma once
#include "engine/session/Player.h"
#include "platform/core/Exception.h"

/// Answers from a list in place of the engine's chance. Whatever the question holds is ignored.
namespace Tallow {

/// Each answer once, then none: the engine decides for itself again.
template <class Answer>
class AnswersOnce {
public:
    explicit AnswersOnce(const auto& answers) : _answers(answers.begin(), answers.end()) {}
    std::optional<Answer> operator()(auto&&...) {
        return _next < _answers.size() ? _answers[_next++] : std::nullopt;
    }

private:
    std::vector<std::optional<Answer>> _answers;
    size_t _next = 0;
};

/// After the last answer the first one again.
template <class Answer>
class AnswersInTurn {
public:
    explicit AnswersInTurn(std::vector<Answer> answers) : _answers(std::move(answers)) {
        if (_answers.empty()) throw ArgumentError("answers");
    }
    Answer operator()(auto&&...) { return _answers[_next++ % _answers.size()]; }

private:
    std::vector<Answer> _answers;
    size_t _next = 0;
};

using CustomColorPolicy = AnswersOnce<QuillEngine::SlotColor>;
using CustomRainbowColorPolicy = AnswersOnce<QuillEngine::SlotColor>;
using TestColorPolicy = AnswersInTurn<QuillEngine::SlotColor>;
using TestDiagonalDirectionsPolicy = AnswersInTurn<QuillEngine::DiagonalDirection>;
using TestTrashPolicy = AnswersInTurn<int>;
using CookiesPolicy = AnswersInTurn<QuillEngine::Index2D>;
using IndexesGeneratePolicy = AnswersInTurn<int>;

} // namespace Tallow

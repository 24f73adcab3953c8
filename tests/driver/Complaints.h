#pragma once
#include "platform/core/Exception.h"
#include "platform/core/QLog/Entry.h"

#include <mutex>

namespace Tallow {

/// The warnings and errors that the game logs while this lives: those that nobody caught, missing texts,
/// sprites, sounds, clips and animator states among them. Each is a line, "Tag: message", with its error.
class Complaints {
public:
    Complaints();
    ~Complaints();

    /// Those that hold these words are right from now on, and at least one must come.
    void Expect(std::string words);
    /// They are right from now on, but needn't come.
    void Allow(std::string words);

    /// Those that came and weren't expected.
    std::vector<std::string> Unexpected() const;
    /// The same, with a line for each that was expected in vain; they are told only once.
    std::vector<std::string> Take();

private:
    struct Excuse {
        std::string Words;
        bool IsAwaited;
    };
    void Hear(const QLog::Entry& entry);

    mutable std::mutex _lock;
    std::vector<std::string> _lines;
    std::vector<Excuse> _excuses;
    ErrorSink _sinkBefore;
};

} // namespace Tallow

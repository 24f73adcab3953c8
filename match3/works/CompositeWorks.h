#pragma once
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// One frame of works that play side by side: closes and drops those that are done, and steps the others.
void ProcessWorks(std::vector<std::shared_ptr<IFieldWork>>& works);

/// Plays all members of a command at the same time.
class ParallelWork : public BaseFieldWork, public IPausable {
public:
    ParallelWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::ParallelCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;
    bool IsDone() const override { return _works.empty(); }
    void Process() override;
    void Pause() override;
    void Resume() override;
    /// With the members that still play.
    std::string ToString() const override;

private:
    QuillEngine::Shared<QuillEngine::ParallelCommand> _command;
    std::vector<std::shared_ptr<IFieldWork>> _works;
};

/// Plays the members of a command one after another. A trigger in between sets off its command at that moment
/// and lets the others go on; the work ends when all have ended.
class SerialWork : public BaseFieldWork, public IPausable {
public:
    SerialWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::SerialCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override { CreateWork(); }
    bool IsDone() const override { return !_currentWork && _triggeredWorks.empty(); }
    void Process() override;
    void Pause() override;
    void Resume() override;
    std::string ToString() const override;

private:
    /// Makes the next work that takes time.
    void CreateWork();

    QuillEngine::Shared<QuillEngine::SerialCommand> _command;
    size_t _currentIndex = 0;
    std::shared_ptr<IFieldWork> _currentWork;
    std::vector<std::shared_ptr<IFieldWork>> _triggeredWorks;
};

} // namespace Tallow

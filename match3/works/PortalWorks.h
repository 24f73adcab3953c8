#pragma once
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// A falling chip sinks into a portal. It stands in both cells until it is gone from the first.
class PortalInWork : public BaseMoveFieldWork {
public:
    PortalInWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::PortalInCommand> command)
        : BaseMoveFieldWork(field), _command(std::move(command)) {}
    void Start() override { Process(); }
    void Process() override;

private:
    bool IsReady() const;
    void Fall();

    QuillEngine::Shared<QuillEngine::PortalInCommand> _command;
    bool _isFalling = false;
};

/// The chip comes out of the other portal.
class PortalOutWork : public BaseMoveFieldWork {
public:
    PortalOutWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::PortalOutCommand> command)
        : BaseMoveFieldWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    QuillEngine::Shared<QuillEngine::PortalOutCommand> _command;
};

} // namespace Tallow

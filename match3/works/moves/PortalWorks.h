#pragma once
#include "match3/works/IFieldWork.h"
#include "platform/motion/Tween.h"

namespace Tallow {

/// The base of a chip's two halves of a way through portals.
class BasePortalWork : public BaseMoveFieldWork {
protected:
    using BaseMoveFieldWork::BaseMoveFieldWork;
    void Pass(ISlotView& slot, Index2D portal, const char* state, int step);
    void Land();

    SlotHandle _slot;
    Tween _fall;
};

/// A falling chip sinks into a portal. It stands in both cells until it is gone from the first.
class PortalInWork : public BasePortalWork {
public:
    PortalInWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::PortalInCommand> command)
        : BasePortalWork(field), _command(std::move(command)) {}
    void Start() override { Process(); }
    void Process() override;

private:
    bool IsReady() const;
    void Fall();

    QuillEngine::Shared<QuillEngine::PortalInCommand> _command;
    bool _isFalling = false;
};

/// The chip comes out of the other portal.
class PortalOutWork : public BasePortalWork {
public:
    PortalOutWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::PortalOutCommand> command)
        : BasePortalWork(field), _command(std::move(command)) {}
    void Start() override;
    void Process() override;

private:
    QuillEngine::Shared<QuillEngine::PortalOutCommand> _command;
};

} // namespace Tallow

#pragma once
#include "match3/works/moves/AddSlotWorks.h"

namespace Tallow {

/// The base of works in which matched chips fly together and become a special one.
class BaseSpawnSlotWork : public BaseAddSlotWork {
protected:
    using BaseAddSlotWork::BaseAddSlotWork;
    /// Waits until the matched chips have come to rest, and lets them fly together.
    Task<> AggregateSlots(const QuillEngine::SpawnSpecialSlotData& info);

private:
    bool IsReady(const QuillEngine::SpawnSpecialSlotData& info) const;
    glm::vec3 WorldPlaceOf(Index2D index) const;
    /// Returns whether the chip flies; another one has only taken a hit, or is gone already.
    bool AggregateSlot(Index2D index, const QuillEngine::SpawnSpecialSlotData& info);
};

/// One special chip. The work ends when that is there; how it appears plays on.
class SpawnSlotWork : public BaseSpawnSlotWork {
public:
    SpawnSlotWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::SpawnSlotCommand> command)
        : BaseSpawnSlotWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    Task<> Spawn();
    QuillEngine::Shared<QuillEngine::SpawnSlotCommand> _command;
};

/// Several special chips, one after another. The work ends a moment after all have appeared.
class SpawnSlotsWork : public BaseSpawnSlotWork {
public:
    SpawnSlotsWork(IGameWorkedGameFieldView& field,
                   QuillEngine::Shared<QuillEngine::SpawnSlotsCommand> command)
        : BaseSpawnSlotWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    Task<> Spawn();
    QuillEngine::Shared<QuillEngine::SpawnSlotsCommand> _command;
    size_t _appeared = 0;
};

} // namespace Tallow

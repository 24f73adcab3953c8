#pragma once
#include "platform/core/Task.h"

namespace Tallow {

/// Keeps the player's state in step with its copy on the server: asked after every change worth keeping. A
/// run saves first, never fails, and goes on when its caller is gone. This one has no server.
class IDataSynchronizationService {
public:
    virtual ~IDataSynchronizationService() = default;

    virtual Task<> Synchronization() { co_return; }
    /// Only when there is something to send.
    virtual Task<> LazySynchronization() { co_return; }
    /// `force`: also at a level that the server's interval would skip.
    virtual Task<> SynchronizationWithParams(bool force) { co_return; }

    /// No other town is about to take the place of this one, by the player's choice or without it.
    virtual bool IsTownSettled() const { return true; }

    /// For those who don't wait for it.
    void StartSynchronization() { AppScope().Run(Synchronization()); }
};

} // namespace Tallow

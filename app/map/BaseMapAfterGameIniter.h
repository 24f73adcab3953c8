#pragma once
#include "app/map/BaseMapIniter.h"

namespace Tallow {

/// The town for a player who comes back from a level, or for whom it is built anew.
class BaseMapAfterGameIniter : public BaseMapIniter {
public:
    BaseMapAfterGameIniter(int level, bool success);

    void OnAwake() override;
    void OnStart() override;

private:
    int _level;
    bool _success;
};

} // namespace Tallow

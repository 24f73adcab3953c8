#pragma once
#include "match3/session/hud/GoalsView.h"
#include "match3/works/removals/BaseDestroyWork.h"

namespace Tallow {

class CrossSlotView;

/// A special chip blasted.
struct CrossBoosterRemoved {
    glm::vec3 index{0}; // in the world
    RemoveSources source{};
};

/// The blast of a petard, bomb, dynamite or barrel: everything goes at once, and the chips around are pushed
/// away.
class CrossRemoveSubWork : public BaseRemoveSubWork {
public:
    using BaseRemoveSubWork::BaseRemoveSubWork;
    Task<> Remove() override;
    Task<> Finish() override;

private:
    bool IsEmpty() const;
    void Uncover(CrossSlotView& cross);
    void PushAround(int radius);
    void Push(Index2D index, float force, float delay);
    void Announce(const glm::vec3& position) const;

    Dependency<Tallow::GoalsView> GoalsView{this};
    double _endExplosionTime = 0;
};

} // namespace Tallow

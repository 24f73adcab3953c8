#pragma once
#include "match3/session/hud/BonusesProvider.h"
#include "match3/works/removals/BaseDestroyWork.h"

namespace Tallow {

/// A special chip was taken by a pair of rainbows.
struct BoosterRemoved {
    glm::vec3 index{0}; // in the world
    SlotType type{};
};

/// A rainbow sends a ray to each thing that it takes; when all have hit, everything bursts.
class RainbowRemoveSubWork : public BaseRemoveSubWork {
public:
    using BaseRemoveSubWork::BaseRemoveSubWork;
    Task<> Remove() override;
    Task<> Finish() override;

private:
    std::vector<Index2D> GetTargets() const;
    void SendRay(Index2D target);
    void OnHit(Index2D target);
    void EndRays();
    void Burst(Index2D index);

    int _raysOnWay = 0;
    std::vector<Handle<AnimatedEffectController>> _effects; // of the hits
    std::vector<SlotHandle> _hit;                           // the chips that tremble
};

/// Two rainbows merge, and take the whole board, ring by ring.
class RainbowCombineRemoveSubWork : public BaseRemoveSubWork {
public:
    using BaseRemoveSubWork::BaseRemoveSubWork;
    Task<> Remove() override;

private:
    Task<> Merge(Index2D first, Index2D second);
    void RemoveAt(Index2D index);
    void Push(Index2D index, Index2D center, int ring);

    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
};

} // namespace Tallow

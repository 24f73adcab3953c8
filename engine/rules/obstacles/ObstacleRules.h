#pragma once
#include "engine/rules/obstacles/Obstacles.h"

/// What the obstacles share.
namespace Tallow::QuillEngine {

/// Whether the level begins with a cell of this type.
bool HasCells(const Services& services, CellType type);

/// The policy's choice among `count` things: one of them, whatever a replay answers.
size_t Choose(const Policies::Position& policy, size_t count);

/// Notices when a layer of one type is removed.
class RemovalWatch {
public:
    RemovalWatch(Services& services, CellType type);
    RemovalWatch(const RemovalWatch&) = delete;

    /// Whether one was since the last call.
    bool Take() { return std::exchange(_wasRemoved, false); }

private:
    bool _wasRemoved = false;
    Subscription _onCellRemoved;
};

/// A rule for the layers of one type that a hit sets off instead of destroying them. It sees all hits of an
/// update at once.
class HitRule : public Rule<CellEntity> {
protected:
    HitRule(Services& services, CellType type);
    ~HitRule() = default;

    virtual void OnHit(const std::vector<CellEntity*>& layers) = 0;

private:
    bool Filter(const CellEntity& layer) const final;
    void Execute(const std::vector<CellEntity*>& layers) final;

    CellType _type;
};

} // namespace Tallow::QuillEngine

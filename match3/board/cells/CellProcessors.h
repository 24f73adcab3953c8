#pragma once
#include "match3/board/IGameWorkedGameFieldView.h"

namespace Tallow {

using LevelCells = OrderedMap<Index2D, QuillEngine::CreatableCell>;

/// Finishes the look of cells that depend on each other, once the level's cells are there.
class ICellProcessor {
public:
    virtual ~ICellProcessor() = default;
    /// Whether the level has such cells.
    virtual bool IsReady(const LevelCells& cells) const = 0;
    virtual void Process(IGameWorkedGameFieldView& field) = 0;
};

/// Refreshes what depends on cells that change during play.
class ICellUpdateProcessor {
public:
    virtual ~ICellUpdateProcessor() = default;
    /// Whether the coming change of these cells concerns it. It may remember them.
    virtual bool NeedToUpdate(const std::vector<ICellView*>& cells) = 0;
    virtual void Process(IGameWorkedGameFieldView& field) = 0;
};

/// New ones, in the order in which they work.
std::vector<std::shared_ptr<ICellProcessor>> MakeCellProcessors();
std::vector<std::shared_ptr<ICellUpdateProcessor>> MakeCellUpdateProcessors();

/// A change of some cells during play: made before it, told when it has happened.
class CellsUpdate {
public:
    CellsUpdate(IGameWorkedGameFieldView& field, const std::vector<Index2D>& indexes);
    void Process();

private:
    IGameWorkedGameFieldView& _field;
    std::vector<std::shared_ptr<ICellUpdateProcessor>> _processors; // those that it concerns
};

/// Draws dirt, wheat or water anew; other types have no ground.
void UpdateGround(IGameWorkedGameFieldView& field, CellType type);

/// Which layers hide the special chips and obstacles that stand under them.
namespace TopLevelProvider {
bool IsValid(const ICellView& layer);
} // namespace TopLevelProvider

/// Hides a chip that its cell's top layer covers or floods.
void HideCoveredSlot(IGameWorkedGameFieldView& field, Index2D index);

} // namespace Tallow

#include "match3/works/IFieldWork.h"

#include "platform/core/Exception.h"

namespace Tallow {

std::string IFieldWork::ToString() const { return TypeName(typeid(*this)); }

bool BaseMoveFieldWork::IsSlotReady(Index2D index, int creationIndex) const {
    if (_gameField.SlotViews().GetItem(index)) return false;
    const std::vector<int>& order = _gameField.MoveOrder().GetItem(index);
    return !order.empty() && order.front() == creationIndex;
}

bool BaseMoveFieldWork::IsCellReady(Index2D index) const { return !_gameField.CellViews().GetItem(index)->IsLocked(); }

} // namespace Tallow

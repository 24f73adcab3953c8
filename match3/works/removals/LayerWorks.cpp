#include "match3/works/removals/LayerWorks.h"

#include "match3/board/GameFieldExtension.h"

namespace Tallow {

void LayerDestroyWork::Start() {
    if (GameFieldExtension::IsSlotReady(_gameField, {_command->Index, _command->CreationIndex}))
        _slot = SlotAt(_command->Index);
}

bool LayerDestroyWork::IsDone() const {
    if (!_slot) return true;
    auto* iced = dynamic_cast<const IIced*>(_slot.Get());
    return _slot->Layer() + (iced ? iced->IceLayer() : 0) <= _command->TargetLayer;
}

void DestroyAllLayersWork::Start() {
    CollectSlot(_index);
    _isDone = true;
}

void DestroyCellChildWork::Start() {
    RemoveLayers(_index, _count);
    _isDone = true;
}

} // namespace Tallow

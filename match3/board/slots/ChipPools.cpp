/*
 * Recycles the coloured chips of one type. `Init` makes the pool and must run before `Get`, which
 * takes a chip and gives it its colour and sprite; the builder is called when the pool spawns one.
 */
#include "match3/board/slots/ChipPools.h"

#include "match3/board/slots/SlotSprites.h"
#include "platform/scene/Template.h"

namespace Tallow {

REGISTER_COMPONENT(SlotsObjectsPool);

BaseColoredSlotView& SlotsObjectsPool::SpawnObject() {
    BaseColoredSlotView& chip = spawnFunc();
    // Without its pool, the chip's `Free` would do nothing.
    chip.AddedToPool(*this);
    return chip;
}

void ColoredSlotsProvider::Init(const Colors& colors, std::function<BaseSlotView&(SlotType)> builder) {
    _colors = colors;
    SceneObject& pool = Instantiate("Match3/Slots/SlotObjectsPool");
    pool.SetName(EnumName(_type) + "ObjectsPool");
    _pool = pool.Get<SlotsObjectsPool>();
    _pool->Init([type = _type, builder = std::move(builder)]() -> BaseColoredSlotView& {
        // The cast throws if the builder makes a view that isn't coloured.
        return dynamic_cast<BaseColoredSlotView&>(builder(type));
    });
}

BaseSlotView& ColoredSlotsProvider::Get(const QuillEngine::CreatableSlot& slot) {
    BaseColoredSlotView& chip = _pool->Get();
    chip.SetColor(slot.SlotColor);
    chip.ReplaceSprite(SlotSpritesProvider::Instance()->GetSprite(_colors.at(slot.SlotColor)));
    return chip;
}

} // namespace Tallow

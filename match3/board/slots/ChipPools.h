#pragma once
#include "engine/model/Creatables.h"
#include "match3/board/slots/BaseSlotView.h"
#include "platform/scene/ObjectsPool.h"

namespace Tallow {

/// Makes the chip views of one type and recycles them.
class ISlotsProvider {
public:
    using Colors = OrderedMap<SlotColor, std::string>; // sprites
    virtual ~ISlotsProvider() = default;
    virtual SlotType PoolType() const = 0;
    /// Once a level, with the colours of its building.
    virtual void Init(const Colors& colors, std::function<BaseSlotView&(SlotType)> builder) = 0;
    virtual BaseSlotView& Get(const QuillEngine::CreatableSlot& slot) = 0;
};

/// The idle chips of one type.
class SlotsObjectsPool : public BaseObjectsPool<BaseColoredSlotView> {
protected:
    BaseColoredSlotView& SpawnObject() override;
};

class ColoredSlotsProvider : public ISlotsProvider {
public:
    explicit ColoredSlotsProvider(SlotType type) : _type(type) {}
    SlotType PoolType() const override { return _type; }
    void Init(const Colors& colors, std::function<BaseSlotView&(SlotType)> builder) override;
    BaseSlotView& Get(const QuillEngine::CreatableSlot& slot) override;

private:
    SlotType _type;
    Colors _colors;
    Handle<SlotsObjectsPool> _pool;
};

} // namespace Tallow

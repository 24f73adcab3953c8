#include "match3/works/removals/ObstacleRemoveSubWorks.h"

#include "framework/events/EventsBus.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameAudioEffects.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/cells/BaseCellView.h"
#include "match3/board/slots/BaseSlotView.h"

namespace Tallow {

bool DefaultRemoveSubWork::IsReady() const {
    auto isSlotReady = [this](const RemovedIndex& slot) {
        return !IsHeld(slot.Index) && GameFieldExtension::IsSlotReady(_gameField, slot);
    };
    auto isCellReady = [this](const RemovedIndex& layer) {
        return GameFieldExtension::IsCellReady(_gameField, layer);
    };
    return std::ranges::all_of(Command.SlotIndexes, isSlotReady) &&
           std::ranges::all_of(Command.CellsToRemove, isCellReady) &&
           std::ranges::all_of(Command.AroundCellsToRemove, isCellReady);
}

Task<> DefaultRemoveSubWork::Remove() {
    while (!IsReady()) co_await NextFrame();
    PlayMatchSound();
    for (const RemovedIndex& slot : Command.SlotIndexes) RemoveSlot(*SlotAt(slot.Index), slot.Index);
    for (const RemovedIndex& layer : Command.CellsToRemove) RemoveCell(layer, RemoveSource::Directly);
    for (const RemovedIndex& layer : Command.AroundCellsToRemove) RemoveCell(layer, RemoveSource::Around);
}

void DefaultRemoveSubWork::PlayMatchSound() const {
    constexpr int Sounds = 5;
    if (Command.SlotIndexes.empty()) return;
    auto* first = dynamic_cast<BaseColoredSlotView*>(SlotAt(Command.SlotIndexes.front().Index));
    if (first && first->Color() == SlotColor::White)
        PlayFieldSound(AudioClipNames::CookiesMatch);
    else
        EventsBus::Publish(GameAudioEffectEvent{AudioClipNames::IncrementableChipExplison, Sounds});
}

Task<> BasketRemoveSubWork::Remove() {
    PlayFieldSound(AudioClipNames::EggCollected);
    Index2D index = Command.Source->SourceIndex;
    SceneObject* basket = CellAt(index)->Transform().Find(EnumName(CellType::Basket));
    if (auto* view = basket ? basket->GetInChildren<BaseAnimationView>() : nullptr) view->Play();
    RemoveSlotIfExists(index, EffectsType::None, RemoveSources::DropItem);
    co_return;
}

Task<> PigRemoveSubWork::Remove() {
    RemoveSlotIfExists(Command.Source->SourceIndex, EffectsType::None, RemoveSources::Pig);
    co_return;
}

Task<> MouseRemoveSubWork::Remove() {
    const auto& burrow = Command.CellsToRemove;
    for (size_t i = 0; i < burrow.size(); ++i) {
        bool isLast = i + 1 == burrow.size();
        EffectsManager::PlayEffect(EffectsType::MouseGroundFall,
                                   CellAt(burrow[i].Index)->Transform().Position());
        if (!isLast) co_await Seconds(GameM3Settings::MouseDelay);
        RemoveCell(burrow[i].Index, RemoveSource::Directly);
        auto* next = isLast ? nullptr : dynamic_cast<IMouseCell*>(TopLayerAt(burrow[i + 1].Index));
        if (next) next->ChangeSpriteToTop();
    }
}

bool SnailRemoveSubWork::IsReady() const {
    return std::ranges::all_of(Command.CellsToRemove, [this](const RemovedIndex& layer) {
        auto* snail = dynamic_cast<ISnailCell*>(TopLayerAt(layer.Index));
        return !snail || snail->IsReadyToRemove();
    });
}

Task<> SnailRemoveSubWork::Remove() {
    while (!IsReady()) co_await NextFrame();
    for (const RemovedIndex& layer : Command.CellsToRemove) RemoveCell(layer.Index, RemoveSource::Directly);
}

} // namespace Tallow

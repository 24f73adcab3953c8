#include "match3/works/removals/CrossRemoveSubWork.h"

#include "framework/events/EventsBus.h"
#include "match3/board/AnimatorNames.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/cells/CellProcessors.h"
#include "match3/board/motion/GameTweenManager.h"
#include "match3/board/slots/SlotViews.h"
#include "match3/works/removals/BlastTrails.h"
#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

Task<> CrossRemoveSubWork::Remove() {
    auto [type, index, _] = *Command.Source;
    if (IsEmpty()) co_return Log().Warn("Nothing to remove");
    glm::vec3 position = CellAt(index)->Transform().Position();
    if (auto* cross = dynamic_cast<CrossSlotView*>(SlotAt(index))) {
        Uncover(*cross);
        PushAround(cross->ForceAreaRadius());
    } else {
        Log().Warn(Format("Can't cast slot in index {0} to CrossSlotView", index.ToString()));
        Log().Error("Problems with destroy command");
    }
    for (const RemovedIndex& slot : Command.SlotIndexes)
        RemoveSlotIfExists(slot.Index, EffectsType::SimpleDesroy, type);
    RemoveAllCells();
    if (!GoalsView->IsSkipped) Announce(position);
}

bool CrossRemoveSubWork::IsEmpty() const {
    return Command.SlotIndexes.empty() && Command.AroundSlotIndexes.empty() &&
           Command.CellsToRemove.empty() && Command.AroundCellsToRemove.empty();
}

Task<> CrossRemoveSubWork::Finish() {
    while (IsRemoving() || Clock::Time() < _endExplosionTime) co_await NextFrame();
}

void CrossRemoveSubWork::Uncover(CrossSlotView& cross) {
    ICellView* top = TopLayerAt(Command.Source->SourceIndex);
    if (top && TopLevelProvider::IsValid(*top)) return;
    cross.Transform().SetActive(true);
    cross.SetTrigger(AnimatorTriggerTypes::Unfreeze);
}

void CrossRemoveSubWork::PushAround(int radius) {
    using namespace GameM3Settings;
    for (int ring = 0; ring < radius; ++ring) {
        float force = ring == 0 ? CrossExplosionMaxForce
                                : CrossExplosionMaxForce * float(radius - 1 - ring) / float(radius - 1);
        float delay = float(ring) * CrossExplosionTimePerCell;
        for (Index2D index : GameUtils::GetIndexesAround(Command.Source->SourceIndex, ring + 1))
            Push(index, force, delay);
        _endExplosionTime = Clock::Time() + CrossExplosionEffectTime + delay;
    }
}

void CrossRemoveSubWork::Push(Index2D index, float force, float delay) {
    ISlotView* slot = SlotAt(index);
    if (!slot || dynamic_cast<CrossSlotView*>(slot)) return;
    ICellView* cell = CellAt(index);
    bool isDestroyed = Contains(Command.SlotIndexes, index);
    bool isFree = !cell->HasChildBy([](const ICellView& layer) { return layer.IsExplosionBlocking(); });
    auto& tweens = *GameTweenManager::Instance();
    if (isFree && !slot->IsStatic()) {
        glm::vec3 way =
            GameFieldHelper::IndexToWorld(index) - GameFieldHelper::IndexToWorld(Command.Source->SourceIndex);
        tweens.ExplosionCrossSlotTween(*slot, glm::normalize(way) * force, delay,
                                       GameM3Settings::CrossExplosionEffectTime, isDestroyed);
    }
    if (isDestroyed) return;
    bool isShaken = isFree && slot->IsStatic();
    tweens.Wait(delay, [slot = SlotHandle(slot), cell = Handle(cell), isShaken] {
        if (isShaken && slot) slot->Explosion();
        if (cell) cell->Explosion();
    });
}

void CrossRemoveSubWork::Announce(const glm::vec3& position) const {
    constexpr const char* Sounds[] = {AudioClipNames::PetardExplosion, AudioClipNames::BombExplosion,
                                      AudioClipNames::DynamitExplosion, AudioClipNames::BarrelExplosion};
    RemoveSources source = Command.Source->SourceType;
    PlayFieldSound(Sounds[int(source)]);
    if (!_gameField.InFinalBlastActive) EventsBus::Publish(CrossBoosterRemoved{position, source});
    if (_gameField.InFinalFlow)
        BlastTrails::SendToCoins(position, source);
    else
        BlastTrails::SendToRainbow(position, source);
}

} // namespace Tallow

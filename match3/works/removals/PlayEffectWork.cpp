#include "match3/works/removals/PlayEffectWork.h"

#include "match3/board/GameM3Settings.h"
#include "match3/board/motion/EffectsManager.h"

namespace Tallow {

static EffectsType TypeOf(QuillEngine::Effects effect) {
    switch (effect) {
    case QuillEngine::Effects::PetardBlow: return EffectsType::Petard;
    case QuillEngine::Effects::BombBlow: return EffectsType::Bomb;
    case QuillEngine::Effects::DynamiteBlow: return EffectsType::Dynamite;
    case QuillEngine::Effects::BarrelBlow: return EffectsType::Barrel;
    }
    return EffectsType::None;
}

Task<> PlayEffectWork::Play() {
    if (int before = _command->CommandsCount; before > 0)
        co_await Seconds(float(before) * GameM3Settings::CrossExplosionDelay);
    ISlotView* slot = SlotAt(_command->FieldIndex);
    EffectsType type = TypeOf(_command->EffectToPlay);
    if (slot && type != EffectsType::None) EffectsManager::PlayEffect(type, slot->Transform().Position());
}

} // namespace Tallow

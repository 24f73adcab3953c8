/*
 * Turns a building's level into the look of its pieces. A single piece makes the level an index
 * into its states, and `UpdateState` then applies that state or hides the object. The ground
 * instead keeps two neighbouring variants active, for a blend between them.
 */
#include "town/map/buildings/ReplacableLevelObjects.h"

#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(ReplacableLevelObject);
REGISTER_COMPONENT(GroundReplacableLevelObject);

void ReplacableLevelObject::Init() {
    if (*_spriteChanger) (*_spriteChanger)->Init();
    InitState(0);
}

const ReplaceableLevelState* ReplacableLevelObject::State() const {
    // For a piece that stands from level 2 to 5, level 4 gives index 2, while levels 1 and 6 give
    // no state.
    if (_stateIndex < 0 || _stateIndex > _toLevel - _fromLevel) return nullptr;
    const ReplaceableLevelState& state = _levelStates->at(size_t(_stateIndex));
    return state.Disabled ? nullptr : &state;
}

void ReplacableLevelObject::UpdateState() {
    const ReplaceableLevelState* state = State();
    Object().SetActive(state != nullptr);
    if (!state) return;
    Object().SetLocalPosition(state->Position);
    SpriteChanger* changer = (*_spriteChanger).Get();
    if (!changer) return;
    changer->SetSprite(SpriteAtlasesContainer::Instance()->GetSprite(state->SpriteName));
    changer->SetOrderInLayer(state->OrderInLayer);
    changer->SetXFlip(state->XFlip);
    // Set from 1 and not from the present scale, so repeated updates don't add up: an offset of
    // 0.2 is 1.2 each time.
    Object().SetLocalScale(1.f + state->ScaleOffset);
}

void GroundReplacableLevelObject::Init() {
    for (const auto& variant : *_groundVariants)
        if (variant) variant->Init();
}

void GroundReplacableLevelObject::InitState(int level) {
    const int last = int(_groundVariants->size()) - 1;
    // Of three variants, level 2 shows 1 and 2. Level 0 shows only the first and level 5 only the
    // last, with both indices equal.
    _prevClampedLevel = std::clamp(level - 1, 0, last);
    _clampedLevel = std::clamp(level, 0, last);
    for (int i = 0; i <= last; ++i)
        if (auto* variant = Variant(i))
            variant->Object().SetActive(i == _prevClampedLevel || i == _clampedLevel);
}

} // namespace Tallow

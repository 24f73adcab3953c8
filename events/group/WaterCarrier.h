#pragma once
#include "ui/character/CharacterController.h"

namespace Tallow {

struct ShowWinnersEventCharacterEvent : ShowMatch3CharacterEvent {};
struct PlayWinnersEventCharacterAnimationEvent : PlayMatch3CharacterAnimationEvent {};

/// Who cheers beside the medals' rating.
class WaterCarrier : public Match3Character {};

/// Lets him come, go and act as the bus asks.
class WinnersEventCharacterController : public CharacterController {
    void OnInitialize() override;
    void OnStart() override {
        Answer<ShowWinnersEventCharacterEvent, PlayWinnersEventCharacterAnimationEvent>();
    }
    Match3Character& Character() const override { return *Carrier; }

    Dependency<WaterCarrier> Carrier{this};
};

} // namespace Tallow

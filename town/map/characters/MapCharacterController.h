#pragma once
#include "data/progress/MapProgression.h"
#include "framework/container/DIContainerShell.h"
#include "ui/character/CharacterController.h"

namespace Tallow {

/// Hazel seen close beside the town's windows and award screens.
class MapCharacterController : public CharacterController {
    void OnInitialize() override {
        DIContainerShell::BuildUp(*this);
        Dress(MapProgression->Scope(), "03", "");
    }

    Dependency<MapProgressionWrapper> MapProgression{this};
};

} // namespace Tallow

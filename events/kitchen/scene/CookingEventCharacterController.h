#pragma once
#include "framework/container/DIContainerShell.h"
#include "ui/character/CharacterController.h"

namespace Tallow {

/// Hazel in her apron, beside the kitchen's table.
class CookingEventCharacterController : public CharacterController {
    void OnInitialize() override {
        DIContainerShell::BuildUp(*this);
        Dress(GameScope::Preloader, "default", "1");
    }
};

} // namespace Tallow

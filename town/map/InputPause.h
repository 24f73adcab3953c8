#pragma once
#include "toolkit/input/InputSystem.h"

namespace Tallow {

/// Keeps the town deaf to the finger for as long as it is held, however its holder ends.
[[nodiscard]] inline Subscription PauseInput(InputSystem& input) {
    input.SetInputActive(false);
    return Subscription([input = Handle<InputSystem>(&input)] {
        if (input) input->SetInputActive(true);
    });
}

} // namespace Tallow

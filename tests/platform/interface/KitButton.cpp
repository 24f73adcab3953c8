#include "platform/interface/Button.h"

namespace Tallow {

// The kit's templates name the game's own button, which this library doesn't know: here it is a plain one.
REGISTER_COMPONENT_AS(Button, "CustomButton");

} // namespace Tallow

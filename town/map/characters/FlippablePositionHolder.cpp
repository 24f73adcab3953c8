/*
 * Registers the component that marks a character's place and flip.
 */
#include "town/map/characters/FlippablePositionHolder.h"

namespace Tallow {

REGISTER_COMPONENT(FlippablePositionHolder);

} // namespace Tallow

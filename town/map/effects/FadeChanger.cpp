/*
 * Writes the value anew on each update, so no setter is needed.
 */
#include "town/map/effects/FadeChanger.h"

#include "platform/graphics/Material.h"

namespace Tallow {

REGISTER_COMPONENT(FadeChanger);

void FadeChanger::OnUpdate() { GlobalProperties().SetFloat("_FadeUI", _fade); }

} // namespace Tallow

/*
 * Plays a sound on a tap, through the executer injected at creation.
 */
#include "town/map/environment/MapAudioObject.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

REGISTER_COMPONENT(MapAudioObject);

void MapAudioObject::OnCreated() { DIContainerShell::BuildUp(*this); }

} // namespace Tallow

/*
 * Clears the volume overrides of the mixer groups, and on creation readies the group table and
 * keeps the component across scenes.
 */
#include "toolkit/audio/AudioMixerContainer.h"

#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(AudioMixerContainer);

void AudioMixerContainer::ClearParams() {
    using namespace MixerNames;
    // A name added to MixerNames must be added here too, or its volume outlives the reset. "Music"
    // becomes the parameter "MusicVolume".
    for (const char* group : {Master, Effects, Waterfall, River, CameraDistance, Music, FieldEffects})
        GetMixer().ClearFloat(group + std::string("Volume"));
}

void AudioMixerContainer::OnCreated() {
    _mixerGroups.Value.Init();
    Object().KeepAcrossScenes();
}

} // namespace Tallow

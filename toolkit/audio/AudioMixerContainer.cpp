#include "toolkit/audio/AudioMixerContainer.h"

#include "platform/scene/SceneObject.h"

#include <cmath>

namespace Tallow {

REGISTER_COMPONENT(AudioMixerContainer);

float AudioPlayerUtils::Normalize(float decibels) {
    float loudness = std::clamp(decibels / 80 + 1, 0.f, 1.f);
    return loudness * loudness * loudness * loudness;
}

float AudioPlayerUtils::InverseNormalize(float volume) {
    return -80 + 80 * std::clamp(std::pow(std::max(volume, 0.f), 0.25f), 0.f, 1.f);
}

void AudioMixerContainer::ClearParams() {
    using namespace MixerNames;
    for (const char* group : {Master, Effects, Waterfall, River, CameraDistance, Music, FieldEffects})
        GetMixer().ClearFloat(group + std::string("Volume"));
}

void AudioMixerContainer::OnCreated() {
    mixerGroups.Value.Init();
    Object().KeepAcrossScenes();
}

} // namespace Tallow

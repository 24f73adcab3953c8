#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/Field.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/input/Clickable.h"

namespace Tallow {

/// Something in the town that answers a tap with a sound.
class MapAudioObject : public Component, public IDependent, public IClickable {
public:
    void OnCreated() override;
    void OnClick(glm::vec2) override { Audio->Execute<PlayEffectCommand>(*_clipName); }

private:
    Field<std::string> _clipName{this, "ClipName"};
    Dependency<IAudioCommandsExecuter> Audio{this};
};

} // namespace Tallow

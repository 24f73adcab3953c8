#pragma once
#include "platform/motion/ClipRun.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Plays single clips on its object, without states: by itself whenever the object becomes active, or when
/// told. What a clip has changed stays as it is after the end.
class ClipPlayer : public Component {
public:
    /// The one that it plays unless told otherwise.
    const std::shared_ptr<const Clip>& GetClip() const { return _clip; }
    void SetClip(std::shared_ptr<const Clip> clip) { _clip = std::move(clip); }

    /// From the start; does nothing without a clip or on an inactive object.
    void Play() { Play(_clip); }
    void Play(std::shared_ptr<const Clip> clip);
    void Stop() { _run = nullptr; }
    bool IsPlaying() const { return _run != nullptr; }

    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }

    void OnChecked(std::vector<std::string>& mistakes) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override { Stop(); }

private:
    Field<std::shared_ptr<const Clip>> _clip{this, "Clip"};
    Field<bool> _playsByItself{this, "PlaysByItself", true};
    Field<float> _speed{this, "Speed", 1.f};
    std::shared_ptr<ClipRun> _run;
    std::int64_t _startedIn = 0; // frame
};

} // namespace Tallow

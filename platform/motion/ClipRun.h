#pragma once
#include "platform/motion/ClipTarget.h"

namespace Tallow {

/// A clip at play on an object.
class ClipRun {
public:
    ClipRun(SceneObject& object, std::shared_ptr<const Clip> clip);

    const Clip& GetClip() const { return *_clip; }

    /// Shows the clip from a time on. What another one has changed on the object is taken over or given back.
    void Begin(float time, const std::shared_ptr<ClipRun>& before = nullptr);
    /// Plays on, and calls the methods whose time has come. Those may begin another clip.
    void Advance(float seconds);
    /// Gives back the values from before the clip.
    void End();

    /// Past the end; one that loops never is.
    bool IsOver() const { return !_clip->IsLooping && _time >= _clip->Length; }
    /// Seconds since the beginning, or, looping, since that of this lap.
    float Time() const { return _time; }

private:
    void Show();
    bool CallMethods(float after, float upTo);

    Handle<SceneObject> _object;
    std::shared_ptr<const Clip> _clip;
    std::vector<ClipTarget> _targets;
    float _time = 0;
    int _beginnings = 0;
};

/// Names each method that the clip calls and the object has not got.
void CheckCalls(const Clip& clip, SceneObject& object, std::vector<std::string>& mistakes);

} // namespace Tallow

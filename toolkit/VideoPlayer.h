#pragma once
#include "platform/motion/ClipPlayer.h"

namespace Tallow {

/// Plays a film below its object. A film is a template whose root has a `ClipPlayer`, which runs as long as
/// the film does, and an `AudioSource` of no group, which is heard whatever the mixer says.
class VideoPlayer : public Component {
public:
    /// Throws when there is no such film.
    void Play(std::string_view templatePath);
    bool IsPlaying() const { return _film && _film->IsPlaying(); }
    /// Takes the film away.
    void Clear();

private:
    Handle<ClipPlayer> _film;
};

} // namespace Tallow

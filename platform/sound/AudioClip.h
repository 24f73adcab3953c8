#pragma once
#include "platform/core/Json.h"
#include "platform/sound/Mixdown.h"

namespace Tallow {

/// A recorded sound. It may hold several takes of the same length; each time it plays, one is drawn.
class AudioClip {
public:
    /// The sound in the asset `PATH.wav`, loaded once and shared; none if there is no such file.
    static std::shared_ptr<const AudioClip> Load(std::string_view path);

    /// Its samples, and what keeps them.
    AudioClip(std::string name, Mixdown::Samples sound, int takes, std::shared_ptr<const void> memory);
    AudioClip(const AudioClip&) = delete;
    ~AudioClip();

    /// The last part of its path.
    const std::string& Name() const { return _name; }
    /// In seconds.
    float Length() const;
    Mixdown::Samples AnyTake() const;

private:
    std::string _name;
    Mixdown::Samples _sound;
    int _takes;
    std::shared_ptr<const void> _memory;
};

/// Templates write a clip as its path.
template <>
struct JsonForm<std::shared_ptr<const AudioClip>> {
    static void Read(const JsonValue& json, std::shared_ptr<const AudioClip>& value);
};

} // namespace Tallow

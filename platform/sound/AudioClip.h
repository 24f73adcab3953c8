#pragma once
#include "platform/core/Json.h"

struct Mix_Chunk;

namespace Tallow {

/// A recorded sound.
class AudioClip {
public:
    /// The sound in the asset `PATH.wav`, loaded once and shared; none if there is no such file.
    static std::shared_ptr<const AudioClip> Load(std::string_view path);

    AudioClip(std::string name, Mix_Chunk* sound);
    AudioClip(const AudioClip&) = delete;
    ~AudioClip();

    /// The last part of its path.
    const std::string& Name() const { return _name; }
    /// In seconds.
    float Length() const { return _length; }

private:
    friend class AudioSource;
    std::string _name;
    Mix_Chunk* _sound;
    float _length;
};

/// Templates write a clip as its path.
template <>
struct JsonForm<std::shared_ptr<const AudioClip>> {
    static void Read(const JsonValue& json, std::shared_ptr<const AudioClip>& value);
};

} // namespace Tallow

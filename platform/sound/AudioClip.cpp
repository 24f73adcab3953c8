#include "platform/sound/AudioClip.h"

#include "platform/core/AssetCache.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/sound/Speaker.h"

#include <SDL_mixer.h>

namespace Tallow {

AudioClip::AudioClip(std::string name, Mix_Chunk* sound)
    : _name(std::move(name)), _sound(sound), _length(Speaker::Length(sound->alen)) {}

AudioClip::~AudioClip() { Mix_FreeChunk(_sound); }

std::shared_ptr<const AudioClip> AudioClip::Load(std::string_view path) {
    static AssetCache<const AudioClip> clips;
    static std::vector<std::shared_ptr<const AudioClip>> effects; // short ones come again and again: kept
    return clips.Get(path, [&]() -> std::shared_ptr<const AudioClip> {
        auto file = Files::FindAsset(std::string(path) + ".wav");
        Mix_Chunk* sound = file && Speaker::Open() ? Mix_LoadWAV(file->c_str()) : nullptr;
        if (!sound) {
            QLog::LoggerOf<"Sound">().Warn("There is no sound " + std::string(path) +
                                           (file ? Mix_GetError() : ""));
            return nullptr;
        }
        auto clip = std::make_shared<const AudioClip>(file->stem(), sound);
        if (clip->Length() < 10) effects.push_back(clip);
        return clip;
    });
}

void JsonForm<std::shared_ptr<const AudioClip>>::Read(const JsonValue& json,
                                                      std::shared_ptr<const AudioClip>& value) {
    value = nullptr;
    std::string path = Detail::ReadText(json);
    if (!path.empty() && !(value = AudioClip::Load(path))) throw JsonError("There is no sound " + path);
}

} // namespace Tallow

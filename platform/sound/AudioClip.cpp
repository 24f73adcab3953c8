#include "platform/sound/AudioClip.h"

#include "platform/core/AssetCache.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/sound/Speaker.h"

#include <SDL_mixer.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

namespace Tallow {

namespace {

/// How a file of ours begins.
struct Header {
    char Riff[4];
    std::uint32_t Size;
    char Wave[8];
    std::uint32_t FormatSize;
    std::uint16_t Kind, Channels;
    std::uint32_t Rate, BytesPerSecond;
    std::uint16_t BytesPerFrame, Bits;
    char Data[4];
    std::uint32_t Bytes;
};

/// Our own sounds lie in their files as the speaker takes them, so they are played from there: nothing is
/// read ahead or copied, and the system may have the memory back. None for a file in another form.
Mix_Chunk* Map(const std::filesystem::path& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    Header header{};
    const bool isOurs = file >= 0 && read(file, &header, sizeof header) == sizeof header &&
                        std::string_view(header.Data, 4) == "data" &&
                        std::filesystem::file_size(path) >= sizeof header + header.Bytes &&
                        Speaker::Takes(header.Rate, header.Channels, header.Bits);
    void* content = MAP_FAILED;
    if (isOurs) content = mmap(nullptr, sizeof header + header.Bytes, PROT_READ, MAP_PRIVATE, file, 0);
    if (file >= 0) close(file);
    if (content == MAP_FAILED) return nullptr;
    madvise(content, sizeof header + header.Bytes, MADV_WILLNEED);
    return Mix_QuickLoad_RAW(static_cast<Uint8*>(content) + sizeof header, header.Bytes);
}

} // namespace

AudioClip::AudioClip(std::string name, Mix_Chunk* sound)
    : _name(std::move(name)), _sound(sound), _length(Speaker::Length(sound->alen)) {}

AudioClip::~AudioClip() {
    void* const mapped = _sound->allocated ? nullptr : _sound->abuf - sizeof(Header);
    const size_t length = sizeof(Header) + _sound->alen;
    Mix_FreeChunk(_sound); // whoever plays it stops
    if (mapped) munmap(mapped, length);
}

std::shared_ptr<const AudioClip> AudioClip::Load(std::string_view path) {
    static AssetCache<const AudioClip> clips;
    static std::vector<std::shared_ptr<const AudioClip>> effects; // short ones come again and again: kept
    return clips.Get(path, [&]() -> std::shared_ptr<const AudioClip> {
        auto file = Files::FindAsset(std::string(path) + ".wav");
        Mix_Chunk* sound = file && Speaker::Open() ? Map(*file) : nullptr;
        if (!sound && file && Speaker::Open()) sound = Mix_LoadWAV(file->c_str());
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

/*
 * Turns a WAV asset into a clip whose samples can be mixed as they are. `Load` finds the file and
 * tries `Map` first, which leaves the samples in the mapped file; what that refuses goes through
 * `Convert`, which makes a copy in memory. Either way the clip holds a bare view of the samples
 * beside a shared owner of their memory. Voices have only the view, so the destructor takes them
 * off the speaker before the members, and with them the memory, go.
 */
#include "platform/sound/AudioClip.h"

#include "platform/core/AssetCache.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Random.h"
#include "platform/sound/Speaker.h"

#include <SDL.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

namespace Tallow {

namespace {

/// How a file of ours begins. Behind its samples stands a chunk of marks, one for each take.
struct Header {
    // The fields add up to 44 bytes without padding, so the start of a file can be read straight
    // into them.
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
struct Marks {
    char Cue[4];
    std::uint32_t Size, Count;
};

Mixdown::Samples SamplesAt(const void* start, std::size_t bytes) {
    constexpr std::size_t frame = Mixdown::Channels * sizeof(std::int16_t);
    // Drops a broken frame at the end: 10 bytes hold two frames of 4 bytes, so the view has 4
    // samples.
    return {static_cast<const std::int16_t*>(start), bytes / frame * Mixdown::Channels};
}

/// Our own sounds lie in their files as they are mixed, so they are played from there: nothing is read ahead
/// or copied, and the system may have the memory back. None for a file in another form.
std::shared_ptr<const AudioClip> Map(const std::filesystem::path& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    Header header{};
    // The read stands first, since the other tests look at what it filled in. The size is tested
    // because touching mapped pages behind the end of a file raises SIGBUS.
    const bool isOurs = file >= 0 && read(file, &header, sizeof header) == sizeof header &&
                        std::string_view(header.Data, 4) == "data" && header.Rate == Mixdown::Rate &&
                        header.Channels == Mixdown::Channels && header.Bits == 16 &&
                        std::filesystem::file_size(path) >= sizeof header + header.Bytes;
    const std::size_t length = sizeof header + header.Bytes;
    Marks marks{};
    const bool hasTakes = isOurs && pread(file, &marks, sizeof marks, off_t(length)) == sizeof marks &&
                          std::string_view(marks.Cue, 4) == "cue " && marks.Count > 0;
    // Mapped from 0, as an offset must be a multiple of the page size. The mapping outlives the
    // descriptor that is closed next.
    void* const content = isOurs ? mmap(nullptr, length, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    if (file >= 0) close(file);
    if (content == MAP_FAILED) return nullptr;
    madvise(content, length, MADV_WILLNEED);
    const std::shared_ptr<const void> memory(content, [length](void* start) { munmap(start, length); });
    return std::make_shared<const AudioClip>(
        path.stem(), SamplesAt(static_cast<char*>(content) + sizeof header, header.Bytes),
        hasTakes ? int(marks.Count) : 1, memory);
}

/// Any other file is brought into our form.
std::shared_ptr<const AudioClip> Convert(const std::filesystem::path& path) {
    SDL_AudioSpec form;
    Uint8* content = nullptr;
    Uint32 bytes = 0;
    if (!SDL_LoadWAV(path.c_str(), &form, &content, &bytes)) return nullptr;
    const std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> loaded(content, SDL_FreeWAV);
    SDL_AudioCVT conversion;
    if (SDL_BuildAudioCVT(&conversion, form.format, form.channels, form.freq, AUDIO_S16SYS, Mixdown::Channels,
                          Mixdown::Rate) < 0)
        return nullptr;
    // SDL converts in place and may need more room on the way than the source takes, hence the
    // factor.
    auto samples =
        std::make_shared<std::vector<Uint8>>(std::size_t(bytes) * std::size_t(conversion.len_mult));
    std::copy_n(content, bytes, samples->begin());
    // If nothing needs converting, `len_cvt` keeps this value, and the clip takes its length from
    // it.
    conversion.buf = samples->data(), conversion.len = int(bytes), conversion.len_cvt = int(bytes);
    if (conversion.needed && SDL_ConvertAudio(&conversion) < 0) return nullptr;
    return std::make_shared<const AudioClip>(
        path.stem(), SamplesAt(samples->data(), std::size_t(conversion.len_cvt)), 1, samples);
}

} // namespace

AudioClip::AudioClip(std::string name, Mixdown::Samples sound, int takes, std::shared_ptr<const void> memory)
    : _name(std::move(name)), _sound(sound), _takes(takes), _memory(std::move(memory)) {}

AudioClip::~AudioClip() { Speaker::Forget(_sound); }

float AudioClip::Length() const {
    return float(_sound.size()) / float(Mixdown::Rate * Mixdown::Channels * _takes);
}

Mixdown::Samples AudioClip::AnyTake() const {
    // Divides whole frames, so each take starts on a left sample: 14 samples in 3 takes are 7
    // frames, which gives 2 frames or 4 samples a take and leaves the last frame out.
    const std::size_t length = _sound.size() / Mixdown::Channels / std::size_t(_takes) * Mixdown::Channels;
    return _sound.subspan(length * std::size_t(Random::Looks().Next(_takes)), length);
}

std::shared_ptr<const AudioClip> AudioClip::Load(std::string_view path) {
    static AssetCache<const AudioClip> clips;
    static std::vector<std::shared_ptr<const AudioClip>> effects; // short ones come again and again: kept
    return clips.Get(path, [&]() -> std::shared_ptr<const AudioClip> {
        const auto file = Files::FindAsset(std::string(path) + ".wav");
        auto clip = file ? Map(*file) : nullptr;
        if (!clip && file) clip = Convert(*file);
        if (!clip) {
            QLog::LoggerOf<"Sound">().Warn("There is no sound " + std::string(path) +
                                           (file ? SDL_GetError() : ""));
            return nullptr;
        }
        // The length is that of one take: a file of 24 seconds with 3 takes counts as 8 and is
        // kept.
        if (clip->Length() < 10) effects.push_back(clip);
        return clip;
    });
}

void JsonForm<std::shared_ptr<const AudioClip>>::Read(const JsonValue& json,
                                                      std::shared_ptr<const AudioClip>& value) {
    // An empty path leaves none, without an error.
    value = nullptr;
    std::string path = Detail::ReadText(json);
    if (!path.empty() && !(value = AudioClip::Load(path))) throw JsonError("There is no sound " + path);
}

} // namespace Tallow

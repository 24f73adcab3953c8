#pragma once
#include "platform/core/Task.h"
#include "platform/graphics/textures/Texture.h"

#include <chrono>
#include <vector>

namespace Tallow {

/// The texture of some sprites. Its pixels are loaded when one of them is drawn, or is about to be. The pool
/// reads them and each frame hands the driver a share, so that no frame waits for a picture: one that is
/// drawn too early shows a few frames later. Where nobody watches, as in tests, it is whole. One that can't
/// be read is reported, and stays empty.
class AtlasPage : public Texture {
public:
    struct Kind {
        /// Four bits a channel, with a fine grain in place of the lost ones: it takes half the memory.
        bool IsCoarse = false;
        /// It is never seen much smaller than it is: no memory goes into smaller copies of it.
        bool IsBackdrop = false;
    };

    /// A missing file is an error.
    AtlasPage(std::string_view asset, glm::ivec2 size, Kind kind);
    ~AtlasPage() override;

    /// Somebody is about to show that texture: if it is a page, its pixels are on their way.
    static void LoadAhead(const Texture& texture);
    /// The same for what mustn't come late: the frame waits until all pixels are there, however busy the
    /// pool.
    static void LoadNow(const Texture& texture);
    /// `KeepShown` takes it for shown from now on.
    void KeepLoaded() { _isKept = true; }
    /// At the end of the frame, loads the pages of all that is shown, wherever the cameras may turn, and
    /// frees those of all else.
    static Task<> KeepShown();
    /// Whether pages are still on their way.
    static bool AreLoading();
    /// Until none is. Frames take longer meanwhile: for the time behind a loading screen.
    static Task<> Arrive();
    /// Those whose pixels are loaded.
    static std::vector<const AtlasPage*> Resident();

    const std::filesystem::path& File() const { return _path; }
    /// What its pixels take while they are loaded.
    size_t Bytes() const;
    unsigned Id() const override;

private:
    using Time = std::chrono::steady_clock;
    struct Arrival;
    /// Begins to read it, unless that was done.
    void Load(void (*run)(std::function<void()>)) const;
    /// Takes that share of the frame to give the driver what the pool has read, and waits so long for the
    /// pool.
    static void HandOver(Time::duration share, Time::duration patience);
    /// Some rows to the driver; tells whether it now has all. Waits for the pool.
    bool TakeRows() const;

    std::filesystem::path _path;
    bool _isCoarse, _isKept = false;
    int _copies;
    mutable std::unique_ptr<Arrival> _arrival; // none when the driver has all
    mutable std::int64_t _neededIn = -1;       // frame
};

} // namespace Tallow

#pragma once
#include "platform/graphics/textures/Texture.h"

#include <vector>

namespace Tallow {

/// The texture of some sprites. Its pixels are loaded once somebody looks up one of them, and may be freed
/// again. The pool reads them and each frame hands the driver a share, so that no frame waits for a picture:
/// one that is drawn too early shows a few frames later. Where nobody watches, as in tests, it is whole.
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

    /// Frees the pixels of all pages that this frame hasn't drawn and nobody has looked up since that one;
    /// they come back when they are needed.
    static void ReleaseUnused(std::int64_t sinceFrame);
    /// Somebody is about to draw that texture: if it is a page, its pixels are on their way.
    static void LoadAhead(const Texture& texture);
    /// Off while things are made that may never be shown.
    static void SetLoadsAhead(bool isOn);
    /// Whether pages are still on their way.
    static bool AreLoading();
    /// On: pictures may show late where nobody watches, too.
    static void SetHurried(bool isOn);
    /// Those whose pixels are loaded.
    static std::vector<const AtlasPage*> Resident();

    const std::filesystem::path& File() const { return _path; }
    /// What its pixels take while they are loaded.
    size_t Bytes() const;
    unsigned Id() const override;

private:
    struct Arrival;
    /// Begins to read it, unless that was done.
    void Load() const;
    /// The frame's share.
    static void HandOver();
    /// Some rows to the driver; tells whether it now has all. Waits for the pool.
    bool TakeRows() const;

    std::filesystem::path _path;
    bool _isCoarse;
    int _copies;
    mutable std::unique_ptr<Arrival> _arrival;          // none when the driver has all
    mutable std::int64_t _drawnIn = -1, _soughtIn = -1; // frames
};

} // namespace Tallow

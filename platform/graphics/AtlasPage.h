#pragma once
#include "platform/graphics/Texture.h"

#include <vector>

namespace Tallow {

/// The texture of some sprites. Its pixels are loaded when it is drawn, and may be freed again.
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

    /// Frees the pixels of all pages that this frame hasn't drawn; they come back when they are needed.
    static void ReleaseUnused();
    /// Those whose pixels are loaded.
    static std::vector<const AtlasPage*> Resident();

    const std::filesystem::path& File() const { return _path; }
    /// What its pixels take while they are loaded.
    size_t Bytes() const;
    unsigned Id() const override;

private:
    std::filesystem::path _path;
    bool _isCoarse;
    int _copies;
    mutable std::int64_t _drawnIn = -1; // frame
};

} // namespace Tallow

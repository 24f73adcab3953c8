/*
 * Keeps a list of all living pages, so that those a frame left out can be freed together. `Id`
 * marks a page with the present frame and loads its picture if need be; `ReleaseUnused` goes by
 * that mark, so it belongs after the frame's drawing.
 */
#include "platform/graphics/AtlasPage.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/graphics/TexturePixels.h"
#include <GLES3/gl3.h>

namespace Tallow {

static std::vector<const AtlasPage*>& AllAtlasPages() {
    // Never destroyed, so that pages which die at exit can still take themselves off it.
    static auto& pages = *new std::vector<const AtlasPage*>;
    return pages;
}

AtlasPage::AtlasPage(std::string_view asset, glm::ivec2 size, Kind kind)
    : Texture(size), _path(Files::Asset(asset)), _isCoarse(kind.IsCoarse),
      _copies(kind.IsBackdrop ? 0 : TexturePixels::CopiesOf(size)) {
    AllAtlasPages().push_back(this);
}

AtlasPage::~AtlasPage() { std::erase(AllAtlasPages(), this); }

void AtlasPage::ReleaseUnused() {
    for (const AtlasPage* page : AllAtlasPages())
        if (page->_drawnIn != Clock::FrameCount()) page->_id = {};
}

std::vector<const AtlasPage*> AtlasPage::Resident() {
    auto resident = AllAtlasPages();
    std::erase_if(resident, [](const AtlasPage* page) { return page->_id == 0; });
    return resident;
}

size_t AtlasPage::Bytes() const {
    size_t pixels = 0;
    // A page of 4 by 4 with two copies has 16 + 4 + 1 pixels: 84 bytes, or 42 if coarse.
    for (int level = 0; level <= _copies; ++level) pixels += size_t(_size.x >> level) * (_size.y >> level);
    return pixels * (_isCoarse ? 2 : 4);
}

unsigned AtlasPage::Id() const {
    _drawnIn = Clock::FrameCount();
    if (_id || !Window::IsDrawing()) return _id;
    Picture picture = Picture::Load(_path);
    _size = picture.size;
    Create(_isCoarse ? GL_RGBA4 : GL_RGBA8, _copies);
    TexturePixels::Upload(std::move(picture), _copies, _isCoarse);
    return _id;
}

} // namespace Tallow

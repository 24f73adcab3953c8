/*
 * Streams the pixels of atlas pages from picture files to the driver a little at a time. Id,
 * LoadAhead or LoadNow starts the reading through Load, and TakeRows then uploads the prepared
 * levels in bands of rows, driven by HandOver in the layout phase of a frame. A page with neither
 * _id nor _arrival is unloaded, one with an _arrival is under way, and one with only an _id is
 * complete. _neededIn holds the frame of the last request, and by it KeepShown decides which pages
 * to free.
 */
#include "platform/graphics/textures/AtlasPage.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Waits.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Drawable.h"
#include "platform/graphics/textures/TexturePixels.h"
#include <GLES3/gl3.h>
#include <future>

namespace Tallow {

constexpr std::chrono::milliseconds ShareInSight{2}, ShareBehindScreen{100}; // of a frame
constexpr Rect Everywhere{-1e6, -1e6, 2e6, 2e6};

/// Pixels on their way from the file to the driver.
struct AtlasPage::Arrival {
    std::future<std::vector<TexturePixels::Level>> Reading;
    std::vector<TexturePixels::Level> Levels;
    // Copy is the level and Row its first row not yet uploaded, so the next call goes on where the
    // last one stopped.
    int Copy = 0, Row = 0; // next

    // The order of the tests matters: once Levels is filled, get() has used up the future, and
    // waiting on it again is not allowed.
    bool IsReadBy(Time::time_point end) const {
        return !Levels.empty() || Reading.wait_until(end) == std::future_status::ready;
    }
};

static std::vector<const AtlasPage*>& AllAtlasPages() {
    // Never freed, so pages destroyed at program exit can still remove themselves.
    static auto& pages = *new std::vector<const AtlasPage*>;
    return pages;
}

AtlasPage::AtlasPage(std::string_view asset, glm::ivec2 size, Kind kind)
    : Texture(size), _path(Files::Asset(asset)), _isCoarse(kind.IsCoarse),
      _copies(kind.IsBackdrop ? 0 : TexturePixels::CopiesOf(size)) {
    // Subscribed once, by the first page made. The empty patience means that this call never waits
    // for the pool.
    static const Subscription frames = FrameLoop::On(FramePhase::Layout, [] { HandOver(ShareInSight, {}); });
    AllAtlasPages().push_back(this);
}

AtlasPage::~AtlasPage() { std::erase(AllAtlasPages(), this); }

/// Each piece by itself, since nothing is painted: a whole scene takes long to be put in order.
static void LoadShown() {
    DrawList pieces;
    for (const Camera* camera : Camera::AllEnabled())
        for (IDrawable* drawable : IDrawable::Shown()) {
            pieces.Begin(Everywhere);
            Guarded("Drawing", [&] { drawable->Draw(pieces, *camera); });
            pieces.Finish();
            for (const auto& batch : pieces.Batches())
                if (batch.paint.texture) AtlasPage::LoadAhead(*batch.paint.texture);
        }
}

Task<> AtlasPage::KeepShown() {
    co_await EndOfFrame();
    if (!Window::IsDrawing()) co_return;
    LoadShown();
    for (const AtlasPage* page : AllAtlasPages()) {
        // The stamp must come before the test below, or a kept page that nobody draws would be
        // freed.
        if (page->_isKept) LoadAhead(*page);
        if (page->_neededIn == Clock::FrameCount()) continue;
        page->_id = {};
        // This doesn't stop or wait for a reading under way: the task owns itself and works on
        // copies of the page's fields.
        page->_arrival.reset();
    }
}

std::vector<const AtlasPage*> AtlasPage::Resident() {
    auto resident = AllAtlasPages();
    std::erase_if(resident, [](const AtlasPage* page) { return page->_id == 0; });
    return resident;
}

bool AtlasPage::AreLoading() {
    return std::ranges::any_of(AllAtlasPages(),
                               [](const AtlasPage* page) { return page->_arrival != nullptr; });
}

Task<> AtlasPage::Arrive() {
    for (; AreLoading(); co_await NextFrame()) HandOver(ShareBehindScreen, ShareBehindScreen);
}

size_t AtlasPage::Bytes() const {
    size_t pixels = 0;
    // A page of 8 by 4 with two copies has 32 + 8 + 2 = 42 pixels: 168 bytes, or 84 when coarse.
    for (int level = 0; level <= _copies; ++level) pixels += size_t(_size.x >> level) * (_size.y >> level);
    return pixels * (_isCoarse ? 2 : 4);
}

unsigned AtlasPage::Id() const {
    _neededIn = Clock::FrameCount();
    if ((_id && !_arrival) || !Window::IsDrawing()) return _id;
    Load(RunOnPool);
    // With a display, the clear texture fills in until the last row is there; without one, the
    // loop below finishes the page at once.
    if (Window::HasDisplay()) return Clear()->Id();
    while (!TakeRows()) {
    }
    return _id;
}

void AtlasPage::LoadAhead(const Texture& texture) {
    const auto* page = dynamic_cast<const AtlasPage*>(&texture);
    if (!page) return;
    page->_neededIn = Clock::FrameCount();
    if (!Window::IsHidden()) page->Load(RunOnPool);
}

void AtlasPage::LoadNow(const Texture& texture) {
    const auto* page = dynamic_cast<const AtlasPage*>(&texture);
    if (!page) return;
    page->_neededIn = Clock::FrameCount();
    page->Load([](std::function<void()> work) { work(); });
    // Load leaves no arrival when the page is complete or the window isn't drawing, hence the
    // first test.
    while (page->_arrival && !page->TakeRows()) {
    }
}

void AtlasPage::Load(void (*run)(std::function<void()>)) const {
    if (_id || _arrival || !Window::IsDrawing()) return;
    // Shared because std::function needs something it can copy, and a packaged_task can only be
    // moved.
    auto reading = std::make_shared<std::packaged_task<std::vector<TexturePixels::Level>()>>(
        [path = _path, copies = _copies, isCoarse = _isCoarse] {
            return TexturePixels::Prepare(Picture::Load(path), copies, isCoarse);
        });
    _arrival = std::make_unique<Arrival>(Arrival{.Reading = reading->get_future()});
    run([reading] { (*reading)(); });
}

void AtlasPage::HandOver(Time::duration share, Time::duration patience) {
    const Time::time_point begin = Time::now();
    for (const AtlasPage* page : AllAtlasPages()) {
        if (!Window::IsDrawing()) page->_arrival = nullptr; // the window was closed meanwhile
        // Patience counts from the start of the call, for all pages together. A page still being
        // read is passed over, and time is checked after each band, so a band that is ready goes
        // up even if it overruns the share.
        while (page->_arrival && page->_arrival->IsReadBy(begin + patience) && !page->TakeRows())
            if (Time::now() > begin + share) return;
    }
}

bool AtlasPage::TakeRows() const {
    constexpr int Pixels = 1 << 16;
    Arrival& arrival = *_arrival;
    try {
        if (arrival.Levels.empty()) arrival.Levels = arrival.Reading.get();
    } catch (...) {
        ReportError(std::current_exception(), "Reading a picture");
        // A failed reading ends in a clear picture of the expected size, so the page still
        // completes and isn't read again each frame.
        arrival.Levels = TexturePixels::Prepare(Picture(_size, Color::Clear), _copies, _isCoarse);
    }
    if (!_id) {
        _size = arrival.Levels[0].Size;
        Create(_isCoarse ? GL_RGBA4 : GL_RGBA8, _copies);
        arrival.Copy = arrival.Row = 0;
    }
    glBindTexture(GL_TEXTURE_2D, _id);
    const TexturePixels::Level& level = arrival.Levels[arrival.Copy];
    // A level 2048 wide and 100 high goes up in bands of 32, 32, 32 and 4 rows. One wider than
    // 65536 still advances by a row.
    const int rows = std::min(std::max(Pixels / level.Size.x, 1), level.Size.y - arrival.Row);
    TexturePixels::Upload(level, arrival.Copy, arrival.Row, rows);
    arrival.Row += rows;
    if (arrival.Row < level.Size.y) return false;
    arrival.Row = 0;
    if (++arrival.Copy <= _copies) return false;
    _arrival = nullptr;
    return true;
}

} // namespace Tallow

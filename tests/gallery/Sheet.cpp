/*
 * Lays captioned pictures out in rows on one sheet and returns it as a picture. Compose shrinks
 * each picture, takes the largest width and height left as the room of every cell, opens a window
 * of the size of the sheet and builds it from scene objects. One frame is drawn and read back.
 * Scenes and window are shared by the whole program, and both are cleared away before it returns.
 */
#include "tests/gallery/Sheet.h"

#include "platform/core/FrameLoop.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/textures/Texture.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"

namespace Tallow::Sheet {
namespace {

constexpr int Width = 2000, TallestCell = 600, Gap = 8, CaptionHeight = 30; // pixels

// Takes from as the first pixel and to as the one past the last, and needs at least one pixel
// between them, as it divides by their number. Fractions are dropped: 10 and 13 give 11. The
// result is opaque whatever the alpha of the pixels.
Color32 AverageOf(const Picture& picture, glm::ivec2 from, glm::ivec2 to) {
    glm::ivec3 sum(0);
    for (int y = from.y; y < to.y; ++y)
        for (int x = from.x; x < to.x; ++x) {
            const Color32& pixel = picture.At(x, y);
            sum += glm::ivec3(pixel.r, pixel.g, pixel.b);
        }
    sum /= (to.x - from.x) * (to.y - from.y);
    return {uint8_t(sum.r), uint8_t(sum.g), uint8_t(sum.b), 255};
}

/// Hangs from the point, which is in pixels from the upper left.
void Hang(SceneObject& object, glm::vec2 top, glm::vec2 size) {
    RectTransform& rectangle = RectTransform::Of(object);
    // Anchored to the upper left and held by the middle of the upper edge, so top.x is the centre
    // of the object. Heights grow upwards here, hence the minus below.
    rectangle.SetAnchors({{0, 1}, {0, 1}});
    rectangle.SetPivot({0.5f, 1});
    rectangle.SetSize(size);
    rectangle.SetPosition({top.x, -top.y});
}

void AddCell(SceneObject& paper, const Captioned& cell, glm::vec2 top, glm::ivec2 room) {
    const glm::vec2 size = cell.Picture.size;
    auto sprite = std::make_shared<Sprite>();
    sprite->texture = std::make_shared<Texture>(cell.Picture);
    sprite->rect = Rect::Between({0, 0}, size);
    SceneObject& picture = SceneObject::Create("Picture", &paper);
    // Lower pictures are moved down to stand on the line of the captions: in a room 600 high, one
    // of 400 starts 200 lower.
    Hang(picture, top + glm::vec2(0, float(room.y) - size.y), size);
    picture.Add<Image>().SetSprite(sprite);

    Text& caption = *Instantiate("ui/Text", &paper).Get<Text>();
    Hang(caption.Object(), top + glm::vec2(0, room.y), {room.x, CaptionHeight});
    caption.SetSize(18);
    caption.SetValue(cell.Caption);
}

/// Fills the screen, and is measured in its pixels.
SceneObject& AddPaper() {
    SceneObject& screen = Instantiate("ui/Screen");
    SceneObject& paper = SceneObject::Create("Paper", &screen);
    RectTransform::Of(paper).SetSize(Window::Size());
    // Turns the units of the screen into pixels: a screen 1920 units wide on a window of 1000
    // pixels gives a scale of 1.92.
    paper.SetLocalScale(glm::vec3(RectTransform::Of(screen).Size().x / float(Window::Size().x)));
    paper.Add<Image>();
    return paper;
}

} // namespace

Picture Shrunk(const Picture& picture, glm::ivec2 room) {
    const glm::dvec2 shares = glm::dvec2(room) / glm::dvec2(picture.size);
    // The smaller share fits both ways and keeps the shape: 1600 by 1200 in a room of 400 by 600
    // has shares of 0.25 and 0.5, and becomes 400 by 300.
    const double share = std::min(shares.x, shares.y);
    if (share >= 1) return picture;
    // At least one pixel each way, so that a very narrow picture does not shrink to nothing.
    Picture small(glm::max(glm::ivec2(glm::dvec2(picture.size) * share), 1));
    // Each pixel is the average of a block of the larger picture. Multiplying before dividing
    // makes the blocks meet without gap or overlap: from 10 pixels to 4 they begin at 0, 2, 5 and
    // 7, and the last ends at 10.
    for (int y = 0; y < small.size.y; ++y)
        for (int x = 0; x < small.size.x; ++x)
            small.At(x, y) = AverageOf(picture, glm::ivec2(x, y) * picture.size / small.size,
                                       glm::ivec2(x + 1, y + 1) * picture.size / small.size);
    return small;
}

Picture Compose(const std::vector<Captioned>& pictures, int columns) {
    // Fewer pictures than columns get wider cells. There must be at least one picture, as the
    // widths and rows are divided by the columns.
    columns = std::min(columns, int(pictures.size()));
    std::vector<Captioned> cells;
    glm::ivec2 room(0);
    for (const auto& [caption, picture] : pictures) {
        cells.push_back({caption, Shrunk(picture, {Width / columns - Gap, TallestCell})});
        room = glm::max(room, cells.back().Picture.size);
    }
    const glm::ivec2 step = room + glm::ivec2(Gap, CaptionHeight + Gap);
    // Rounded up, so that a last row may be partly filled: 7 cells in 3 columns take 3 rows.
    const int rows = (int(cells.size()) + columns - 1) / columns;

    Window::Open({.size = step * glm::ivec2(columns, rows) + Gap});
    SceneObject& paper = AddPaper();
    for (int i = 0; i < int(cells.size()); ++i) {
        // Each step has a gap on one side only; the one added here, and to the window's size,
        // closes the other side.
        const glm::vec2 corner = step * glm::ivec2(i % columns, i / columns) + Gap;
        AddCell(paper, cells[i], corner + glm::vec2(room.x / 2, 0), room);
    }
    FrameLoop::Step(1 / 60.0);
    // Read after the frame is drawn and before the window closes, the only time when the sheet is
    // there.
    Picture sheet = Window::Read();
    Scenes::Clear();
    Window::Close();
    return sheet;
}

} // namespace Tallow::Sheet

/*
 * Draws a whole garden scene with text, a second camera and a mesh that shows that camera's
 * picture, then compares single pixels of the window. The picture has to be rendered before the
 * mesh that displays it is switched on. A small component defined here supplies the scene's texts.
 */
#include "platform/graphics/Camera.h"
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/graphics/text/Font.h"
#include "platform/graphics/text/TextMesh.h"
#include "platform/graphics/textures/RenderTexture.h"
#include "tests/platform/graphics/GraphicsTest.h"

using namespace Tallow;

namespace {

/// A text in the middle of its object.
class Label : public Renderer {
public:
    // The same rectangle as the text is laid out in below; the two must change together if the
    // bounds are to cover the text.
    Rect Bounds() const override { return Placed({-400, -100, 800, 200}); }

protected:
    void Draw(DrawList& list, const SortKey& key, Paint paint) override {
        TextMesh mesh;
        const TextStyle style{.font = Font::Load("Nunito"),
                              .size = _size,
                              .color = _color,
                              .horizontal = HorizontalAlignment::Center,
                              .vertical = VerticalAlignment::Middle};
        mesh.Layout(*_text, style, {-400, -100, 800, 200});
        mesh.Draw(list, key, paint, Object().WorldMatrix());
    }

private:
    Field<std::string> _text{this, "Text"};
    Field<float> _size{this, "Size", 32};
    Field<Color> _color{this, "Color"};
};
REGISTER_COMPONENT(Label);

class GardenTest : public GraphicsTest {};

TEST_F(GardenTest, IsDrawn) {
    SceneObject& garden = Instantiate("Garden");
    auto picture = std::make_shared<RenderTexture>(glm::ivec2(400, 250));

    Camera& copy = SceneObject::Create("Copy").Add<Camera>();
    copy.Object().SetPosition({-420, 60, -10});
    copy.SetOrthographicSize(280);
    copy.SetTarget(picture);
    // Switched off, the camera leaves ordinary frames alone and draws only when Render is called.
    copy.SetEnabled(false);

    auto& mirror = *garden.Find("Mirror")->Get<MeshRenderer>();
    auto mesh = std::make_shared<Mesh>();
    // A slanted mirror: the upper edge is shifted 40 units to the right of the lower one, and the
    // corners carry the whole picture. Its two triangles share the diagonal from corner 0 to
    // corner 2.
    mesh->vertices = {{{-200, -125, 0}, {0, 0}},
                      {{-160, 125, 0}, {0, 1}},
                      {{200, 125, 0}, {1, 1}},
                      {{160, -125, 0}, {1, 0}}};
    mesh->triangles = {0, 1, 2, 0, 2, 3};
    mirror.SetMesh(mesh);
    // Hidden until its picture is taken, so the mirror does not appear in it.
    mirror.SetEnabled(false);
    Step(30);
    copy.Render();
    mirror.Properties().SetTexture("_MainTex", picture);
    mirror.SetEnabled(true);
    Step();
    EXPECT_LE(Camera::DrawCalls(), 12);
    const Picture drawn = Window::Read();
    Save(drawn, "garden");
    EXPECT_EQ(drawn.At(540, 450), drawn.At(1540, 750)) << "the panel, and its picture in the mirror";
    // Without this a window of one plain colour would pass the comparison above.
    EXPECT_NE(drawn.At(540, 450), drawn.At(960, 1000)) << "the sky";
}

} // namespace

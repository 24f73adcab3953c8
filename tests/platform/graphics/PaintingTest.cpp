/*
 * Draws small scenes through one camera into a picture in memory and compares single pixels with
 * colours worked out by hand. AddSquare puts a mesh and its renderer into the scene; At renders a
 * fresh frame and reads one pixel, so a change made between two calls shows in the second. Camera
 * and picture are new for every test, but global properties, the glyph texture and the window
 * reach beyond one fixture. Later tests turn to the window itself and to compiling shaders.
 */
#include "platform/graphics/Backcloth.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Shader.h"
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/graphics/text/Font.h"
#include "platform/graphics/text/TextMesh.h"
#include "platform/graphics/textures/RenderTexture.h"
#include "tests/platform/graphics/GraphicsTest.h"

#include <SDL_video.h>

using namespace Tallow;

namespace {

/// Paints squares of 20 units into a picture of 100 by 50 pixels, one a unit, with the origin in its lower
/// left corner.
class PaintingTest : public GraphicsTest {
protected:
    PaintingTest() {
        SceneObject& object = SceneObject::Create("Camera");
        // With 25 units to each side in height and a picture twice as wide as high, the view runs
        // from (0, 0) to (100, 50).
        object.SetPosition({50, 25, -10});
        _camera = &object.Add<Camera>();
        _camera->SetOrthographicSize(25);
        _camera->SetTarget(_picture);
        _camera->SetBackground(Color::Parse("#0000ff"));
        _camera->SetEnabled(false);
    }

    // Without a material the square is blended by its alpha. The corners run clockwise from the
    // lower left, and both triangles share the diagonal from corner 0 to corner 2.
    MeshRenderer& AddSquare(glm::vec2 at, Color32 color, std::shared_ptr<Material> material = nullptr) {
        SceneObject& object = SceneObject::Create("Square");
        object.SetPosition({at, 0});
        auto mesh = std::make_shared<Mesh>();
        mesh->vertices = {{{0, 0, 0}, {0, 0}, color},
                          {{0, 20, 0}, {0, 1}, color},
                          {{20, 20, 0}, {1, 1}, color},
                          {{20, 0, 0}, {1, 0}, color}};
        mesh->triangles = {0, 1, 2, 0, 2, 3};
        auto& renderer = object.Add<MeshRenderer>();
        renderer.SetMesh(mesh);
        renderer.SetMaterial(std::move(material));
        return renderer;
    }
    std::shared_ptr<Material> Make(std::string_view shader) {
        return std::make_shared<Material>(std::make_shared<Shader>("test", shader));
    }
    /// The colour at a point, y up.
    Color32 At(int x, int y) {
        _camera->Render();
        // Pictures count rows from the top: y = 10 is row 39.
        return _picture->Read().At(x, 49 - y);
    }

    // Ready before the constructor's body hands it to the camera. A test that replaces it must
    // also give the camera the new target, or At reads a picture that is no longer painted.
    std::shared_ptr<RenderTexture> _picture = std::make_shared<RenderTexture>(glm::ivec2(100, 50));
    Handle<Camera> _camera;
};

TEST_F(PaintingTest, ColoursMeetAsTheShaderSays) {
    const std::string code = "\nfragment\nvec4 fragment() { return color; }";
    // Half clear red over blue: 255 * 128/255 = 128 of red, and 127 of the blue remains. Adding,
    // in the next square, keeps all 255 of the blue.
    AddSquare({0, 0}, {255, 0, 0, 128});
    AddSquare({20, 0}, {255, 0, 0, 128}, Make("blend add" + code));
    AddSquare({40, 0}, {255, 0, 255, 255}, Make("blend multiply" + code));
    AddSquare({60, 0}, {255, 0, 0, 0}, Make("blend none" + code));
    EXPECT_EQ(At(10, 10), Color32(128, 0, 127));
    EXPECT_EQ(At(30, 10), Color32(128, 0, 255));
    EXPECT_EQ(At(50, 10), Color32(0, 0, 255));
    EXPECT_EQ(At(70, 10), Color32(0, 0, 0, 0));
    EXPECT_EQ(At(90, 10), Color32(0, 0, 255));
    EXPECT_EQ(At(10, 30), Color32(0, 0, 255)) << "the squares lie at the bottom";
}

TEST_F(PaintingTest, PropertiesComeFromTheNearestThatHasThem) {
    auto shared = Make("property color _Test #000000\nfragment\nvec4 fragment() { return _Test; }");
    auto &plain = AddSquare({0, 0}, {}, shared), &own = AddSquare({20, 0}, {}, shared),
         &other = AddSquare({40, 0}, {}, shared);
    EXPECT_EQ(At(10, 10), Color32(0, 0, 0));
    GlobalProperties().SetColor("_Test", Color::Parse("#00ff00"));
    EXPECT_EQ(At(10, 10), Color32(0, 255, 0));
    // OwnMaterial parts this renderer from the shared material, and Properties sets a value on one
    // renderer alone. Both win over the global green, which the plain square goes on showing.
    own.OwnMaterial().SetColor("_Test", Color::Parse("#ff0000"));
    other.Properties().SetColor("_Test", Color::Parse("#ffff00"));
    EXPECT_EQ(plain.Material(), shared);
    EXPECT_EQ(At(10, 10), Color32(0, 255, 0));
    EXPECT_EQ(At(30, 10), Color32(255, 0, 0));
    EXPECT_EQ(At(50, 10), Color32(255, 255, 0));
    // Global values belong to no object of the scene. Left set, the green would win over the red
    // default of _Test in the backcloth test.
    GlobalProperties().Clear();
}

TEST_F(PaintingTest, ShadersSeeKeywordsAndTheObject) {
    // The position comes in world units. _WorldToObject takes the object's place off and
    // _ObjectToWorld puts it back with 40 added: for the second square, a left edge at 20 becomes
    // 0, and 60 + 0 = 60.
    auto material =
        Make("keyword SHIFTED\nper piece\nvertex\nvoid vertex(inout vec2 position) {\n#ifdef SHIFTED\n"
             "position = (_ObjectToWorld * vec4(40, 0, 0, 1)).xy + (_WorldToObject * vec4(position, 0, "
             "1)).xy;\n#endif\n}\n"
             "fragment\nvec4 fragment() { return color; }");
    AddSquare({0, 20}, {255, 0, 0}, material);
    AddSquare({20, 20}, {255, 0, 0}, material);
    EXPECT_EQ(At(10, 30), Color32(255, 0, 0));
    material->SetKeyword("SHIFTED", true);
    EXPECT_EQ(At(10, 30), Color32(0, 0, 255));
    EXPECT_EQ(At(50, 30), Color32(255, 0, 0));
    EXPECT_EQ(At(70, 30), Color32(255, 0, 0));
}

TEST_F(PaintingTest, ABackclothSparesWorkAndIsNeverSeen) {
    _camera->Object().Add<Backcloth>();
    auto tinted = Make("property color _Test #ff0000\nfragment\nvec4 fragment() { return _Test; }");
    // step gives 0 while _Time is above -1, so this square is drawn but can't be seen. Reading
    // _Time makes it a piece that may differ in every frame.
    auto moving = Make("fragment\nvec4 fragment() { return color * step(_Time, -1.0); }");
    auto &low = AddSquare({0, 0}, {}, tinted), &high = AddSquare({20, 0}, {0, 255, 0, 128});
    AddSquare({60, 0}, {}, moving);
    const auto frame = [&] {
        const int before = Camera::DrawCalls();
        _camera->Render();
        return Camera::DrawCalls() - before;
    };
    // Lets the still squares settle into the copy again. Without this a change might meet squares
    // still drawn one by one, and an outdated copy would go unnoticed.
    const auto rest = [&] {
        for (int i = 0; i < 20; ++i) frame();
    };
    EXPECT_EQ(frame(), 3);
    rest();
    EXPECT_EQ(frame(), 2) << "the copy, and what moves by itself";
    EXPECT_EQ(At(10, 10), Color32(255, 0, 0));
    EXPECT_EQ(At(30, 10), Color32(0, 128, 127));

    high.Object().SetPosition({40, 0, 0});
    EXPECT_EQ(At(30, 10), Color32(0, 0, 255));
    EXPECT_EQ(At(50, 10), Color32(0, 128, 127));
    rest();
    tinted->SetColor("_Test", Color::Parse("#ffff00"));
    EXPECT_EQ(At(10, 10), Color32(255, 255, 0));
    rest();
    low.SetEnabled(false);
    EXPECT_EQ(At(10, 10), Color32(0, 0, 255));
    rest();
    _camera->SetBackground(Color::White);
    EXPECT_EQ(At(90, 10), Color32(255, 255, 255));
    rest();
    // The view moves 10 units to the right, so pixel 40 shows x = 50. There the half clear green
    // lies over white, which leaves 127 of red and blue.
    _camera->Object().SetPosition({60, 25, -10});
    EXPECT_EQ(At(40, 10), Color32(127, 255, 127)) << "the camera has moved";
}

TEST_F(PaintingTest, APictureStandsUprightAndAlsoWhenItWasDrawnItself) {
    Picture picture(glm::ivec2(2, 2), Color32(0, 0, 0, 0));
    picture.At(0, 0) = {255, 0, 0};
    AddSquare({0, 0}, {}).Properties().SetTexture("_MainTex", std::make_shared<Texture>(picture));
    EXPECT_EQ(At(2, 17), Color32(255, 0, 0));
    EXPECT_EQ(At(17, 2), Color32(0, 0, 255));

    // The finished picture becomes a texture, so the camera needs another target: OpenGL doesn't
    // define what comes of reading a texture while drawing into it.
    auto copy = _picture;
    _picture = std::make_shared<RenderTexture>(glm::ivec2(100, 50));
    _camera->SetTarget(_picture);
    AddSquare({40, 0}, {}).Properties().SetTexture("_MainTex", copy);
    // The red quarter, 10 wide and from 10 to 20 high, shrinks to x 40 to 42 and y 4 to 8.
    EXPECT_EQ(At(40, 6), Color32(255, 0, 0)) << "the red corner, a fifth as wide";
}

TEST_F(PaintingTest, ATextureThatNobodyDrewIntoIsClear) {
    AddSquare({0, 0}, {}).Properties().SetTexture("_MainTex", std::make_shared<RenderTexture>(glm::ivec2(8)));
    AddSquare({20, 0}, {255, 0, 0});
    // This check must stay ahead of the next: At draws a frame each time, and the texture's first
    // use falls into this one.
    EXPECT_EQ(At(30, 10), Color32(255, 0, 0)) << "its first use leaves the picture in the making alone";
    EXPECT_EQ(At(10, 10), Color32(0, 0, 255));
}

TEST_F(PaintingTest, LettersStayAsTheyAreWhenTheirTextureGrows) {
    struct Letter : IDrawable {
        Letter() { Show(); }
        void Draw(DrawList& list, const Camera&) override { mesh.Draw(list, {}, {}, glm::mat4(1)); }
        TextMesh mesh;
    } letter;
    const auto font = Font::Load("Nunito");
    letter.mesh.Layout("I",
                       {.font = font,
                        .size = 60,
                        .horizontal = HorizontalAlignment::Center,
                        .vertical = VerticalAlignment::Middle},
                       {0, 0, 100, 50});
    EXPECT_EQ(At(50, 25), Color32(255, 255, 255));
    const int height = Font::Glyphs().Height();
    // Fetches glyphs until the shared texture grows in height, which is the loop's one way out.
    // The mesh isn't laid out again, so what it holds must still lead to its letter.
    for (unsigned glyph = 1; Font::Glyphs().Height() == height; ++glyph) font->Get(glyph);
    EXPECT_EQ(At(50, 25), Color32(255, 255, 255));
    EXPECT_EQ(At(40, 25), Color32(0, 0, 255));
}

TEST_F(PaintingTest, TheScreenKeepsItsShapeInAWindowOfAnother) {
    struct Case {
        glm::ivec2 window, screen, origin;
    };
    // The screen stays 16 to 9, centred in the window: (120 - 90) / 2 = 15 rows are left over at
    // each end, or (200 - 160) / 2 = 20 columns at each side.
    Window::Open({.size = {320, 180}});
    for (const Case& c : {Case{{160, 120}, {160, 90}, {0, 15}}, Case{{200, 90}, {160, 90}, {20, 0}}}) {
        SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), c.window.x, c.window.y);
        Window::Poll();
        EXPECT_EQ(Window::Size(), c.screen);
        EXPECT_EQ(Window::Origin(), c.origin);
        EXPECT_EQ(Window::ToScreen(c.window / 2), glm::vec2(80, 45));
    }
}

TEST_F(PaintingTest, MasksOfAnyShapeNest) {
    class Masked : public IDrawable {
    public:
        Masked() { Show(); }
        void Draw(DrawList& list, const Camera&) override {
            auto square = [&](float at, float size, Color32 color, uint8_t level, MaskUse use) {
                const Vertex v[] = {{{at, 0, 0}, {}, color},
                                    {{at, size, 0}, {}, color},
                                    {{at + size, size, 0}, {}, color},
                                    {{at + size, 0, 0}, {}, color}};
                list.AddQuads({}, {.maskLevel = level, .maskUse = use}, v, glm::mat4(1));
            };
            // The first mask covers x 10 to 40 and the second 0 to 30, so level 2 paints from 10
            // to 30, where both lie. Closing repeats the square and level of the opening,
            // innermost first. Back at level 1, the green from 35 to 65 shows up to 40.
            square(10, 30, {}, 0, MaskUse::Open);
            square(0, 30, {}, 1, MaskUse::Open);
            square(0, 50, {255, 0, 0}, 2, MaskUse::Inside);
            square(0, 30, {}, 1, MaskUse::Close);
            square(35, 30, {0, 255, 0}, 1, MaskUse::Inside);
            square(10, 30, {}, 0, MaskUse::Close);
            square(70, 10, {255, 255, 0}, 0, MaskUse::Inside);
        }
    } masked;
    EXPECT_EQ(At(5, 10), Color32(0, 0, 255));
    EXPECT_EQ(At(20, 10), Color32(255, 0, 0));
    EXPECT_EQ(At(32, 10), Color32(0, 0, 255));
    EXPECT_EQ(At(37, 10), Color32(0, 255, 0));
    EXPECT_EQ(At(45, 10), Color32(0, 0, 255));
    EXPECT_EQ(At(75, 5), Color32(255, 255, 0));
}

TEST_F(PaintingTest, CamerasDrawTheirLayersIntoTheirPart) {
    AddSquare({0, 0}, {255, 0, 0}).Object().SetLayer(24);
    AddSquare({20, 0}, {0, 255, 0});
    _camera->SetCullingMask(1 << 24);
    EXPECT_EQ(At(10, 10), Color32(255, 0, 0));
    EXPECT_EQ(At(30, 10), Color32(0, 0, 255));

    _camera->SetViewport({0.5f, 0, 0.5f, 1}); // square now: 25 units to each side of the middle
    _camera->SetBackground(Color::Parse("#ffffff"));
    // The right half now shows x 0 to 50 on pixels 50 to 100. Pixel 60 is x = 10, in the red
    // square; pixel 80 is x = 30, where the culled green square leaves the new background.
    _camera->Object().SetPosition({25, 25, -10});
    EXPECT_EQ(At(10, 10), Color32(255, 0, 0)) << "what was there stays";
    EXPECT_EQ(At(60, 10), Color32(255, 0, 0));
    EXPECT_EQ(At(80, 10), Color32(255, 255, 255));
}

TEST_F(PaintingTest, GoesOnInANewWindow) {
    AddSquare({0, 0}, {255, 0, 0});
    EXPECT_EQ(At(10, 10), Color32(255, 0, 0));
    // OpenGL objects end with their context, while camera, mesh and picture live on. The picture
    // reads as clear without drawing, and in the last window the same scene has to come out red
    // again.
    Window::Open({.isDrawing = false});
    _camera->Render();
    EXPECT_EQ(_picture->Read().At(10, 40), Color32(0, 0, 0, 0));
    Window::Open({});
    EXPECT_EQ(At(10, 10), Color32(255, 0, 0));
}

TEST_F(PaintingTest, TheWindowPlaysFramesUntilItIsLeft) {
    int frames = 0;
    const Subscription drawing = FrameLoop::On(FramePhase::Drawing, [&] {
        if (++frames == 3) Window::Quit();
    });
    Window::Run();
    EXPECT_EQ(frames, 3);
}

TEST_F(PaintingTest, EveryShaderOfTheGameCompiles) {
    for (const auto& folder : Files::AssetFolders()) {
        if (!std::filesystem::exists(folder / "shaders")) continue;
        for (const auto& file : std::filesystem::directory_iterator(folder / "shaders")) {
            const auto shader = Shader::Load(file.path().stem().string());
            EXPECT_NO_THROW(shader->Compile()) << file;
            // All keywords at once; together with the bare shader above these are the two variants
            // tried, not the mixtures between them.
            EXPECT_NO_THROW(shader->Compile({shader->Keywords().begin(), shader->Keywords().end()})) << file;
        }
    }
}

TEST_F(PaintingTest, AFaultyShaderNamesItsLine) {
    // Returns the error's message, or an empty string if the text compiles, which then fails the
    // matchers below.
    auto fault = [](std::string_view text) {
        try {
            Shader("water", text).Compile();
        } catch (const Exception& error) {
            return error.Message();
        }
        return std::string();
    };
    EXPECT_THAT(fault("// Water\nproperty number _A 1\nfragment\n"), testing::HasSubstr("water, line 2"));
    // An int is no vec4. The 3 is the line within the text given here, so whatever is put around
    // it for compiling mustn't shift the count.
    EXPECT_THAT(fault("fragment\nvec4 fragment() {\n    return 1;\n}"), testing::HasSubstr("0:3("));
    EXPECT_THAT(fault("blend add"), testing::HasSubstr("water has no fragment"));
}

} // namespace

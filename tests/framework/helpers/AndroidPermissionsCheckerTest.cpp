/*
 * Lets the checker load a picture from a local server and checks that the image takes on the
 * picture's size. The test steps frames until the checker has no tasks left.
 */
#include "framework/helpers/AndroidPermissionsChecker.h"
#include "platform/graphics/textures/Picture.h"
#include "tests/framework/Listener.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;

struct AndroidPermissionsCheckerTest : SceneTest {};

TEST_F(AndroidPermissionsCheckerTest, ShowsThePictureAtItsSize) {
    auto file = Files::DataFolder() / "served.png";
    Picture({30, 20}).Save(file);
    Listener server;
    auto& image = SceneObject::Create("Check").Add<Image>();
    auto& checker = image.Object().Add<AndroidPermissionsChecker>();
    checker.image = &image;
    checker.url = server.Url();
    // The blank line ends the headers of the HTTP request; once it has arrived, the server answers
    // with the bytes of the saved file.
    server.Serve({{"\r\n\r\n", Listener::HttpAnswer("200 OK", *Files::Read(file))}});
    while (!checker.Tasks().IsEmpty()) Step();
    EXPECT_EQ(image.Rectangle().Size(), glm::vec2(30, 20));
}

/*
 * Reads short models from text and checks each stage they go through: formulas, the modeller that
 * turns lines into pieces and solids, the portrait that draws those as cutouts, and the cooking
 * into a template and an atlas. Cutouts are probed at single points of the map, where an alpha of
 * 0 or 1 tells whether a piece shows there.
 */
#include "tools/art/CookModel.h"
#include "tools/art/Modeller.h"
#include "tools/art/Portrait.h"

#include <gtest/gtest.h>

namespace Tallow::Art {
namespace {

// Builds the last model in the text, so the things and parts it uses have to stand before it. The
// text must name at least one, as back() needs an entry.
Model Modelled(const std::string& text) {
    Modeller modeller;
    modeller.Read(text, "test.model");
    return modeller.Build(modeller.ModelNames().back());
}

double AlphaOnMap(const Cutout& cutout, glm::vec2 place) {
    // The conversion cuts towards zero, so a place less than one pixel left of or below the corner
    // still counts as pixel 0.
    const glm::ivec2 pixel((place - cutout.corner) * cutout.pixelsPerUnit);
    const Picture& picture = cutout.picture;
    const bool isInside =
        pixel.x >= 0 && pixel.y >= 0 && pixel.x < picture.Width() && pixel.y < picture.Height();
    // The map's y goes up while picture rows go down, so y = 0 reads the last row. Outside the
    // picture nothing is drawn, which is the same as alpha 0.
    return isInside ? picture.Alpha(pixel.x, picture.Height() - 1 - pixel.y) : 0;
}

TEST(Formula, CountsWithNumbersAndLists) {
    const Scope scope{nullptr, {{"size", {{4, 6, 8}}}}};
    // Equal signs are worked off from the left, so 8-2-1 is 5 and not 7. A single number spreads
    // over a list: 4,6,8 halved is 2,3,4, and adding 1,0,0 gives 3,3,4.
    const std::pair<const char*, std::vector<float>> cases[] = {
        {"1+2*3", {7}},  {"8-2-1", {5}},           {"-size.y/2,1", {-3, 1}}, {"size/2+(1,0,0)", {3, 3, 4}},
        {"5%2==1", {1}}, {"#ff0000*2", {2, 0, 0}}, {"length(3,4)", {5}},     {"max(1,size.z)>7", {1}},
    };
    Dice dice;
    for (const auto& [word, numbers] : cases)
        EXPECT_EQ(ReadFormula(word)(scope, dice).numbers, numbers) << word;
}

TEST(Modeller, NamesTheLineOfAFault) {
    const std::string piece = "prop pebble: piece \"it\"\n    ";
    for (const std::string& text :
         {piece + "bal #ffffff 9", piece + "ball #ffffff 9 trun=3", piece + "ball #ffffff size",
          piece + "ball #ffffff (9", piece + "ball", std::string("\nlet size=nope"),
          std::string("\nprop pebble trun=3: piece \"it\": ball #ffffff 9")})
        try {
            Modelled(text);
            ADD_FAILURE() << text;
        } catch (const std::runtime_error& error) {
            EXPECT_TRUE(std::string(error.what()).starts_with("test.model:2: ")) << error.what();
        }
}

TEST(Modeller, AThingIsAPieceUnlessItIsInsideOne) {
    const Model model = Modelled(R"(
thing pebble: ball #ffffff 9
part pair step: for i 2: body on=i*step,0
prop heap
    pair 50: pebble
    piece "pile": pair 10: pebble)");
    // The first pair makes two pieces, as its pebbles stand in none. The second pair lies inside
    // "pile" and becomes two solids of that one piece: 2 + 1 = 3.
    ASSERT_EQ(model.pieces.size(), 3u);
    EXPECT_EQ(model.pieces[1].name, "pebble_2");
    EXPECT_NEAR(model.pieces[1].place.x, 50, 0.01);
    EXPECT_EQ(model.pieces[2].solids.size(), 2u);
}

TEST(Portrait, APieceLeavesOpenWhatAnEarlierOneHasInFrontOfIt) {
    // The beam's foot lies behind the post's, but its end reaches out in front of it.
    const Portrait portrait(Modelled(R"(
stage crossing
    piece "post": box #ffffff 60,60,300
    piece "beam" on=0,40: ball #ff0000 50 on=0,-100 at=0,0,200)"));
    // The beam's foot at 40 is behind the post's at 0, so the beam is drawn first. The post comes
    // over it and has to be open where the ball is in front, or it would hide the ball.
    EXPECT_EQ(portrait.backToFront, (std::vector<std::size_t>{1, 0}));
    EXPECT_EQ(AlphaOnMap(*portrait.pieces[0], {0, 113}), 0);
    EXPECT_EQ(AlphaOnMap(*portrait.pieces[1], {0, 113}), 1);
    EXPECT_EQ(AlphaOnMap(*portrait.pieces[0], {0, 200}), 1);
}

TEST(Portrait, ShadowsFallToTheRightAndOnlyWhatIsSeenShinesAtNight) {
    const Portrait portrait(Modelled(R"(
stage lamp: piece "post"
    box #ffffff 80,80,200
    ball #ffffff 20 glow=30 on=0,-40 at=0,0,60
    ball #ffffff 20 glow=30 on=0,40 at=0,0,140)"));
    EXPECT_GT(AlphaOnMap(*portrait.shadow, {110, -5}), 0.25);
    EXPECT_LT(AlphaOnMap(*portrait.shadow, {-110, -5}), 0.05);
    // The post reaches from -40 to 40 in depth. The ball at -40 sticks out of its front and
    // shines, while the one at 40 is hidden behind it.
    EXPECT_GT(AlphaOnMap(*portrait.night, {0, 12}), 0.5);
    EXPECT_EQ(AlphaOnMap(*portrait.night, {0, 160}), 0);
}

TEST(CookModel, TheTemplatePutsPiecesAndMarksAtTheirPlacesSortedByTheirFeet) {
    Atlas atlas;
    const boost::json::value made = CookModel(Modelled(R"(
stage yard
    piece "post" on=30,200: box #ffffff 40,40,100
    mark "Root" on=-50,-100 Root.Index=2)"),
                                              atlas);
    // Whole numbers and fractions are separate kinds in JSON, and to_number takes either.
    auto number = [&](const char* path) { return made.at_pointer(path).to_number<double>(); };
    EXPECT_EQ(made.at_pointer("/children/post/SpriteRenderer/Sprite"), "yard/post");
    EXPECT_NEAR(number("/children/post/position/1"), 200, 0.01);
    // The depth comes from the foot: 200 / 100 = 2.
    EXPECT_NEAR(number("/children/post/position/2"), 2, 0.001);
    EXPECT_NEAR(number("/children/Root/position/0"), -50, 0.01);
    EXPECT_EQ(number("/children/Root/Root/Index"), 2);
    EXPECT_NEAR(atlas.Find("yard").Width(), atlas.Find("yard/post").Width(), 2) << "without its shadow";
}

} // namespace
} // namespace Tallow::Art

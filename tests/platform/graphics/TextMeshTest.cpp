/*
 * Lays out short texts and checks where lines break, which characters remain and where they stand.
 * Tests change _style first and then call Layout, which loads the font into it and returns a fresh
 * mesh. Lines turns that mesh back into strings to compare. The expected breaks rest on the font's
 * widths at size 40 in a room 320 wide.
 */
#include "platform/graphics/text/TextMesh.h"
#include "platform/graphics/text/Font.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using testing::ElementsAre;

namespace {

/// Without drawing: texts take their room all the same.
class TextMeshTest : public SceneTest {
protected:
    TextMeshTest() { Files::SetAssetFolders(_folders); }

    // The font stays in _style afterwards, so Measure and Ascent can be used once Layout has run.
    TextMesh Layout(std::string_view text, const Rect& area = {0, 0, 320, 200}) {
        TextMesh mesh;
        _style.font = Font::Load("Nunito");
        mesh.Layout(text, _style, area);
        return mesh;
    }
    // Anything beyond ASCII becomes a question mark, the ellipsis too. The list is as long as
    // mesh.lines, so an empty last line shows up as an empty string.
    std::vector<std::string> Lines(const TextMesh& mesh) {
        std::vector<std::string> lines(mesh.lines.size());
        for (const TextCharacter& character : mesh.characters)
            lines[size_t(character.line)] += character.code < 128 ? char(character.code) : '?';
        return lines;
    }

    TextStyle _style{.size = 40};
};

TEST_F(TextMeshTest, BreaksLinesBetweenWords) {
    EXPECT_THAT(Lines(Layout("one two three four five six")), ElementsAre("one two three ", "four five six"));
    EXPECT_THAT(Lines(Layout("one\ntwo<br>three\n")), ElementsAre("one\n", "two\n", "three\n", ""));
    EXPECT_THAT(Lines(Layout("well-known things here")), ElementsAre("well-known ", "things here"));
    EXPECT_THAT(Lines(Layout("Incomprehensibilities are long")),
                ElementsAre(testing::_, testing::EndsWith("ties are long")))
        << "a word too wide is broken anywhere";
    _style.wrap = false;
    EXPECT_EQ(Lines(Layout("one two three four five six")).size(), 1u);
}

TEST_F(TextMeshTest, ASoftHyphenShowsOnlyWhereAWordIsParted) {
    EXPECT_THAT(Lines(Layout("Ein Bauern\u00adhof")), ElementsAre("Ein Bauernhof"));
    // The word parts at its second soft hyphen, which becomes a real one; the first leaves no
    // character at all.
    EXPECT_THAT(Lines(Layout("Ein Bauern\u00adhof\u00adbesitzer")),
                ElementsAre("Ein Bauernhof-", "besitzer"));
}

TEST_F(TextMeshTest, ALetterAndItsAccentAreOneCharacter) {
    const TextMesh mesh = Layout("Zoe\u0308");
    ASSERT_EQ(mesh.characters.size(), 3u);
    EXPECT_EQ(mesh.characters[2].code, U'ë');
}

TEST_F(TextMeshTest, ReadsTagsAndLeavesOtherTextAlone) {
    const TextMesh mesh =
        Layout("a<color=#ff0000>b<size=200%>c</size>d</color>e <x> 1<2 </b>", {0, 0, 900, 200});
    EXPECT_THAT(Lines(mesh), ElementsAre("abcde <x> 1<2 </b>"));
    // A character holds the index of its first vertex, and the colour is read there.
    auto color = [&](int i) { return mesh.vertices[size_t(mesh.characters[size_t(i)].vertex)].color; };
    EXPECT_EQ(color(1), Color32(255, 0, 0));
    EXPECT_EQ(color(3), Color32(255, 0, 0));
    EXPECT_EQ(color(4), Color32(255, 255, 255));
    EXPECT_GT(mesh.characters[2].right - mesh.characters[2].left, 30) << "twice the size";
    // The index counts the tags as well: 15 + 11 + 7 + 8 = 41 places of tags and the four letters
    // before it.
    EXPECT_EQ(mesh.characters[4].textIndex, 45);

    _style.richText = false;
    EXPECT_THAT(Lines(Layout("<b>x")), ElementsAre("<b>x"));
}

TEST_F(TextMeshTest, StandsWhereItIsAligned) {
    const Rect area{100, 50, 300, 200};
    for (int i = 0; i < 3; ++i) {
        _style.horizontal = HorizontalAlignment(i);
        _style.vertical = VerticalAlignment(i);
        const TextMesh mesh = Layout("Level", area);
        const glm::vec2 room = area.Size() - mesh.textSize;
        // Of the room left over, 0, a half or all lies before the text as i goes from 0 to 2.
        // Height is taken from the top downwards, since y points up.
        EXPECT_NEAR(mesh.characters[0].left, area.x + room.x * float(i) / 2, 0.1);
        EXPECT_NEAR(mesh.lines[0].baseline + _style.font->Ascent() * 40, area.Top() - room.y * float(i) / 2,
                    0.1);
    }
}

TEST_F(TextMeshTest, FindsTheLargestSizeThatFits) {
    _style.autoSize = true;
    _style.minSize = 10;
    _style.maxSize = 60;
    const std::string_view text = "Incomprehensibilities are long";
    const TextMesh mesh = Layout(text);
    EXPECT_THAT(Lines(mesh), ElementsAre("Incomprehensibilities ", "are long")) << "whole words only";
    EXPECT_LE(mesh.textSize.x, 320);
    _style.autoSize = false;
    // One size more and the longest word alone is wider than the area, so the size found was the
    // limit.
    _style.size = mesh.size + 1;
    EXPECT_GT(TextMesh::Measure("Incomprehensibilities", _style).x, 320);
    _style.autoSize = true;
    EXPECT_EQ(Layout("Hi").size, 60);
    // Nothing fits here, and the search stops at the smallest size allowed.
    EXPECT_EQ(Layout(text, {0, 0, 10, 10}).size, 10);
}

TEST_F(TextMeshTest, CutsWhatHasNoRoom) {
    _style.overflow = TextOverflow::Ellipsis;
    // A height of 60 has room for one line at size 40. The ellipsis takes the place of the space
    // after the last word, while Truncate keeps that space.
    const TextMesh mesh = Layout("one two three four five six seven", {0, 0, 320, 60});
    EXPECT_THAT(Lines(mesh), ElementsAre("one two three?"));
    EXPECT_LE(mesh.lines[0].width, 320);
    _style.overflow = TextOverflow::Truncate;
    EXPECT_THAT(Lines(Layout("one two three four five six seven", {0, 0, 320, 60})),
                ElementsAre("one two three "));
}

TEST_F(TextMeshTest, GivesEachVisibleCharacterFourVertices) {
    const TextMesh mesh = Layout("Ёж 7");
    ASSERT_EQ(mesh.characters.size(), 4u);
    EXPECT_FALSE(mesh.characters[2].isVisible);
    EXPECT_EQ(mesh.vertices.size(), 12u);
    const TextCharacter& seven = mesh.characters[3];
    EXPECT_EQ(seven.vertex, 8);
    // Counted in bytes of UTF-8: two for each Cyrillic letter and one for the space, which has no
    // vertices.
    EXPECT_EQ(seven.textIndex, 5);
    const glm::vec3 low = mesh.vertices[8].position, high = mesh.vertices[10].position;
    EXPECT_NEAR((low.x + high.x) / 2, (seven.left + seven.right) / 2, 2)
        << "opposite corners around the character";
}

} // namespace

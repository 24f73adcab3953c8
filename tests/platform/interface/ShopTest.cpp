/*
 * Loads a whole shop scene with drawing, fills its list with goods and works it with two fingers
 * at once. The constructor has to finish loading before it looks anything up, and the rows need a
 * frame before their places can be touched. The test holds a button with one finger while the
 * other drags the list, so it covers scrolling, clicking and their independence together.
 */
#include "platform/interface/Button.h"
#include "platform/interface/ScrollArea.h"
#include "platform/interface/Slider.h"
#include "platform/interface/Text.h"
#include "platform/interface/Touch.h"
#include "tests/platform/graphics/GraphicsTest.h"

namespace Tallow {
namespace {

/// A shop made of the house's templates, used by a finger; its pictures are saved beside the program.
class ShopTest : public GraphicsTest {
protected:
    ShopTest() {
        auto folders = _folders;
        folders.insert(folders.begin(), folders.back().parent_path() / "tests/platform/interface/assets");
        Files::SetAssetFolders(folders);
        Touch::Reset();
        Scenes::Load("Shop");
        Step(3);
        Shop = Scenes::FindNamed("Shop");
        // The collected errors become the message, so a scene that fails to load tells why instead
        // of ending in a null pointer.
        if (!Shop) throw Exception(Join(TakeErrors(), "\n"));
        List = Shop->GetInChildren<ScrollArea>();
        const std::pair<const char*, const char*> goods[]{
            {"tomato", "Tomatoes"}, {"corn", "Sweet corn"},
            {"lemon", "Lemons"},    {"grapes", "Grapes from the hill"},
            {"cabbage", "Cabbage"}, {"garlic", "Garlic"},
            {"pear", "Pears"}};
        for (const auto& [sprite, name] : goods) {
            SceneObject& row = Instantiate("Good", &List->Content()->Object());
            row.Find("Icon")->Get<Image>()->SetSprite(FindSprite(sprite));
            row.Find("Name")->Get<Text>()->SetValue(name);
            // The price grows by 15 with the row's index: 40, 55, 70 and so on.
            row.Find("Buy/Label")
                ->Get<Text>()
                ->SetValue(Format("{0} <sprite=money_in_button>", 40 + 15 * row.SiblingIndex()));
        }
        Step();
    }
    static glm::vec2 On(SceneObject& object) {
        return object.GetInParents<Canvas>()->Camera()->WorldToScreen(
            glm::vec3(RectTransform::Of(object).WorldArea().Center(), 0));
    }

    SceneObject* Shop;
    ScrollArea* List;
};

TEST_F(ShopTest, AFingerBuysAndScrolls) {
    Save(Window::Read(), "shop");

    auto* play = Shop->Find("Content/Play")->Get<Button>();
    auto* bar = Shop->Find("Content/Bar")->Get<Slider>();
    // The handler refers to a local variable, so it must not be called after this test's body has
    // ended.
    play->Clicked() += [&] { bar->SetValue(bar->Value() + 1); };
    Touch::Press(On(play->Object()));
    Step();
    const glm::vec2 row = On(*List->Content()->Object().Children()[2]);
    Touch::Press(row, 1);
    // Finger 1 goes up 240 pixels in steps of 20, with a frame for each, while finger 0 still
    // holds the button.
    for (int i = 1; i <= 12; ++i) {
        Touch::Move(row + glm::vec2(0, 20 * i), 1);
        Step();
    }
    Save(Window::Read(), "shop_pressed");
    EXPECT_LT(List->ScrollPosition().y, 0.7f);
    Touch::Release(0);
    Touch::Release(1);
    Step(2);
    // One click on a bar that starts at 7 gives 8, so this rests on the value in the template.
    EXPECT_EQ(bar->Value(), 8);
}

} // namespace
} // namespace Tallow

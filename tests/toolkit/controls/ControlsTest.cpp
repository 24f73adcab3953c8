#include "framework/container/DIContainerShell.h"
#include "tests/platform/interface/InterfaceTest.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/controls/CustomButton.h"
#include "toolkit/controls/ItemsActivator.h"

namespace Tallow {
namespace {

/// Writes down the effects in place of playing them.
struct EffectsHeard : IAudioCommandsExecuter, PlayEffectCommand {
    void Execute(const AudioObjectCallback&) override { Heard += data + " "; }
    IAudioPlayerCommand& Find(const std::type_info&) override { return *this; }
    std::string Heard;
};

class CustomButtonTest : public InterfaceTest {
protected:
    CustomButtonTest() { DIContainerShell::Container().RegisterInstance<IAudioCommandsExecuter>(Audio); }
    ~CustomButtonTest() { DIContainerShell::Clear(); }

    std::shared_ptr<EffectsHeard> Audio = std::make_shared<EffectsHeard>();
};

TEST_F(CustomButtonTest, ASecondClickIsDroppedUnseen) {
    auto& button = *Instantiate("ui/Button", &Screen->Object()).Get<CustomButton>();
    button.AddListener([&] { Audio->Heard += "old "; });
    button.AddStaticListener([&] { Audio->Heard += "static "; });
    // Drops "old" but keeps the static listener, which later runs before the click sound and the
    // new one.
    button.ClearListeners();
    button.AddListener([&] { Audio->Heard += "new "; });

    Touch::Press(At(0, 0));
    Step();
    EXPECT_EQ(button.TargetGraphic()->Material()->GetInt("_Pressed"), 1);
    Touch::Release();
    Step(18);
    EXPECT_EQ(button.TargetGraphic()->Material()->GetInt("_Pressed"), 0);
    EXPECT_TRUE(button.IsUsable()) << "it would be grey";
    // Comes too soon after the first click and is ignored, without a sound or a look that would
    // give it away. Another 18 frames later a click counts again.
    Click(At(0, 0));
    EXPECT_EQ(Audio->Heard, "static click new ");

    Step(18);
    Click(At(0, 0));
    EXPECT_EQ(Audio->Heard, "static click new static click new ");
}

TEST_F(CustomButtonTest, OneThatWasSwitchedOffStaysOff) {
    auto& button = *Instantiate("ui/Button", &Screen->Object()).Get<CustomButton>();
    button.SetInteractable(false);
    // Much longer than the pause after a click, so the end of such a pause must not switch the
    // button on.
    Step(60);
    Click(At(0, 0));
    EXPECT_EQ(Audio->Heard, "");
}

// Keeps its number as its name, so that the test can read the data back from the scene.
struct ListedNumber : Component, IActivatableWithData<int> {
    void SetData(int number) override { Object().SetName(std::to_string(number)); }
    void SetActive(bool isActive) override { Object().SetActive(isActive); }
};
REGISTER_COMPONENT(ListedNumber);

using ItemsActivatorTest = InterfaceTest;

TEST_F(ItemsActivatorTest, UsesItsViewsAgainAndMakesOnlyTheMissing) {
    SceneObject& root = SceneObject::Create("List");
    ItemsActivator::Items<ListedNumber> items;
    // The name "new" would show up if a view were switched on without being given data.
    auto spawn = []() -> ListedNumber& { return SceneObject::Create("new").Add<ListedNumber>(); };
    auto shown = [&] {
        std::string names;
        for (SceneObject* item : root.Children()) names += (item->IsActive() ? item->Name() : "-") + " ";
        return names;
    };
    ItemsActivator::SetDataAndActivate(&root, items, std::vector{1, 2, 3}, spawn);
    EXPECT_EQ(shown(), "1 2 3 ");
    ItemsActivator::SetDataAndActivate(&root, items, std::vector{7}, spawn);
    EXPECT_EQ(shown(), "7 - - ");
    ItemsActivator::ActivateAnimateItem(&root, items, 4, spawn);
    // Data is not touched here, so 2 and 3 reappear with their old numbers. The fourth view is
    // made but left inactive.
    EXPECT_EQ(shown(), "7 2 3 - ");
    ItemsActivator::Activate(&root, items, 0, spawn);
    // Zero items switches all four views off and destroys none.
    EXPECT_EQ(shown(), "- - - - ");
}

} // namespace
} // namespace Tallow

#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Touch.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/Method.h"
#include "tests/platform/graphics/GraphicsTest.h"

using namespace Tallow;

namespace {

/// Lets its panel go when the button is pressed.
class Farewell : public Component {
public:
    void OnCreated() override { _button->Clicked() += Bind(this, &Farewell::Close); }
    void Hide() { Object().SetActive(false); }

private:
    void Close() { Object().Get<Animator>()->SetTrigger("Close"); }
    Field<Handle<Button>> _button{this, "Button"};
};
REGISTER_COMPONENT(Farewell);
REGISTER_METHOD(Farewell, Hide);

/// Leaves its frames beside the program, as evening_1.png and so on.
class EveningTest : public GraphicsTest {
protected:
    /// When the panel had gone, and how far the raccoon had come with its step by then.
    using End = std::pair<double, float>;

    /// Lets a finger send the panel away.
    End Play() {
        Clock::UseSteps();
        Touch::Reset();
        Scenes::Load("Evening");
        Show(32, "evening_1");
        SceneObject& panel = Scenes::FindComponent<Farewell>()->Object();
        Touch::Press(panel.GetInParents<Canvas>()->Camera()->WorldToScreen(panel.Find("Home")->Position()));
        Show(8, "evening_2");
        Touch::Release();
        Show(16, "evening_3");
        EXPECT_TRUE(panel.IsActive()) << "it takes its time to go";
        EXPECT_TRUE(FrameLoop::StepUntil([&] { return !panel.IsActive(); }, 0.1));
        const End end{Clock::Time(), Scenes::FindComponent<Skeleton>()->Track()->Time};
        Show(1, "evening_4");
        return end;
    }

    void Show(int frames, const char* name) {
        Step(frames);
        if (!Window::IsDrawing()) return;
        const Picture picture = Window::Read();
        Save(picture, name);
        _atButton.push_back(picture.At(1010, 745));
    }

    std::vector<Color32> _atButton;
};

TEST_F(EveningTest, AFingerClosesThePanelInTheSameTimeSeenOrUnseen) {
    const End seen = Play();
    EXPECT_NE(_atButton[1], _atButton[0]) << "the button looks pressed";
    EXPECT_NE(_atButton[3], _atButton[0]) << "and is gone with its panel";
    Window::Open({.isDrawing = false});
    EXPECT_EQ(Play(), seen);
}

} // namespace

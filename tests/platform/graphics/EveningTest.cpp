#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Touch.h"
#include "platform/motion/Animator.h"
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

class EveningTest : public GraphicsTest {
protected:
    /// Lets a finger send the panel away; gives the frames until it has gone.
    int Play() {
        Touch::Reset();
        Scenes::Load("Evening");
        Step(32);
        if (Window::IsDrawing()) Save(Window::Read(), "evening");
        SceneObject& panel = Scenes::FindComponent<Farewell>()->Object();
        SceneObject& button = *panel.Find("Home");
        Touch::Press(panel.GetInParents<Canvas>()->Camera()->WorldToScreen(button.Position()));
        Step();
        Touch::Release();
        int frames = 0;
        for (; panel.IsActive() && frames < 100; ++frames) Step();
        return frames;
    }
};

TEST_F(EveningTest, TakesTheSameTimeUnseen) {
    const int frames = Play();
    EXPECT_LT(frames, 30);
    Window::Open({.isDrawing = false});
    EXPECT_EQ(Play(), frames);
}

} // namespace

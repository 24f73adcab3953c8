#include "framework/container/DIContainerShell.h"
#include "match3/session/GameController.h"
#include "platform/interface/Button.h"

/// Buttons of the testers' panel that change the board.
namespace Tallow {

using QuillEngine::SlotType;

class BoardControl : public Component, public IDependent {
public:
    void OnStarted() override {
        DIContainerShell::BuildUp(*this);
        Object().Get<Button>()->Clicked() += Bind(this, &BoardControl::OnClick);
    }

protected:
    virtual void OnClick() = 0;
    Dependency<Tallow::GameController> GameController{this};
};

/// Shuffles it.
class MixSlotControl : public BoardControl {
    void OnClick() override { GameController->SendCommand(QuillEngine::Requests::MixCommand{}); }
};

enum class PairDirection { Horisontal = 0, Vertical = 1 };
BOOST_DESCRIBE_ENUM(PairDirection, Horisontal, Vertical)

/// Puts a pair of rainbows there, side by side or one above the other.
class RainbowSlotControl : public BoardControl {
    void OnClick() override {
        using Pair = std::array<Index2D, 2>;
        for (Index2D place :
             *_direction == PairDirection::Horisontal ? Pair{{{1, 2}, {2, 2}}} : Pair{{{1, 1}, {1, 2}}})
            GameController->SendCommand(QuillEngine::Requests::ChangeSlotCommand{SlotType::Rainbow, place});
    }
    Field<PairDirection> _direction{this, "Direction"};
};

/// Puts a chip of one type where the engine likes.
class SpecialSlotControl : public BoardControl {
    void OnClick() override {
        GameController->SendCommand(QuillEngine::Requests::ChangeSlotCommand{*_slotType, {}});
    }
    Field<SlotType> _slotType{this, "SlotType"};
};

REGISTER_COMPONENT(MixSlotControl);
REGISTER_COMPONENT(RainbowSlotControl);
REGISTER_COMPONENT(SpecialSlotControl);

} // namespace Tallow

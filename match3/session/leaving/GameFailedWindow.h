#pragma once
#include "match3/session/ExitGameCommand.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// Says that a level is lost. Each of its buttons leads out of it.
class GameFailedWindowView : public BaseWindowView {
public:
    static constexpr const char* TemplatePath = "Match3/UI/Windows/GameFailedWindow";

private:
    void OnAwake() override;
    void Leave(const char* button);

    Field<Handle<CustomButton>> _buyMovesButton{this, "BuyMoves"}, _giveUpButton{this, "GiveUp"};
    Dependency<Tallow::ExitGameCommand> ExitGameCommand{this};
};

class M3FailedWindowModel : public BaseWindowModel<GameFailedWindowView> {};

} // namespace Tallow

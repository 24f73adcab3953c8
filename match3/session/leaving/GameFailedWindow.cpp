/*
 * Leads both buttons and the close button through Leave, which logs the choice and then exits the
 * level; closing is logged as giving up.
 */
#include "match3/session/leaving/GameFailedWindow.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(GameFailedWindowView);

void GameFailedWindowView::OnAwake() {
    _buyMovesButton->AddListener([this] { Leave("BuyMovesClick"); });
    _giveUpButton->AddListener([this] { Leave("GiveUpClick"); });
    OverrideCloseButtonHandler([this] { Leave("GiveUpClick"); });
}

void GameFailedWindowView::Leave(const char* button) {
    Log().Info(button);
    ExitGameCommand->Execute();
}

} // namespace Tallow

/*
 * Stocks the player's bonuses and takes them up by their buttons, as far as the cells that the
 * engine highlights.
 */
#include "tests/driver/Driver.h"

#include "engine/rules/Rule.h"
#include "match3/session/bonuses/BonusControls.h"

namespace Tallow {

std::string Driver::ButtonOf(QuillEngine::BonusType bonus) {
    // The two hammers have buttons of their own; every other bonus is reached through
    // `BonusContent`.
    bool isHammer = bonus == BonusType::Hammer || bonus == BonusType::Sledgehammer;
    return "RightPanelUI/" + (isHammer ? EnumName(bonus) : "BonusContent") + "/Button";
}

void Driver::SetBonusStock(QuillEngine::BonusType bonus, int count) {
    BonusData& stock = Player().bonusesData;
    // Adds the difference: from 5 to 2 that is -3.
    stock.AddBonusWithRealId(int(bonus), count - stock.GetBonusCount(bonus));
    The<BonusesProvider>().UpdateViewState();
}

std::vector<Index2D> Driver::ChooseBonus(QuillEngine::BonusType bonus) {
    AwaitBoard();
    Tap(ButtonOf(bonus));
    Await("the cells for the " + EnumName(bonus), [] { return The<BonusesProvider>().IsActive(); }, 1);
    return *Board().contexts.game.highlightIndexes().indexes;
}

} // namespace Tallow

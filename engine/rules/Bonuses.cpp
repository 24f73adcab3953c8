/*
 * Looks up the record for a bonus or an advantage and carries out a bonus through its record:
 * apply it, let chips fall, search for matches if the record asks for it, then raise the event. A
 * null record ends the use before the board is touched.
 */
#include "engine/rules/Bonuses.h"

#include "engine/rules/Falling.h"
#include "engine/rules/Matches.h"
#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

static constexpr auto& Log = QLog::LoggerOf<"BonusFactory">;

const HighlightedBonus* GetBonus(BonusType type) {
    Log().Error("Can't create bonus with type " + EnumName(type));
    return nullptr;
}

void ApplyBonus(Services& services, BonusType type, const std::vector<Index2D>& indexes, Index2D selectedIndex) {
    auto* bonus = GetBonus(type);
    if (!bonus) return;
    bonus->Apply(services, indexes, selectedIndex);
    SetFalling(services, services.Rows());
    // Both corners are inclusive, hence the minus one.
    if (bonus->CanCreateMatch) CreateMatchesAround(services, {Index2D::Zero, {services.Cols() - 1, services.Rows() - 1}});
    services.events.OnBonusUsed.Raise(type);
}

const Advantage* GetAdvantage(AdvantageType type) {
    Log().Error("Can't create advantage with type " + EnumName(type));
    return nullptr;
}

} // namespace Tallow::QuillEngine

/*
 * Turns one granted item into what a gift's cell draws: the kind picks an atlas icon, and the
 * flags settle whether a count or a time is shown.
 */
#include "town/awards/AwardViewData.h"

#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

static std::string AwardIconName(ContentType type, int id) {
    switch (type) {
    case ContentType::Gold: return "money_bonus";
    case ContentType::Booster: return Format("booster{0}", id);
    case ContentType::Bonus: return Format("icon_bonus{0}", id);
    case ContentType::InfinityLives: return "heart_reward_icon";
    default: return {};
    }
}

ItemAwardViewData ItemAwardViewData::Of(ContentType type, int id, int count, int duration, bool isInfinite) {
    const std::string icon = AwardIconName(type, id);
    const bool isLives = type == ContentType::InfinityLives;
    // A kind without an icon name gets a null sprite and skips the atlas. Unlimited lives are
    // infinite even when the caller passes false.
    return {.Icon = icon.empty() ? nullptr : SpriteAtlasesContainer::Instance()->GetUiSprite(icon),
            .Count = count,
            .Duration = duration,
            .IsInfinite = isInfinite || isLives,
            .IsLives = isLives};
}

} // namespace Tallow

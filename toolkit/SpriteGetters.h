#pragma once
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

/// The coin that stands beside a price.
struct CurrencySpriteGetter {
    static auto GetCurrencySprite() {
        return SpriteAtlasesContainer::Instance()->GetUiSprite("money_in_button");
    }
};

struct AchievementSpriteGetter {
    static auto GetAchievementSprite(std::string_view name) {
        return SpriteAtlasesContainer::Instance()->GetUiSprite(name);
    }
};

} // namespace Tallow

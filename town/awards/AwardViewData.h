#pragma once
#include "data/economy/PackageContent.h"
#include "platform/graphics/Sprite.h"

namespace Tallow {

/// One thing out of a gift box.
struct ItemAwardViewData {
    std::shared_ptr<const Sprite> Icon;
    int Count = 0, Duration = 0;
    bool IsInfinite = false; // a time is shown in place of the count
    bool IsLives = false;    // their time is the count, and their icon says "unlimited" by itself
    bool FliesAsCoins = false;

    /// With the icon of its kind: gold, a booster, a bonus or unlimited lives. Other kinds have none.
    static ItemAwardViewData Of(ContentType type, int id, int count, int duration, bool isInfinite);
};

struct ItemsAwardViewData {
    std::vector<ItemAwardViewData> Items;
};

struct DecorationAchievementAwardViewData {
    std::shared_ptr<const Sprite> DecorationSprite;
    int Index = 0;
};

} // namespace Tallow

#pragma once
#include "data/config/EventsConfigs.h"
#include "data/config/TownConfigs.h"
#include "data/story/LevelEventData.h"
#include "platform/scene/Singletons.h"

/// Single packs with the questions that the town asks of them. Each takes its record from the registry in
/// `Init`.
namespace Tallow {

/// The levels of the cooking event.
class CookingEventLevelsContainer : public NSSingleton<CookingEventLevelsContainer> {
public:
    void Init();
    /// The folder in which a level lies: "cooking_event_00001_00010", or "uncategorized".
    std::string GetRange(int level) const;
    /// Throws for an unknown key.
    LevelType GetDifficulty(const std::string& key) const;

private:
    CookingEventLevelsData _levels;
};

/// How the camera looks on when the home or a decoration is upgraded.
class HomeUpgradeDataContainer : public NSSingleton<HomeUpgradeDataContainer> {
public:
    void Init();
    UpgradeSettings GetHomeUpgradeData(int homeLevel) const;
    UpgradeSettings GetDecorationsData(int decorationIndex) const;

private:
    HomeUpgradeData _upgrades;
};

/// The skins that decorations can wear.
class DecorSkinsContainer : public NSSingleton<DecorSkinsContainer> {
public:
    void Init();
    const DecorSkinsConfig& DecorSkinsData() const { return _skins; }
    /// None for a decoration without skins.
    const OrderedMap<int, Skin>* GetDecorSkinsByKey(const std::string& decorationName) const;

private:
    DecorSkinsConfig _skins;
};

} // namespace Tallow

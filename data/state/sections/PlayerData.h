#pragma once
#include "data/state/AbstractUserData.h"
#include "data/state/GamePropertyNames.h"

namespace Tallow {

/// The player's name and integer properties. Gold and lives change through `PlayerProfile` only.
class PlayerData : public UserData<PlayerData> {
public:
    USER_PROPERTY(std::string, PlayerName, playerName)
    const OrderedMap<std::string, int>& Properties() const { return properties; }

    int GetProperty(const std::string& key) const;
    void SetProperty(const std::string& key, int value);
    int GetLevel() const { return GetProperty(GamePropertyNames::Level); }
    /// The properties become exactly these.
    void SetDefaultProperties(const OrderedMap<std::string, int>& defaultProperties);
    /// Adds those that are missing, and leaves the others.
    void AddMissingProperties(const OrderedMap<std::string, int>& defaultProperties);
    /// Players of an older version have no time of their last won level: it becomes now.
    void CheckPrevLevelTime();

    void Clear(bool oblivion) override;
    /// No player has less than nothing, whatever the text says.
    void FromJson(std::string_view data) override;
    void KeepInReach() override;

private:
    std::string playerName;
    OrderedMap<std::string, int> properties;
    BOOST_DESCRIBE_CLASS(PlayerData, (), (), (), (playerName, properties))
};

} // namespace Tallow

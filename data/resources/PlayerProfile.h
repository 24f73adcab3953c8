#pragma once
#include "data/resources/InfinityLivesHolder.h"

namespace Tallow {

enum class ResourceOperationTypes { None = 0, Add = 1, Withdraw = 2 };
BOOST_DESCRIBE_ENUM(ResourceOperationTypes, None, Add, Withdraw)

/// Why lives changed.
enum class LifeTargetTypes { Purchase = 0, Timer = 1, Game = 2 };
BOOST_DESCRIBE_ENUM(LifeTargetTypes, Purchase, Timer, Game)

/// The one place through which gold and lives change. A change that would go below zero is refused; every
/// other is saved at once and announced.
class PlayerProfile : public Trackable, public IDependent {
public:
    Event<> OnGoldChangedEvent;
    /// The operation, the number that was asked for, and why.
    Event<ResourceOperationTypes, int, LifeTargetTypes> OnLiveChangedEvent;

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::InfinityLivesHolder> InfinityLivesHolder{this};

    int Gold() const { return GetProperty(GamePropertyNames::Gold); }
    int Lives() const { return GetProperty(GamePropertyNames::LivesCount); }
    int MaxLifeCount() const { return GetProperty(GamePropertyNames::MaxLivesCount); }
    int LivesLeft() const { return MaxLifeCount() - Lives(); }
    int GetProperty(const char* key) const { return UserDataContainer->playerData.GetProperty(key); }
    /// Seconds until a life is back.
    int RefillLifeTime() const { return _refillLifeTime; }
    void UpdateRefillLifeTimeOffset(int seconds) { _refillLifeTime = std::max(seconds, 1); }

    /// Unlimited lives count as full.
    bool IsMaxLives() const { return Lives() == MaxLifeCount() || InfinityLivesHolder->IsActive(); }
    bool NoLives() const { return Lives() == 0 && !InfinityLivesHolder->IsActive(); }

    bool CanSpendGold(int count) const { return Gold() >= count; }
    bool AddGold(int value);
    /// Pays for a named item.
    bool SpendGold(int value, std::string_view item);
    void SetGold(int gold);

    /// Held at the maximum.
    void AddLives(int value, LifeTargetTypes target);
    void SpendLive() { AddLives(-1, LifeTargetTypes::Game); }
    void SetLives(int lives);
    static ResourceOperationTypes GetResourceOperationType(int value);

    /// Announces the present values to views that have just been made.
    void Init();

private:
    void SetProperty(const char* key, int value);
    int _refillLifeTime = 1800;
};

} // namespace Tallow

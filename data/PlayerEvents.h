#pragma once
#include "data/economy/Store.h"

/// What happens to the player and his goods, published on the bus for whoever counts, reports or sends it.
namespace Tallow {

struct GoldSpentEvent {
    int Value;
    std::string Item; // what it was spent on
};

struct LivesReceivedEvent {
    int Count;
    std::string Source; // "byTimer" for those that came back with time
};

/// The player is about to get something.
struct ContentGrantedEvent {
    PackageContent Content;
    std::string Source, AchievementId, PackId, Price;
};

/// A purchase of the store was delivered and confirmed.
struct ProductPurchasedEvent {
    const StoreProduct& Product;
    const Tallow::Package& Package;
    std::string Currency, Price;
};

/// The player is back in the game, or has left it for another window. The state is up to date, and saved.
struct SessionStartedEvent {};
struct SessionEndedEvent {};

} // namespace Tallow

#pragma once
#include "data/state/EventSections.h"

/// Configuration of events and offers that come and go by themselves, one record a pack. Times are seconds.
namespace Tallow {

/// The vault saves gold with each won level, to be bought as a whole.
struct CashVaultConfig {
    int level = 0; // of the player, from which it is there
    int eventInterval = 0;
    int count = 0; // put in for each coin won
    int minValue = 0, maxValue = 0;
};
BOOST_DESCRIBE_STRUCT(CashVaultConfig, (), (level, eventInterval, count, minValue, maxValue))

/// Hard levels give coupons, enough of them a good offer.
struct CumulativeOfferConfig {
    int level = 0, couponsCount = 0;
    int timeLimit = 0, eventInterval = 0;
};
BOOST_DESCRIBE_STRUCT(CumulativeOfferConfig, (), (level, couponsCount, timeLimit, eventInterval))

struct LevelsRange {
    int First = 0, Last = 0;
};
BOOST_DESCRIBE_STRUCT(LevelsRange, (), (First, Last))

/// The levels of the cooking event: the level type's name by level, and the ranges that name their folders.
struct CookingEventLevelsData {
    OrderedMap<std::string, std::string> Difficulty;
    std::vector<LevelsRange> Range;
};
BOOST_DESCRIBE_STRUCT(CookingEventLevelsData, (), (Difficulty, Range))

struct AnnouncedEvent {
    AnnouncedEventType type = AnnouncedEventType::Cooking;
    std::string icon;
    int level = 0; // of the player, from which it is announced
};
BOOST_DESCRIBE_STRUCT(AnnouncedEvent, (), (type, icon, level))

/// How events are announced to players who are not far enough for them, one entry a type.
struct AnnouncementEventConfig {
    std::vector<AnnouncedEvent> announcedEvents;
};
BOOST_DESCRIBE_STRUCT(AnnouncementEventConfig, (), (announcedEvents))

} // namespace Tallow

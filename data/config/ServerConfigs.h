#pragma once
#include "platform/core/Clock.h"
#include "platform/core/Json.h"

/// The game server's configuration: what changes without an update of the game. Maps go by id.
namespace Tallow {

/// "2026-03-08T10:00:00Z". A blank may stand for the T; an offset is respected, and none means UTC.
template <>
struct JsonForm<DateTime> {
    static void Read(const JsonValue& json, DateTime& value);
    static JsonValue Write(DateTime value);
};

/// Where data packs are downloaded from: "proto://host/map", or a pack's file in place of the map.
struct Cdn {
    std::string proto, host, map;
};
BOOST_DESCRIBE_STRUCT(Cdn, (), (proto, host, map))

struct General {
    int lastLevel = 0;              // that can be played
    int serverDataSyncInterval = 0; // in levels; 0 for every time
};
BOOST_DESCRIBE_STRUCT(General, (), (lastLevel, serverDataSyncInterval))

/// When a timed event runs, on the server's clock.
struct BaseServerEventData {
    DateTime start, end;

    /// Both ends included.
    bool Covers(DateTime time) const { return start <= time && time <= end; }
};
BOOST_DESCRIBE_STRUCT(BaseServerEventData, (), (start, end))

struct CookingEventsData {
    struct CookingEventData : BaseServerEventData {
        std::vector<int> levels;     // one for each step
        OrderedMap<int, int> awards; // the award's id by the step that earns it, from 1
        bool isTutorial = false;     // runs in the time of another event
    };
    struct Award {
        struct AwardItem {
            std::string type; // "booster", "infinitylives", "money" or "bonus"
            int id = 0, count = 0, duration = 0;
        };
        std::vector<AwardItem> items;
    };

    int minLevel = 0;
    OrderedMap<int, CookingEventData> events;
    OrderedMap<int, Award> awards;
};
BOOST_DESCRIBE_STRUCT(CookingEventsData::CookingEventData, (BaseServerEventData),
                      (levels, awards, isTutorial))
BOOST_DESCRIBE_STRUCT(CookingEventsData::Award::AwardItem, (), (type, id, count, duration))
BOOST_DESCRIBE_STRUCT(CookingEventsData::Award, (), (items))
BOOST_DESCRIBE_STRUCT(CookingEventsData, (), (minLevel, events, awards))

/// The award of some final places, both ends included.
struct PedestalEventData {
    int placeFrom = 0, placeTo = 0, awardId = 0;
};
BOOST_DESCRIBE_STRUCT(PedestalEventData, (), (placeFrom, placeTo, awardId))

struct BoosterEventAward {
    std::string type; // the name of a `ContentType`, in any letter case
    int id = 0, count = 0;
};
BOOST_DESCRIBE_STRUCT(BoosterEventAward, (), (type, id, count))

struct AwardsEventData {
    std::vector<BoosterEventAward> items;
};
BOOST_DESCRIBE_STRUCT(AwardsEventData, (), (items))

/// What both competitions have: who may take part, and what the places win.
struct GroupEventRules {
    int minLevel = 0;
    OrderedMap<int, std::vector<PedestalEventData>> pedestal;
    OrderedMap<int, AwardsEventData> awards;
};
BOOST_DESCRIBE_STRUCT(GroupEventRules, (), (minLevel, pedestal, awards))

struct BoosterEventData : BaseServerEventData {
    std::string booster; // the chip that counts: "petard", "bomb", "dynamite" or "barrel"
    int groupSize = 0, pedestalId = 0;
};
BOOST_DESCRIBE_STRUCT(BoosterEventData, (BaseServerEventData), (booster, groupSize, pedestalId))

struct BoosterTypeData {
    int startCount = 0; // the points with which the player joins a group
};
BOOST_DESCRIBE_STRUCT(BoosterTypeData, (), (startCount))

/// The competition for blasts.
struct BoosterEvents : GroupEventRules {
    OrderedMap<int, BoosterEventData> events;
    OrderedMap<std::string, BoosterTypeData> boosterTypes;
};
BOOST_DESCRIBE_STRUCT(BoosterEvents, (GroupEventRules), (events, boosterTypes))

/// The competition for medals.
struct WinnerEventData : GroupEventRules {
    struct WinnerEvent : BaseServerEventData {
        int groupSize = 0, pedestalId = 0;
    };

    OrderedMap<int, WinnerEvent> events;
    OrderedMap<int, int> medals; // by the tries lost before the win; -1 for all others
};
BOOST_DESCRIBE_STRUCT(WinnerEventData::WinnerEvent, (BaseServerEventData), (groupSize, pedestalId))
BOOST_DESCRIBE_STRUCT(WinnerEventData, (GroupEventRules), (events, medals))

struct GroupEvent {
    std::optional<BoosterEvents> boosterEvent;
    std::optional<WinnerEventData> winnerEvent;
};
BOOST_DESCRIBE_STRUCT(GroupEvent, (), (boosterEvent, winnerEvent))

struct ServerConfigData {
    OrderedMap<std::string, int> life; // "requestDailyLimit" and "charityDailyLimit"
    std::optional<CookingEventsData> cookingEvent;
    std::optional<General> general;
    std::optional<GroupEvent> groupEvent;
    std::optional<Cdn> cdn;
};
BOOST_DESCRIBE_STRUCT(ServerConfigData, (), (life, cookingEvent, general, groupEvent, cdn))

/// Both parts are absent until the server has answered once.
struct ServerConfig {
    std::optional<std::string> version;
    std::optional<ServerConfigData> data;
};
BOOST_DESCRIBE_STRUCT(ServerConfig, (), (version, data))

} // namespace Tallow

/*
 * Decides whether the player's blast event runs and which chip scores in it. Update looks the
 * current event up in the configuration and hands its booster name to Start, which fills the chip,
 * its data and the started flag together. A change in the configuration shows in those three only
 * after another Update.
 */
#include "data/events/BoosterEventProvider.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static const OrderedMap<std::string, SlotType> CountedChips{{"petard", SlotType::Petard},
                                                            {"bomb", SlotType::Bomb},
                                                            {"dynamite", SlotType::Dynamite},
                                                            {"barrel", SlotType::Barrel}};

BoosterEventProvider::BoosterEventProvider() : BaseGroupEventsDataProvider(Log()) {}

const BoosterEvents* BoosterEventProvider::Config() const {
    const GroupEvent* config = GroupEventsConfig();
    return config && config->boosterEvent ? &*config->boosterEvent : nullptr;
}

const BoosterEventData* BoosterEventProvider::CurrentBoosterEventConfig() const {
    return Config() ? Config()->events.TryGet(CurrentEventId()) : nullptr;
}

SlotType BoosterEventProvider::GetAvailableType(const std::string& name) {
    return CountedChips.ValueOr(name, SlotType::Bomb);
}

int BoosterEventProvider::GetActiveEventId() const {
    if (!Config()) Log().Info("BoosterEventConfig == null");
    return BaseGroupEventsDataProvider::GetActiveEventId();
}

void BoosterEventProvider::Update() {
    // Everything is reset first, so each failure below, be it no event, no configuration or a
    // refused booster, leaves the event not started.
    _boosterType.reset();
    _boosterTypeData.reset();
    _isEventStarted = false;
    if (CurrentEventId() == 0) return;
    if (const BoosterEventData* event = CurrentBoosterEventConfig())
        Start(event->booster);
    else
        Log().Error(Format("can't find config with event id {0}", CurrentEventId()));
    Log().Info(Format("Update _currentEventId: {0}", CurrentEventId()));
}

void BoosterEventProvider::Start(const std::string& booster) {
    // The name has to be in both tables, or the `at` calls below would throw. Unlike in
    // GetAvailableType, an unknown name isn't replaced by the bomb.
    if (!CountedChips.contains(booster) || !Config()->boosterTypes.contains(booster))
        return Log().Error("Can't find available booster with type " + booster);
    _boosterType = CountedChips.at(booster);
    _boosterTypeData = Config()->boosterTypes.at(booster);
    _isEventStarted = true;
}

} // namespace Tallow

/*
 * Compares the events that run with what the player was told before, and queues a window for a new
 * one. At the start each listener is asked, if the level reaches the configured minimum; a later
 * change of the configuration only moves saved ends. When the level events are done, saved
 * announcements that still run get their locked icon and outdated ones are dropped.
 */
#include "events/announcements/AnnouncementEventController.h"

#include "data/config/DataHolder.h"
#include "data/story/LevelEventData.h"
#include "events/IAnnouncedEventController.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void AnnouncementEventController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    _config = DataHolder::Instance().TryGetData<AnnouncementEventConfig>();
    if (!_config) Log().Error("Announcement Event config not found");
    for (const auto& [type, listener] : _listeners) listener->Initialize();
}

void AnnouncementEventController::OnStart() {
    if (!_config) return;
    for (const auto& [type, listener] : _listeners)
        if (UserData->playerData.GetLevel() >= _config->GetMinEventLevel(type)) Update(type, *listener);
    _news = ServerConfigs->ConfigChanged.Subscribe([this] {
        // An event that is new here isn't queued: that happens in Update, at a start.
        for (const auto& [type, listener] : _listeners)
            if (const auto event = listener->TryGetAnnouncementEvent()) Renew(type, *event);
    });
}

bool AnnouncementEventController::Renew(AnnouncedEventType type,
                                        const AnnouncementEvent::AnnouncementEventData& event) {
    // The id must match too: with event 3 saved, event 4 of the same kind is a new one.
    const bool isKnown = Saved().IsAnnouncedEvent(type) && Saved().AnnouncedEventIdExist(type, event.EventId);
    if (isKnown) Saved().UpdateAnnounceEventTime(type, event.EndTime);
    return isKnown;
}

void AnnouncementEventController::Update(AnnouncedEventType type, const BaseAnnouncementListener& listener) {
    const auto event = listener.TryGetAnnouncementEvent();
    // What is saved beyond this line belongs to another event, or to one that is no longer to be
    // announced, so it goes before a new window is queued.
    if (event && Renew(type, *event)) return;
    if (Saved().IsAnnouncedEvent(type)) Saved().RemoveAnnounceEvent(type);
    if (!event) return;
    InsertIntoQueueEvent window;
    window.EventData.Type = LevelEventType::AnnouncementEvent;
    // Read back by position in AnnouncementLevelEvent, which also saves the event. One whose
    // window found no room is thus still unknown at the next start.
    window.EventData.Data =
        Format("{0}/{1}/{2}/{3}", EnumName(type), event->Level, event->EventId, event->EndTime);
    window.EventData.SortingLayer = SortableQueueLayers::ShowAnnouncementEvent;
    EventsBus::Publish(window);
}

void AnnouncementEventController::OnLevelEventsDone() {
    ISceneIniter* scene = SceneLoader::Instance()->SceneInitializer();
    if (!scene || !scene->Controller()) return;
    for (auto* event : scene->Controller()->GetControllersByBaseType<IAnnouncedEventController>()) {
        const AnnouncedEventType type = event->GetAnnouncedEventType();
        if (!Saved().IsAnnouncedEvent(type)) continue;
        // An end in the present second still counts as running.
        if (Saved().GetAnnouncedEventTime(type) < ServerTime::ToUnixTimeSeconds())
            Saved().RemoveAnnounceEvent(type);
        else
            event->ShowLockedIcon();
    }
}

} // namespace Tallow

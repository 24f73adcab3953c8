/*
 * Publishes an event that describes a grant, then has the processor for the content's type carry
 * it out and saves what changed.
 */
#include "data/economy/GameContentService.h"

#include "data/PlayerEvents.h"
#include "framework/events/EventsBus.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void GameContentService::AddContent(const PackageContent& content) {
    Log().Info("AddContent content: " + ToJson(content));
    ContentProcessorsFactory->Get(content.Type).Process(content);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

void GameContentService::AddContentWithSource(const PackageContent& content, std::string_view source,
                                              std::string_view achievementId, std::string_view packId,
                                              std::string_view price) {
    ContentGrantedEvent event{content, std::string(source), std::string(achievementId), std::string(packId),
                              std::string(price)};
    Guarded("Telling of a grant",
            [&] { EventsBus::Publish(event); }); // who only counts must not cost a reward
    // Stays outside the guard: a failed event is reported and the grant goes on, but a failed
    // grant reaches the caller, who decides whether other items go on.
    AddContent(content);
}

} // namespace Tallow

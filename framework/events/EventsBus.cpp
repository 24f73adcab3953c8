/*
 * Counts the deliveries under way and puts off changes of subscriptions until the count is back at
 * zero. The count, the put-off changes and the list of handler stores share one recursive lock,
 * which a change may take again.
 */
#include "framework/events/EventsBus.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {
namespace {

int publishing = 0;

std::vector<std::function<void()>>& DeferredSubscriptions() {
    static auto& deferred = *new std::vector<std::function<void()>>;
    return deferred;
}

} // namespace

std::recursive_mutex EventsBus::SubscriptionsLock;

std::vector<EventsBus::AnyHandlers*>& EventsBus::All() {
    static auto& all = *new std::vector<AnyHandlers*>;
    return all;
}

EventsBus::AnyHandlers::AnyHandlers() {
    std::lock_guard lock(SubscriptionsLock);
    // The raw pointer stays valid because channels are never deleted.
    All().push_back(this);
}

void EventsBus::BeginDelivery() {
    std::lock_guard lock(SubscriptionsLock);
    ++publishing;
}

void EventsBus::EndDelivery() {
    std::lock_guard lock(SubscriptionsLock);
    if (--publishing > 0) return;
    // The list is emptied before the changes run, so none is applied twice.
    for (auto& change : std::exchange(DeferredSubscriptions(), {})) change();
}

void EventsBus::WhenIdle(std::function<void()> change) {
    std::lock_guard lock(SubscriptionsLock);
    if (publishing > 0)
        DeferredSubscriptions().push_back(std::move(change));
    else
        change();
}

// Add still appends the action after this warning, so it is called twice per event.
void EventsBus::WarnOfDuplicate() {
    Log().Warn("typeMap already contains action");
    Log().Warn("subscriptionMap already contains action");
}

void EventsBus::Clear() {
    std::lock_guard lock(SubscriptionsLock);
    for (auto* handlers : All()) handlers->Clear();
    // Otherwise a subscription put off before the clearing would still come into force.
    DeferredSubscriptions().clear();
}

} // namespace Tallow

#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/Json.h"

namespace Tallow {

enum class PushDisplayType { Notification, InAppAlert, None };
BOOST_DESCRIBE_ENUM(PushDisplayType, Notification, InAppAlert, None)

/// A message of the push service.
struct PushMessage {
    std::string Body;
    PushDisplayType Display = PushDisplayType::Notification;
    std::optional<JsonObject> AdditionalData;
};

enum class PushPermission { NotDetermined, Denied, Authorized };
BOOST_DESCRIBE_ENUM(PushPermission, NotDetermined, Denied, Authorized)

struct PushSubscription {
    std::string userId;
    bool subscribed = false;
};
BOOST_DESCRIBE_STRUCT(PushSubscription, (), (userId, subscribed))

/// Stands in for the push service's client. It reaches no service, and so never receives anything.
class PushClient {
public:
    struct Options {
        std::string AppId;
        bool IsLogVerbose = false, ShowsAlerts = true, RequiresConsent = true;
        PushDisplayType InFocusDisplay = PushDisplayType::InAppAlert;
    };

    Event<const PushMessage&> Received, Opened;
    /// From what to what.
    Event<PushPermission, PushPermission> PermissionChanged;
    Event<const PushSubscription&> SubscriptionChanged;

    void Start(const Options& options);
    void SetSubscription(bool isSubscribed);

private:
    PushSubscription _subscription;
};

/// Registers the game with the push service. What comes from there is only logged.
class OneSignalController {
public:
    PushClient Client;

    /// May be called again.
    void Init();

private:
    std::vector<Subscription> _events;
};

} // namespace Tallow

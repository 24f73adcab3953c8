#pragma once
#include "framework/container/Dependency.h"
#include "framework/logging/LogShipper.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// Binds the log to the logging framework, which writes it to "client.log" in the data folder, and to the
/// crash reporter. Call it before anything else: loggers taken earlier stay silent. A second call does
/// nothing.
void SetUpLog();

/// Ships the log, with what is known of the player, to a listener. Only where one is set, and only once the
/// player has agreed.
class LogIniter : public SingleScript<LogIniter>, public IDependent {
public:
    static constexpr const char* USER_PROPERTIES_KEY = "UserPropertiesLogManager";

    /// After the check of the player's consent.
    static void SetProperties();
    /// The account was deleted.
    static void ClearUserProperties();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    Task<> FlushNowAndThen();
    void Flush();

    Dependency<IPlayerConsent> Consent{this};
    bool _acceptsGdpr = false;
};

} // namespace Tallow

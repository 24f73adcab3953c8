#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// Addresses and passwords of services outside the game, from "services.json" in the data folder. What is
/// empty there is switched off.
struct ServiceSettings {
    struct LogListenerSettings {
        std::string Url, Token;
    };
    struct MailSettings {
        std::string Host, Sender, Password;
        std::vector<std::string> Developers, Marketing;
        int Port = 587;
    };
    LogListenerSettings LogListener;
    MailSettings Mail;
    std::string PushAppId = "00000000-0000-0000-0000-000000000000";

    static ServiceSettings Read();
};
BOOST_DESCRIBE_STRUCT(ServiceSettings::LogListenerSettings, (), (Url, Token))
BOOST_DESCRIBE_STRUCT(ServiceSettings::MailSettings, (),
                      (Host, Sender, Password, Developers, Marketing, Port))
BOOST_DESCRIBE_STRUCT(ServiceSettings, (), (LogListener, Mail, PushAppId))

} // namespace Tallow

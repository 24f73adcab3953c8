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
    struct GameServerSettings {
        std::string Url, Salt;
    };
    struct PageSettings {
        std::string Terms, Privacy, Store;
    };
    LogListenerSettings LogListener;
    MailSettings Mail;
    std::string PushAppId = "00000000-0000-0000-0000-000000000000";
    GameServerSettings GameServer;
    PageSettings Pages;
    /// The file is there, but tells nothing.
    bool IsUnreadable = false;

    static ServiceSettings Read();
};
BOOST_DESCRIBE_STRUCT(ServiceSettings::LogListenerSettings, (), (Url, Token))
BOOST_DESCRIBE_STRUCT(ServiceSettings::MailSettings, (),
                      (Host, Sender, Password, Developers, Marketing, Port))
BOOST_DESCRIBE_STRUCT(ServiceSettings::GameServerSettings, (), (Url, Salt))
BOOST_DESCRIBE_STRUCT(ServiceSettings::PageSettings, (), (Terms, Privacy, Store))
BOOST_DESCRIBE_STRUCT(ServiceSettings, (), (LogListener, Mail, PushAppId, GameServer, Pages))

} // namespace Tallow

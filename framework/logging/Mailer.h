#pragma once
#include "framework/logging/ServiceSettings.h"
#include "platform/core/Task.h"
#include <filesystem>

namespace Tallow {

struct Mail {
    std::string Subject, Body;
    std::vector<std::string> To;
    std::vector<std::filesystem::path> Attachments;
};

/// Sends mails from the developers' address. TLS is required and the server's certificate checked.
namespace Mailer {

/// Ends once the server has taken the mail; an error tells why it hasn't.
Task<> Send(ServiceSettings::MailSettings settings, Mail mail);

} // namespace Mailer
} // namespace Tallow

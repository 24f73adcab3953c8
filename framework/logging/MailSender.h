#pragma once
#include "framework/logging/Mailer.h"

/// Writes reports to the people named in `ServiceSettings`, with what is known of player and device.
namespace Tallow::MailSender {

enum class Recipient { All, Marketing, Developers };

/// Ends once the server has taken the mail; an error tells why it hasn't.
Task<> SendMails(std::string subject, Recipient recipient, std::string report,
                 std::vector<std::filesystem::path> attachments);

} // namespace Tallow::MailSender

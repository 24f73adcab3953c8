/*
 * Puts a report mail together and hands it to Mailer. The subject gets the device's name, the body
 * gets the report and what the properties provider knows, and the addresses come from the service
 * settings.
 */
#include "framework/logging/MailSender.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/DeviceInfo.h"
#include "framework/logging/ReportSources.h"

namespace Tallow::MailSender {
namespace {

std::string Section(std::string_view title, const Properties& properties) {
    std::string text = Format("\n\n{0}:\n\n", title);
    for (const auto& [key, value] : properties) text += key + ": " + value + "\n";
    return text;
}

std::string GetInfo() {
    auto provider = DIContainerShell::Container().TryResolve<IUserPropertiesProvider>();
    // Without a provider the mail still goes out, with the report alone.
    if (!provider) return "";
    return Section("UserInfo", (*provider)->GetUserInfo()) +
           Section("SystemInfo", (*provider)->GetDeviceInfo());
}

} // namespace

Task<> SendMails(std::string subject, Recipient recipient, std::string report,
                 std::vector<std::filesystem::path> attachments) {
    auto settings = ServiceSettings::Read().Mail;
    Mail mail{.Subject = Format("[{0}] ({1})", subject, DeviceInfo::Current().Name),
              .Body = report + "\n " + GetInfo(),
              .Attachments = std::move(attachments)};
    // All takes both lists, the developers first; the other two values each skip the other's list.
    if (recipient != Recipient::Marketing) mail.To = settings.Developers;
    if (recipient != Recipient::Developers)
        mail.To.insert(mail.To.end(), settings.Marketing.begin(), settings.Marketing.end());
    // The addresses were copied into the mail above, so the settings can be moved away.
    return Mailer::Send(std::move(settings), std::move(mail));
}

} // namespace Tallow::MailSender

/*
 * Sends a mail over SMTP with curl, on the thread pool. Send checks that there is a host and
 * someone to write to; then SendNow sets the headers, adds the text and the attachments as base64
 * parts and blocks until the transfer ends.
 */
#include "framework/logging/Mailer.h"
#include "framework/helpers/Curl.h"
#include "platform/core/Waits.h"

namespace Tallow {
namespace {

/// Any text as the value of a header: encoded words on short lines, none of which ends inside a character.
std::string HeaderText(std::string_view text) {
    constexpr std::string_view begin = "=?UTF-8?Q?", end = "?=", digits = "0123456789ABCDEF";
    // Tested before a character is added: at most 39, plus 12 for a character of four bytes, plus
    // 12 for begin and end make 63, below the 75 that an encoded word may have.
    constexpr size_t wordLength = 40;
    std::string header(begin), word;
    for (unsigned char byte : text) {
        // In UTF-8 the bytes 10xxxxxx continue a character, so no word may end before one.
        bool beginsCharacter = (byte & 0xC0) != 0x80;
        if (word.size() >= wordLength && beginsCharacter) {
            header += Format("{0}{1}\r\n {2}", word, end, begin);
            word.clear();
        }
        // Other bytes, blanks included, become "=" and two hex digits: é is =C3=A9.
        if (byte < 0x80 && std::isalnum(byte))
            word += char(byte);
        else
            word += {'=', digits[byte >> 4], digits[byte & 15]};
    }
    return header + word + std::string(end);
}

curl_mimepart* AddPart(Curl& transfer) {
    curl_mimepart* part = curl_mime_addpart(transfer.Mime());
    curl_mime_encoder(part, "base64"); // mail carries neither raw bytes nor long lines
    return part;
}

void SendNow(const ServiceSettings::MailSettings& settings, const Mail& mail) {
    Curl transfer(Format("smtp://{0}:{1}", settings.Host, settings.Port));
    // Where the server offers no TLS, the transfer fails before the password is sent.
    transfer.Set(CURLOPT_USE_SSL, long(CURLUSESSL_ALL));
    transfer.Set(CURLOPT_USERNAME, settings.Sender.c_str());
    transfer.Set(CURLOPT_PASSWORD, settings.Password.c_str());
    transfer.Set(CURLOPT_MAIL_FROM, settings.Sender.c_str());
    transfer.SetList(CURLOPT_MAIL_RCPT, mail.To);
    transfer.SetList(CURLOPT_HTTPHEADER, {"From: " + settings.Sender, "To: " + Join(mail.To, ", "),
                                          "Subject: " + HeaderText(mail.Subject)});

    curl_mimepart* body = AddPart(transfer);
    curl_mime_data(body, mail.Body.data(), mail.Body.size());
    curl_mime_type(body, "text/plain; charset=utf-8");
    // Just the name is set here; curl reads the file during Perform, so it has to stay until then.
    for (const auto& file : mail.Attachments) curl_mime_filedata(AddPart(transfer), file.c_str());
    transfer.Perform();
}

} // namespace

Task<> Mailer::Send(ServiceSettings::MailSettings settings, Mail mail) {
    if (settings.Host.empty() || mail.To.empty()) throw InvalidOperationError("No mail address is set");
    auto send = [settings = std::move(settings), mail = std::move(mail)] { SendNow(settings, mail); };
    co_await OnPool(std::move(send));
}

} // namespace Tallow

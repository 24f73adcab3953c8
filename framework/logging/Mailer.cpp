#include "framework/logging/Mailer.h"
#include "platform/core/Waits.h"
#include <curl/curl.h>

namespace Tallow {
namespace {

constexpr int Port = 587;
constexpr long TimeOut = 10'000; // milliseconds

struct Deleter {
    void operator()(CURL* curl) const { curl_easy_cleanup(curl); }
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
    void operator()(curl_mime* mime) const { curl_mime_free(mime); }
};
using List = std::unique_ptr<curl_slist, Deleter>;

List MakeList(const std::vector<std::string>& items) {
    curl_slist* list = nullptr;
    for (const std::string& item : items) list = curl_slist_append(list, item.c_str());
    return List(list);
}

/// A text as one line of a mail's head.
std::string Line(std::string text) {
    std::replace_if(
        text.begin(), text.end(), [](char c) { return c == '\r' || c == '\n'; }, ' ');
    return text;
}

void SendNow(const ServiceSettings::MailSettings& settings, const Mail& mail) {
    std::unique_ptr<CURL, Deleter> curl(curl_easy_init());
    std::unique_ptr<curl_mime, Deleter> mime(curl_mime_init(curl.get()));
    curl_mimepart* body = curl_mime_addpart(mime.get());
    curl_mime_data(body, mail.Body.data(), mail.Body.size());
    curl_mime_type(body, "text/plain; charset=utf-8");
    for (const auto& file : mail.Attachments) curl_mime_filedata(curl_mime_addpart(mime.get()), file.c_str());

    List to = MakeList(mail.To);
    List head = MakeList({"From: " + Line(settings.Sender), "To: " + Line(Join(mail.To, ", ")),
                          "Subject: " + Line(mail.Subject)});
    std::string url = Format("smtp://{0}:{1}", settings.Host, Port);
    char reason[CURL_ERROR_SIZE] = "";
    curl_easy_setopt(curl.get(), CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_USE_SSL, long(CURLUSESSL_ALL));
    curl_easy_setopt(curl.get(), CURLOPT_USERNAME, settings.Sender.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_PASSWORD, settings.Password.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_MAIL_FROM, settings.Sender.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_MAIL_RCPT, to.get());
    curl_easy_setopt(curl.get(), CURLOPT_HTTPHEADER, head.get());
    curl_easy_setopt(curl.get(), CURLOPT_MIMEPOST, mime.get());
    curl_easy_setopt(curl.get(), CURLOPT_TIMEOUT_MS, TimeOut);
    curl_easy_setopt(curl.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl.get(), CURLOPT_ERRORBUFFER, reason);
    if (CURLcode result = curl_easy_perform(curl.get()); result != CURLE_OK)
        throw Exception(reason[0] ? reason : curl_easy_strerror(result));
}

} // namespace

Task<> Mailer::Send(ServiceSettings::MailSettings settings, Mail mail) {
    if (settings.Host.empty() || mail.To.empty()) throw InvalidOperationError("No mail address is set");
    auto send = [settings = std::move(settings), mail = std::move(mail)] { SendNow(settings, mail); };
    co_await OnPool(std::move(send));
}

} // namespace Tallow

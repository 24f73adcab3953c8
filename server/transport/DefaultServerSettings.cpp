/*
 * Holds the one game server of this run in `_chosen`, which the accessors read. Choose clears it,
 * then fills it from the service settings or, when they name no server, from the sandbox address.
 * Both go through UseServer, which refuses an address of the wrong scheme. An empty Path means
 * that there is no server. Page paths, identity and server type are worked out at each call, so
 * they follow a change of server.
 */
#include "server/transport/DefaultServerSettings.h"

#include "framework/logging/ServiceSettings.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/system/Browser.h"

#include <arpa/inet.h>
#include <curl/curl.h>

namespace Tallow::DefaultServerSettings {
namespace {

/// The sandbox guards nothing, so its salt is no secret.
constexpr const char* SandboxSalt = "tallow-and-wick-7";

struct ChosenServer {
    std::string Path, Salt;
    bool IsSandbox = false, IsOnThisMachine = false;
    ServiceSettings::PageSettings Pages;
} _chosen;

// One part of the URL, or "" when libcurl can't parse the URL or finds no such part. The text is
// allocated by libcurl, so it is copied and then freed with `curl_free`, which accepts null.
std::string UrlPart(const std::string& url, CURLUPart part) {
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) == CURLUE_OK)
        curl_url_get(parsed.get(), part, &text, 0);
    std::string result = text ? text : "";
    curl_free(text);
    return result;
}

bool IsLoopback(const std::string& host) {
    in_addr address{};
    if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == 127;
    return host == "localhost" || host == "[::1]";
}

// A refused address is logged and leaves `_chosen` as it was, which after Choose means no server.
// There is no second try with the sandbox.
void UseServer(const std::string& url, const std::string& salt, bool isSandbox) {
    bool isOnThisMachine = IsLoopback(UrlPart(url, CURLUPART_HOST));
    std::string scheme = UrlPart(url, CURLUPART_SCHEME);
    if (scheme != "https" && !(scheme == "http" && isOnThisMachine))
        return Log().Error("A game server is reached by https, or by http on this machine: " + url);
    // The assignment replaces the whole struct, so the pages that Choose stored are carried over
    // by hand.
    _chosen = {url.ends_with('/') ? url : url + "/", salt, isSandbox, isOnThisMachine, _chosen.Pages};
}

std::string PagePath(const std::string& configured, const std::string& name) {
    if (!configured.empty()) return configured;
    return IsSandbox() ? Path() + "pages/" + name : "pages/" + name;
}

} // namespace

// Clearing comes first, so that unreadable settings leave no server. The pages are stored before
// UseServer runs, because it copies them from `_chosen`.
void Choose(const std::string& sandboxAddress) {
    ChooseNone();
    ServiceSettings settings = ServiceSettings::Read();
    if (settings.IsUnreadable) return;
    _chosen.Pages = settings.Pages;
    if (!settings.GameServer.Url.empty())
        UseServer(settings.GameServer.Url, settings.GameServer.Salt, false);
    else if (!sandboxAddress.empty())
        UseServer(sandboxAddress, SandboxSalt, true);
}

void ChooseNone() { _chosen = {}; }

bool HasServer() { return !_chosen.Path.empty(); }
bool IsSandbox() { return _chosen.IsSandbox; }
bool IsOnThisMachine() { return _chosen.IsOnThisMachine; }
const std::string& Path() { return _chosen.Path; }
std::string Identity() { return IsSandbox() ? "sandbox" : Path(); }
const std::string& DeviceTokenSalt() { return _chosen.Salt; }

// Looks for the words anywhere in the path, host included. "develop" is tried first and wins if
// both occur; with no server the answer is "prod".
std::string ServerType() {
    for (const char* type : {"develop", "master"})
        if (Path().find(type) != std::string::npos) return type;
    return "prod";
}

std::string TermOfUsePath() { return PagePath(_chosen.Pages.Terms, "terms.html"); }
std::string PrivatePolicyPath() { return PagePath(_chosen.Pages.Privacy, "privacy.html"); }
std::string StorePagePath() { return PagePath(_chosen.Pages.Store, "store.html"); }

// Only a full address has "://"; a shipped page is a relative path and opens another way.
void OpenPage(const std::string& path) {
    path.find("://") == path.npos ? Browser::OpenPage(path) : Browser::Open(path);
}

const std::string& ClientVersion() {
    static const std::string version = Files::ReadAsset("Data/BuildSettings/version-android");
    return version;
}

} // namespace Tallow::DefaultServerSettings

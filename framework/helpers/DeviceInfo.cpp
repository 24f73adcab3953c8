#include "framework/helpers/DeviceInfo.h"
#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <map>
#include <net/if.h>
#include <unistd.h>

namespace Tallow {
namespace {

SystemLanguage LanguageOfSystem() {
    using enum SystemLanguage;
    static const std::map<std::string, SystemLanguage> byCode{
        {"cs", Czech},    {"da", Danish},     {"de", German},    {"el", Greek},     {"en", English},
        {"es", Spanish},  {"fi", Finnish},    {"fr", French},    {"hu", Hungarian}, {"it", Italian},
        {"ja", Japanese}, {"ko", Korean},     {"nb", Norwegian}, {"nl", Dutch},     {"no", Norwegian},
        {"pl", Polish},   {"pt", Portuguese}, {"ro", Romanian},  {"ru", Russian},   {"sv", Swedish},
        {"tr", Turkish},  {"uk", Ukrainian},  {"zh", Chinese}};
    SDL_Locale* preferred = SDL_GetPreferredLocales();
    auto known = preferred && preferred->language ? byCode.find(preferred->language) : byCode.end();
    SDL_free(preferred);
    return known == byCode.end() ? Unknown : known->second;
}

std::string NameOfSystem() {
    char name[256] = "";
    gethostname(name, sizeof name - 1);
    return name;
}

float DpiOfSystem() {
    float dpi = 0;
    return SDL_WasInit(SDL_INIT_VIDEO) && SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) == 0 && dpi > 0 ? dpi
                                                                                                       : 96;
}

bool IsSystemOnline() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool isOnline = false;
    for (const ifaddrs* one = all; one && !isOnline; one = one->ifa_next) {
        bool hasAddress = one->ifa_addr && one->ifa_addr->sa_family != AF_PACKET;
        isOnline = hasAddress && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    }
    freeifaddrs(all);
    return isOnline;
}

} // namespace

DeviceInfo& DeviceInfo::Current() {
    static DeviceInfo info{LanguageOfSystem(), NameOfSystem(), DpiOfSystem(), IsSystemOnline};
    return info;
}

} // namespace Tallow

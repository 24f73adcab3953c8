/*
 * Asks SDL, Linux and OpenGL about the device. Current gathers the answers once, at its first
 * call, into a record that its callers share and may change; the two network questions are stored
 * as functions, so they are asked anew each time. Connection combines these two, while Graphics
 * asks the GL context at each call. Where the system gives no answer, there are fallbacks such as
 * Unknown, 96 dpi or "PC".
 */
#include "framework/helpers/DeviceInfo.h"
#include "platform/core/Files.h"
#include "platform/core/Text.h"
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <map>
#include <net/if.h>
#include <sys/utsname.h>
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
    // Only the first preferred language counts, and without its country: Brazilian Portuguese
    // gives Portuguese. The iterator points into the map, so it stays valid when the list is freed
    // below.
    auto known = preferred && preferred->language ? byCode.find(preferred->language) : byCode.end();
    SDL_free(preferred);
    return known == byCode.end() ? Unknown : known->second;
}

std::string NameOfSystem() {
    char name[256] = "";
    // A name that is cut off may come without a final zero; the last byte, held back here,
    // supplies it.
    gethostname(name, sizeof name - 1);
    return name;
}

float DpiOfSystem() {
    float dpi = 0;
    // SDL can tell the dpi only once its video part runs, so a first call of Current before that
    // settles on 96. IsTablet divides by this value, hence the test for more than 0.
    return SDL_WasInit(SDL_INIT_VIDEO) && SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) == 0 && dpi > 0 ? dpi
                                                                                                       : 96;
}

/// The names of the network interfaces that lead somewhere.
std::vector<std::string> LinksOfSystem() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return {};
    std::vector<std::string> links;
    for (const ifaddrs* one = all; one; one = one->ifa_next) {
        // An entry may have no address at all, and an AF_PACKET one holds only that of the
        // hardware, which is there without any network too.
        bool hasAddress = one->ifa_addr && one->ifa_addr->sa_family != AF_PACKET;
        if (hasAddress && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK))
            links.push_back(one->ifa_name);
    }
    freeifaddrs(all);
    return links;
}

bool IsSystemOnline() { return !LinksOfSystem().empty(); }

bool IsSystemCellular() {
    // Without any link this is true, so Connection asks IsOnline first. wwan0 alone counts as
    // cellular; wwan0 beside wlan0 doesn't.
    return std::ranges::all_of(LinksOfSystem(),
                               [](const std::string& link) { return link.starts_with("ww"); });
}

utsname KernelOfSystem() {
    utsname kernel{};
    uname(&kernel);
    return kernel;
}

std::string ModelOfSystem() {
    std::string model(Trim(Files::Read("/sys/class/dmi/id/product_name").value_or("")));
    return model.empty() ? "PC" : model;
}

std::string ProcessorOfSystem() {
    // Takes the first processor's name from behind the colon. Where no line begins like this, the
    // machine type, such as aarch64, is given instead.
    for (const std::string& line : Split(Files::Read("/proc/cpuinfo").value_or(""), '\n'))
        if (line.starts_with("model name")) return std::string(Trim(line.substr(line.find(':') + 1)));
    return KernelOfSystem().machine;
}

} // namespace

DeviceInfo& DeviceInfo::Current() {
    // The braces run once, at the first call; later calls return the same record with whatever was
    // changed in it.
    static DeviceInfo info{.Language = LanguageOfSystem(),
                           .Name = NameOfSystem(),
                           .Dpi = DpiOfSystem(),
                           .IsOnline = IsSystemOnline,
                           .IsCellular = IsSystemCellular,
                           .Model = ModelOfSystem(),
                           .OperatingSystem =
                               Format("{0} {1}", KernelOfSystem().sysname, KernelOfSystem().release),
                           .ProcessorType = ProcessorOfSystem(),
                           .ProcessorCount = SDL_GetCPUCount(),
                           .MemorySize = SDL_GetSystemRAM()};
    return info;
}

NetworkReachability DeviceInfo::Connection() const {
    if (!IsOnline()) return NetworkReachability::NotReachable;
    return IsCellular() ? NetworkReachability::Cellular : NetworkReachability::LocalNetwork;
}

GraphicsInfo DeviceInfo::Graphics() {
    constexpr GLenum DedicatedKilobytes = 0x9047;
    // GL can be asked only with a context that is current on the calling thread; otherwise the
    // result keeps its empty defaults.
    if (!SDL_WasInit(SDL_INIT_VIDEO) || !SDL_GL_GetCurrentContext()) return {};
    GraphicsInfo graphics;
    if (const GLubyte* name = glGetString(GL_RENDERER)) graphics.Name = reinterpret_cast<const char*>(name);
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &graphics.MaxTextureSize);
    // Without the extension this query would be a GL error, so the size stays 0. The answer is in
    // kilobytes: 8388608 become 8192 megabytes below.
    if (SDL_GL_ExtensionSupported("GL_NVX_gpu_memory_info"))
        glGetIntegerv(DedicatedKilobytes, &graphics.MemorySize);
    graphics.MemorySize /= 1024;
    return graphics;
}

} // namespace Tallow

#include "platform/system/Browser.h"

#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/Window.h"

#include <SDL_error.h>
#include <SDL_misc.h>
#include <sys/stat.h>

namespace Tallow::Browser {
namespace {

std::string AddressOf(const std::filesystem::path& file) {
    constexpr std::string_view Plain = "/-._~", Digits = "0123456789ABCDEF";
    std::string address = "file://";
    for (unsigned char byte : std::filesystem::absolute(file).string())
        if (std::isalnum(byte) || Plain.find(char(byte)) != Plain.npos)
            address += char(byte);
        else
            address += {'%', Digits[byte / 16], Digits[byte % 16]};
    return address;
}

/// The mask that the game was started with. Its own hides new files from all others, and a browser would keep
/// that for the player's downloads.
const mode_t UsualMask = [] {
    const mode_t mask = umask(0);
    umask(mask);
    return mask;
}();

void Show(const std::string& address) {
    Log().Info("Opening " + address);
    const mode_t own = umask(UsualMask);
    // The address is one argument of the system's opener: no shell reads it.
    const bool isOpen = !Window::HasDisplay() || SDL_OpenURL(address.c_str()) == 0;
    umask(own);
    if (!isOpen) Log().Warn("Can't open " + address + ": " + SDL_GetError());
    Opened().Raise(address);
}

} // namespace

void Open(const std::string& address) {
    if (address.starts_with("http://") || address.starts_with("https://"))
        Show(address);
    else
        Log().Error("Not an address of the web: " + address);
}

void OpenPage(const std::string& asset) { Show(AddressOf(Files::Asset(asset))); }

Event<const std::string&>& Opened() {
    static Event<const std::string&> opened;
    return opened;
}

} // namespace Tallow::Browser

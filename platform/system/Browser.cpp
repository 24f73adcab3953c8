#include "platform/system/Browser.h"

#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/Window.h"

#include <SDL_error.h>
#include <SDL_misc.h>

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

void Show(const std::string& address) {
    Log().Info("Opening " + address);
    // The address is one argument of the system's opener: no shell reads it.
    if (Window::HasDisplay() && SDL_OpenURL(address.c_str()) != 0)
        Log().Warn("Can't open " + address + ": " + SDL_GetError());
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

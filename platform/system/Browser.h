#pragma once
#include "platform/core/Delegate.h"

#include <string>

/// The system's browser. Without a display nothing opens: the address is only logged and told.
namespace Tallow::Browser {

/// Opens an address that begins with "http://" or "https://". Any other is logged and refused.
void Open(const std::string& address);
/// Opens a page that ships with the game, by its name among the assets.
void OpenPage(const std::string& asset);

/// Raised with each address that is opened; that of a page begins with "file://".
Event<const std::string&>& Opened();

} // namespace Tallow::Browser

#pragma once
#include "framework/localization/SystemLanguage.h"
#include <functional>
#include <string>

namespace Tallow {

/// What the system tells of the device the game runs on. A test may set it.
struct DeviceInfo {
    SystemLanguage Language;
    std::string Name;
    float Dpi;
    /// Whether it is connected to a network right now.
    std::function<bool()> IsOnline;

    static DeviceInfo& Current();
};

} // namespace Tallow

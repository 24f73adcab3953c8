#pragma once
#include "framework/localization/SystemLanguage.h"
#include <functional>
#include <string>

namespace Tallow {

enum class NetworkReachability { NotReachable, Cellular, LocalNetwork };

/// What draws the game. What it doesn't tell is empty or 0.
struct GraphicsInfo {
    std::string Name;
    int MemorySize = 0; // megabytes
    int MaxTextureSize = 0;
};

/// What the system tells of the device the game runs on. A test may set it.
struct DeviceInfo {
    SystemLanguage Language;
    std::string Name;
    float Dpi;
    /// Whether it is connected to a network right now.
    std::function<bool()> IsOnline;
    /// Whether that is a mobile network, and no other.
    std::function<bool()> IsCellular;
    std::string Model, OperatingSystem, ProcessorType;
    int ProcessorCount;
    int MemorySize; // megabytes

    NetworkReachability Connection() const;
    /// Nothing without a window, and off its thread.
    static GraphicsInfo Graphics();

    static DeviceInfo& Current();
};

} // namespace Tallow

/*
 * Keeps one process-wide switch, which the environment sets at first use and Set can change later.
 */
#include "framework/core/DebugBuild.h"
#include <atomic>
#include <cstdlib>
#include <string_view>

namespace Tallow::DebugBuild {
namespace {

std::atomic<bool>& Switch() {
    static std::atomic<bool> isOn = [] {
        const char* wish = std::getenv("TALLOWMERE_DEBUG");
        // Only the exact text "1" counts; an unset variable gives false.
        return wish && std::string_view(wish) == "1";
    }();
    return isOn;
}

} // namespace

bool IsOn() { return Switch() || Cheats::IsCheatsForceOn; }
void Set(bool isOn) { Switch() = isOn; }

} // namespace Tallow::DebugBuild

/*
 * Keeps two switches as the numbers 1 and 0 in the preferences. One that was never stored counts
 * as on, and each change is saved at once.
 */
#include "toolkit/GameplaySettings.h"

#include "platform/core/Preferences.h"

namespace Tallow::GameplaySettings {

static void Store(const char* key, bool isOn) {
    Preferences::SetInt(key, isOn);
    Preferences::Save();
}

bool IsSoundOn() { return Preferences::GetInt("IsSoundOn", 1) == 1; }
void SetIsSoundOn(bool isOn) { Store("IsSoundOn", isOn); }
bool IsMusicOn() { return Preferences::GetInt("IsMusicOn", 1) == 1; }
void SetIsMusicOn(bool isOn) { Store("IsMusicOn", isOn); }

} // namespace Tallow::GameplaySettings

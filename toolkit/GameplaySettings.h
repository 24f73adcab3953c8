#pragma once

/// The player's switches for sound and music, kept on this device.
namespace Tallow::GameplaySettings {

inline constexpr const char* ConfirmRemoveProfileWord = "CONFIRM";

bool IsSoundOn();
void SetIsSoundOn(bool isOn);
bool IsMusicOn();
void SetIsMusicOn(bool isOn);

} // namespace Tallow::GameplaySettings

/*
 * Keeps a debug hook's switch in memory and in the preferences together, and logs what the sound
 * hook is fed.
 */
#include "framework/logging/DebugActions.h"

#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

// Only a stored 1 means on; SetIsEnabled writes true as 1 and false as 0.
BaseDebugAction::BaseDebugAction(const char* key) : _key(key), _isEnabled(Preferences::GetInt(key) == 1) {}

void BaseDebugAction::SetIsEnabled(bool isEnabled) {
    _isEnabled = isEnabled;
    Preferences::SetInt(_key, isEnabled);
}

void SoundDebugAction::Debug(const std::string& soundName) const {
    QLog::LoggerOf<"SoundDebugAction">().Info("Play sound: " + soundName);
}

void DebugActionsManager::Flip(BaseDebugAction& action, const std::string& name) {
    action.SetIsEnabled(!action.IsEnabled());
    Log().Info(Format("{0} is enabled = {1}", name, action.IsEnabled()));
}

} // namespace Tallow

#pragma once
#include "framework/core/DebugBuild.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// The base of the hooks that game code feeds for testers. Its switch is stored, and off at first.
class BaseDebugAction {
public:
    explicit BaseDebugAction(const char* key);

    bool IsEnabled() const { return _isEnabled; }
    void SetIsEnabled(bool isEnabled);

private:
    const char* _key;
    bool _isEnabled;
};

/// Logs each sound that is played.
class SoundDebugAction : public BaseDebugAction {
public:
    SoundDebugAction() : BaseDebugAction("SoundDebugAction") {}
    void Debug(const std::string& soundName) const;
};

/// Holds the hooks, each by its class.
class DebugActionsManager : public NSSingleton<DebugActionsManager> {
public:
    /// Does nothing for players, nor while the hook is switched off.
    template <class TDebugAction, class TData>
    static void Debug(const TData& data) {
        if (!DebugBuild::IsOn()) return;
        auto& action = std::get<TDebugAction>(Instance()->_debugActions);
        if (action.IsEnabled()) action.Debug(data);
    }
    /// Turns its switch over.
    template <class TDebugAction>
    void EnableDebug() {
        Flip(std::get<TDebugAction>(_debugActions), TypeName<TDebugAction>());
    }

private:
    static void Flip(BaseDebugAction& action, const std::string& name);

    std::tuple<SoundDebugAction> _debugActions;
};

} // namespace Tallow

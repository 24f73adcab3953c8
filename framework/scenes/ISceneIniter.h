#pragma once

namespace Tallow {

class BaseController;

/// The logic of one scene. Whoever starts a load makes it; its host in the new scene calls it.
class ISceneIniter {
public:
    virtual ~ISceneIniter() = default;

    /// The scene's objects are there, behind the loading screen.
    virtual void OnAwake() = 0;
    /// The loading screen has gone. Once.
    virtual void OnStart() = 0;
    virtual void OnUpdate() = 0;
    /// The scene is being unloaded.
    virtual void OnDestroy() = 0;
    virtual void OnApplicationFocus(bool focus) = 0;
    /// The root of the scene's controllers, or none.
    virtual BaseController* Controller() = 0;
};

} // namespace Tallow

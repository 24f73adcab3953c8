#pragma once
#include "framework/core/OperationResult.h"
#include "framework/scenes/SceneLoader.h"

namespace Tallow {

/// Runs routines and deferred actions for services that have no scene object of their own. It lives as long
/// as the game, but all that runs on it is stopped the moment the load of a scene starts. All times are game
/// time.
class CoroutineRunner : public Component {
public:
    Routine Run(Task<> routine) { return StartRoutine(std::move(routine)); }
    /// Ends with the routine: true when that reached its end, false when it was stopped or failed.
    Task<OperationResult<bool>> RunTask(Task<> routine);
    /// Ends after the time, or when a scene load stops the wait.
    Task<> RunTaskDelay(float time);

    Routine DeferredRun(float delay, std::function<void()> action);
    /// Runs the action now and then once a frame until the time is over.
    Routine DoFor(std::function<void()> action, float time);
    /// At the end of this frame, after the drawing.
    Routine RunNextFrame(std::function<void()> action);
    /// Once, when the condition first holds; it is asked now and then once a frame.
    Routine WaitAndRun(std::function<bool()> conditions, std::function<void()> action);
    void Stop(Routine routine) { routine.Stop(); }
    void DestroyImmediate() { Object().DestroyNow(); }

    void OnCreated() override;

private:
    void OnSceneLoading(const LoadSceneEvent& load);

    bool closeAllCoroutines = false; // while a scene is being loaded
};

} // namespace Tallow

#pragma once
#include "framework/container/Dependency.h"
#include "framework/helpers/CoroutineRunner.h"

namespace Tallow {

/// What a repeater does again and again.
class IRepeatingAction {
public:
    virtual ~IRepeatingAction() = default;
    virtual void Start() = 0;
    /// The repetition is over.
    virtual void Stop() {}
};

/// Repeats an action with a period in seconds of game time, for the first time after one period. The load of
/// a scene ends the repetition silently.
class CoroutineRepeater : public IDependent {
public:
    CoroutineRepeater();

    void Init(std::unique_ptr<IRepeatingAction> action, float period);
    void Start();
    void Stop();

private:
    Dependency<CoroutineRunner> Runner{this};
    std::shared_ptr<IRepeatingAction> repeatingAction;
    float time = 0;
    Routine coroutine;
};

/// Makes a repeater with its action; it waits for `Start`.
class RepeaterFactory {
public:
    template <class Action>
    std::unique_ptr<CoroutineRepeater> Build(float period) const {
        return Build(std::make_unique<Action>(), period);
    }
    template <class Action, class Data>
    std::unique_ptr<CoroutineRepeater> Build(Data data, float period) const {
        auto action = std::make_unique<Action>();
        action->SetData(std::move(data));
        return Build(std::move(action), period);
    }

private:
    static std::unique_ptr<CoroutineRepeater> Build(std::unique_ptr<IRepeatingAction> action, float period) {
        auto repeater = std::make_unique<CoroutineRepeater>();
        repeater->Init(std::move(action), period);
        return repeater;
    }
};

} // namespace Tallow

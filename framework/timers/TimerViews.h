#pragma once
#include "platform/scene/Template.h"

namespace Tallow {

/// Something in the scene that shows a countdown, whose time left comes as a T.
template <class T>
class ITimerView {
public:
    virtual ~ITimerView() = default;
    virtual bool IsTimerStarted() const = 0;
    virtual void Hide() = 0;
    virtual void StartTimer(T timeLeft) = 0;
    virtual void UpdateTimer(T timeLeft) = 0;
    virtual void StopTimer() = 0;
};

/// Makes timer views from the templates named after them.
class TimerViewFactory {
public:
    template <class View>
    View& Build(SceneObject& root) const {
        View& view = TemplateOf<View>("Map/UI/WorldUI/Timers/" + TypeName<View>()).Instantiate(&root);
        view.Object().PutIntoRootAndReset(&root);
        return view;
    }
};

} // namespace Tallow

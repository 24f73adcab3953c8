/*
 * Counts frames and their unscaled time, and sets the text when the rate changes.
 */
#include "framework/logging/FpsView.h"

#include "framework/core/DebugBuild.h"
#include "platform/core/Clock.h"

namespace Tallow {

REGISTER_COMPONENT(FpsView);

void FpsProvider::Refresh(float interval) {
    const float duration = Clock::UnscaledDeltaTime();
    // A long frame gives its own rate, 2 seconds make 0.5, and leaves the count under way
    // untouched.
    if (duration > interval) {
        _fps = 1 / duration;
        return;
    }
    ++_frameCount;
    _dt += duration;
    if (_dt < interval) return;
    _fps = float(_frameCount) / _dt;
    _frameCount = 0;
    _dt -= interval;
}

void FpsView::OnCreated() {
    if (!DebugBuild::IsOn()) Object().Destroy();
}

void FpsView::OnUpdate() {
    _provider.Refresh(UpdateRate);
    if (std::exchange(_fps, _provider.Fps()) != _provider.Fps())
        _fpsText->SetValue(Format("{0:###.00}", _fps));
}

} // namespace Tallow

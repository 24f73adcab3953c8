#pragma once
#include "platform/interface/Text.h"

namespace Tallow {

/// Frames a second, measured anew after each interval; one that is longer than the interval counts alone.
class FpsProvider {
public:
    /// Takes the last frame into account. The interval is in seconds.
    void Refresh(float interval);
    float Fps() const { return _fps; }

private:
    int _frameCount = 0;
    float _dt = 0, _fps = 0;
};

/// Shows developers the frame rate. In a player's game its object removes itself.
class FpsView : public Component {
public:
    void OnCreated() override;
    void OnUpdate() override;

private:
    static constexpr float UpdateRate = 0.5f; // seconds

    Field<Handle<Text>> _fpsText{this, "Text"};
    FpsProvider _provider;
    float _fps = 0; // as it is shown
};

} // namespace Tallow

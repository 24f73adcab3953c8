#pragma once
#include "framework/commands/Commands.h"
#include "framework/controllers/BaseController.h"
#include "toolkit/fx/FXBuffer.h"
#include "toolkit/fx/NightRenderer.h"
#include "town/map/environment/DayNight.h"

namespace Tallow {

/// Lets night fall: a still picture of the town without its people, lit by its lights, while the camera
/// rests.
class RenderNightCommand : public IAwaitableCommand, public IDependent {
public:
    Task<> ExecuteAwaitable(std::stop_token) override;

private:
    Dependency<Tallow::FXBuffer> FXBuffer{this};
    Dependency<Tallow::NightRenderer> NightRenderer{this};
    Dependency<LightRaysEffectController> LightRays{this};
    Dependency<ICamerasContainer> CamerasContainer{this};
};

/// Brings the living town back.
class RenderDayCommand : public IAwaitableCommand, public IDependent {
public:
    Task<> ExecuteAwaitable(std::stop_token) override;

private:
    Dependency<Tallow::NightRenderer> NightRenderer{this};
    Dependency<LightRaysEffectController> LightRays{this};
    Dependency<ICamerasContainer> CamerasContainer{this};
};

/// Answers `SetNightEvent`. A new command ends the one that runs.
class NightController : public BaseController {
    void OnInitialize() override {}
    void OnStart() override;
    void OnStop() override { _listening.End(); }
    void OnDispose() override { _listening.End(); }
    void OnSetNight(const SetNightEvent& event);

    Subscription _listening;
};

} // namespace Tallow

#pragma once
#include "framework/commands/Commands.h"
#include "platform/interface/Image.h"
#include "toolkit/RenderTexturesContainer.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// Puts a still picture in the place of the world, so that an open window costs almost no drawing.
class WorldRenderSwitcher : public Component, public IDependent {
public:
    /// From the next frame on, unless it is started again before. If it rests already, the picture is taken
    /// anew.
    void StopRenderingAsync() {
        Tasks().Clear(); // one picture does for several windows that come and go in a frame
        Tasks().Run(StopRendering());
    }
    void StartRendering();

    void OnCreated() override;

private:
    Task<> StopRendering();

    Field<Handle<Image>> _image{this, "Image"};
    Dependency<Tallow::RenderTexturesContainer> RenderTexturesContainer{this};
    Dependency<ICamerasContainer> CamerasContainer{this};
};

/// True draws the world again, false lets it rest.
class WorldRenderingCommand : public BaseCommandWithData<bool>, public IDependent {
public:
    void Execute() override;

private:
    Dependency<Tallow::WorldRenderSwitcher> WorldRenderSwitcher{this};
};

} // namespace Tallow

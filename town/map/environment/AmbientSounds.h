#pragma once
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// A box around its place; while that is in view, its water is heard.
class WaterSoundObject : public Component {
public:
    Rect Bounds() const;
    Field<float> Volume{this, "Volume", 1};

private:
    Field<glm::vec2> _size{this, "Size"};
};
class RiverObject : public WaterSoundObject {};
class WaterfallObject : public WaterSoundObject {};

/// From `Init` on, sets a group of the mixer by what the camera sees, whenever that changes.
class AmbientSoundController : public Component, public IDependent {
public:
    virtual void Init();
    void OnUpdate() override;

protected:
    virtual void OnViewChanged(const Camera& camera, bool hasZoomed) = 0;

    Dependency<IAudioCommandsExecuter> Audio{this};

private:
    glm::vec3 PlaceAndSize() const;

    Dependency<ICamerasContainer> Cameras{this};
    Handle<Camera> _worldCamera;
    glm::vec3 _previous{};
};

/// The town is loud close up, and half as loud from afar.
class CameraDistanceSoundController : public AmbientSoundController {
    void OnViewChanged(const Camera& camera, bool hasZoomed) override;
};

/// Fades a group in when one of the sources below it comes into view, and out when the last one has left.
template <class Source, class SetAtOnce, class SetSmoothly>
class WaterSoundController : public AmbientSoundController {
public:
    void Init() override {
        AmbientSoundController::Init();
        for (Source* source : Object().template GetAllInChildren<Source>()) _sources.push_back(source);
        Audio->template Execute<SetAtOnce>(0.f);
    }

private:
    void OnViewChanged(const Camera& camera, bool) override {
        const Rect view = camera.View();
        float loudest = 0;
        for (const Handle<Source>& source : _sources)
            if (source->Bounds().Overlaps(view)) loudest = std::max(loudest, *source->Volume);
        if (std::exchange(_isPlaying, loudest > 0) != (loudest > 0))
            Audio->template Execute<SetSmoothly>(loudest);
    }

    std::vector<Handle<Source>> _sources;
    bool _isPlaying = false;
};
using RiverSoundController =
    WaterSoundController<RiverObject, SetRiverVolumeCommand, SetRiverVolumeSmoothlyCommand>;
using WaterfallsSoundController =
    WaterSoundController<WaterfallObject, SetWaterfallVolumeCommand, SetWaterfallVolumeSmoothlyCommand>;

} // namespace Tallow

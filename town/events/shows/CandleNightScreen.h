#pragma once
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/interface/Image.h"
#include "platform/motion/ClipPlayer.h"
#include "platform/motion/Tween.h"
#include "toolkit/audio/music/TrackPlayer.h"
#include "toolkit/controls/CustomButton.h"
#include "town/map/camera/CameraMovementController.h"
#include "town/map/controllers/AutoShowingObjectsController.h"
#include "town/map/environment/DayNight.h"

namespace Tallow {

/// The last evening of the story. While its clip leads the camera through the valley, night falls over the
/// living town, each light comes on as the camera comes near, and there are fireworks. The town is as it was
/// once the screen is gone.
class CandleNightScreen : public Component, public IDependent {
public:
    static constexpr const char* TemplatePath = "Map/UI/Screens/CandleNightScreen";

    /// Until the clip is over, or a tap has cut to its end. The night stays.
    Task<> WatchAwaitable();
    /// Its clip calls this. Each firework has its own place in the sky of the present view.
    void LaunchFirework();

    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDestroyed() override;

private:
    void Begin();
    Task<> CutToTheEnd();
    Tween DrawCurtain(float alpha);
    void LightUpAround(glm::vec2 place, float reach);
    void LightAll();
    void ShowCharacters(bool areShown);

    // What the clip moves
    Field<glm::vec2> _eye{this, "Eye"};
    Field<float> _zoom{this, "Zoom", 450};
    Field<float> _daylight{this, "Daylight", 1};
    Field<float> _reach{this, "Reach"}; // how near the camera comes to what it lights

    Field<Handle<ClipPlayer>> _show{this, "Show"};
    Field<Handle<CustomButton>> _skip{this, "Skip"};
    Field<Handle<Image>> _curtain{this, "Curtain"};
    Field<std::string> _tune{this, "Tune"};
    Field<TemplateOf<SceneObject>> _friends{this, "Friends"}; // they stand in for all who are in the town

    Dependency<CameraMovementController> TownCamera{this};
    Dependency<AutoShowingObjectsContainer> Workers{this};
    TrackPlayer _music;
    Handle<DayNightFinalRenderer> _night;
    Handle<SceneObject> _cast;
    std::vector<Handle<SpriteRenderer>> _lights, _dark;
    std::vector<Color> _colours; // of the fireworks, in pairs
    int _fireworks = 0;
    bool _isSkipped = false;
};

} // namespace Tallow

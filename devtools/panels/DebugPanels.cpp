#include "framework/container/DIContainerShell.h"
#include "framework/core/DebugBuild.h"
#include "platform/interface/PointerEvents.h"
#include "platform/interface/Text.h"
#include "platform/interface/Touch.h"
#include "town/map/camera/CameraMovementController.h"

namespace Tallow {

/// Its object is there only for developers. What a large tool consists of stands in a template of its own,
/// which nobody else loads.
class DebugBuildOnly : public Component {
public:
    void OnCreated() override {
        if (!DebugBuild::IsOn()) return Object().Destroy();
        if (*_content) _content->Instantiate(&Object());
    }

private:
    Field<TemplateOf<>> _content{this, "Content", Optional};
};

/// Tells where the first finger is, and how many are down.
class DebugUI : public Component {
public:
    void OnUpdate() override {
        const auto fingers = Touch::Fingers();
        if (fingers.empty()) return;
        _positionText->SetValue(Format("({0:0.0}, {1:0.0})", fingers[0].Position.x, fingers[0].Position.y));
        _touchCountText->SetValue(Format("{0}", fingers.size()));
    }

private:
    Field<Handle<Text>> _positionText{this, "PositionText"}, _touchCountText{this, "TouchCountText"};
};

/// The knob of the zoom's slider.
class ZoomCaret : public Component, public IDragHandler {
public:
    /// Told the finger's x in the world.
    Event<float> Dragged;

    void SetData(const glm::vec3& localPosition, std::string text) {
        Object().SetLocalPosition(localPosition);
        _zoomText->SetValue(std::move(text));
    }
    void OnDrag(const PointerEvent& event) override { Dragged.Raise(event.WorldPosition().x); }

private:
    Field<Handle<Text>> _zoomText{this, "ZoomText"};
};

/// A slider that shows and sets the zoom of the town's camera.
class ZoomDebugPanel : public Component, public IDependent {
public:
    void OnStarted() override {
        DIContainerShell::BuildUp(*this);
        _fromText->SetValue(Format("{0:0}", Nearest));
        _toText->SetValue(Format("{0:0}", Farthest));
        _caret->Dragged += Bind(this, &ZoomDebugPanel::ZoomTo);
    }
    void OnUpdate() override {
        const float zoom = TownCamera->Zoom();
        _caret->SetData(
            glm::mix(_from->LocalPosition(), _to->LocalPosition(), (zoom - Nearest) / (Farthest - Nearest)),
            Format("{0:N0}", zoom));
    }

private:
    static constexpr float Nearest = CameraMovementController::MinCameraSize;
    static constexpr float Farthest = CameraMovementController::MaxCameraSize;

    void ZoomTo(float x) {
        const float left = _from->Position().x, right = _to->Position().x;
        TownCamera->SetZoom(glm::mix(Nearest, Farthest, std::clamp((x - left) / (right - left), 0.f, 1.f)));
    }

    Field<Handle<SceneObject>> _from{this, "From"}, _to{this, "To"};
    Field<Handle<Text>> _fromText{this, "FromText"}, _toText{this, "ToText"};
    Field<Handle<ZoomCaret>> _caret{this, "Caret"};
    Dependency<CameraMovementController> TownCamera{this};
};

REGISTER_COMPONENT(DebugBuildOnly);
REGISTER_COMPONENT(DebugUI);
REGISTER_COMPONENT(ZoomCaret);
REGISTER_COMPONENT(ZoomDebugPanel);

} // namespace Tallow

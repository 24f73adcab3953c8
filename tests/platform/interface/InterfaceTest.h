#pragma once
#include "platform/graphics/Window.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/EventSystem.h"
#include "platform/interface/Image.h"
#include "platform/interface/Raycaster.h"
#include "platform/interface/Touch.h"
#include "tests/platform/scene/SceneTest.h"

namespace Tallow {

/// A screen of the design's size without drawing, with an overlay canvas and an event system.
class InterfaceTest : public SceneTest {
protected:
    InterfaceTest() {
        Files::SetAssetFolders(_folders); // the game's own
        Window::Open({.isDrawing = false});
        Touch::Reset();
        Events = &SceneObject::Create("EventSystem").Add<EventSystem>();
        Screen = &AddCanvas("Screen");
    }

    static Canvas& AddCanvas(std::string name, SceneObject* parent = nullptr) {
        SceneObject& object = SceneObject::Create(std::move(name), parent);
        object.Add<GraphicRaycaster>();
        return object.Add<Canvas>();
    }
    /// A plain area whose centre lies so far from that of its parent.
    static Image& AddArea(std::string name, SceneObject& parent, glm::vec2 position, glm::vec2 size) {
        SceneObject& object = SceneObject::Create(std::move(name), &parent);
        auto& rectangle = object.Add<RectTransform>();
        rectangle.SetPosition(position);
        rectangle.SetSize(size);
        return object.Add<Image>();
    }
    static RectTransform& RectangleOf(const Component& component) {
        return RectTransform::Of(component.Object());
    }

    /// Sets fields as a template does, by their names.
    static void Read(Component& component, std::string_view fields) {
        StrictJson strict;
        const JsonValue values = ParseJson(fields);
        for (const auto& [name, value] : values.as_object()) component.FindField(name)->Read(value);
        component.OnFieldsSet();
    }

    /// A place on the screen, seen from its middle.
    static glm::vec2 At(float x, float y) { return {960 + x, 540 + y}; }
    static void Click(glm::vec2 position) {
        Touch::Press(position);
        Step();
        Touch::Release();
        Step();
    }
    static std::vector<std::string> NamesAt(glm::vec2 position) {
        std::vector<std::string> names;
        for (const PointerHit& hit : EventSystem::Raycast(position)) names.push_back(hit.Object->Name());
        return names;
    }

    EventSystem* Events;
    Canvas* Screen;
};

} // namespace Tallow

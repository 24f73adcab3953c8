#pragma once
#include "analytics/events/AllAnalytics.h"
#include "platform/scene/Template.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/input/InputSystem.h"
#include "ui/tutorial/TutorialObjects.h"

namespace Tallow {

class BaseDecorationView;
class OpenM3Button;
class TutorialView;

/// Hazel's lessons in the town itself, one at a time. It is active only while one runs.
class MapTutorial : public Component, public IDependent {
public:
    MapTutorial();

    /// Only the play button answers, before a still picture of the town.
    void ShowStartLevelTutorial();
    /// The town can't be dragged until the player opens the bubbles, the skins or any window.
    void ShowChooseDecorTutorial(BaseDecorationView& decoration, Delegate<void()> onDone);
    /// Lights up the worker's button until a window has closed.
    void ShowWorkerTutorial();

    void OnCreated() override;
    void OnLateUpdate() override;

private:
    void Focus(TutorialObjectType target);
    Task<> FocusOnceTheHudRests(TutorialObjectType target, std::stop_token token);
    void Say(glm::vec2 position, const char* key);
    void End();

    Field<TemplateOf<TutorialView>> _tutorialViewTemplate{this, "TutorialViewTemplate"};
    Field<TemplateOf<>> _tutorialArrowTemplate{this, "TutorialArrowTemplate"};
    Dependency<OpenM3Button> PlayButton;
    Dependency<AllAnalytics> Analytics{this};
    Dependency<ICamerasContainer> Cameras{this};
    Dependency<InputSystem> Input{this};

    Handle<TutorialView> _tutorialView;
    Handle<SceneObject> _tutorialArrow, _arrowTarget;
    std::stop_source _focusSource;
    TaskScope _focus;
    std::vector<Subscription> _endings;
};

/// Shades all but the target, in the town's order, until the token is cancelled.
Task<> FocusInTown(TutorialObjectType target, std::stop_token token);
/// A new overlay below that object, in which Hazel says the text.
TutorialView& ShowTutorialView(const TemplateOf<TutorialView>& view, SceneObject& parent, glm::vec2 position,
                               const std::string& text);

} // namespace Tallow

#pragma once
#include "data/state/UserDataContainer.h"
#include "platform/scene/Template.h"

namespace Tallow {

class ChooseDecorPanel;
class OpenM3Button;
class TutorialView;

/// The first time a decoration is dressed: arrows at the skins, then one at the button that accepts.
class ChooseDecorPanelTutorial : public Component, public IDependent {
public:
    ChooseDecorPanelTutorial();
    void TryShowTutorial(ChooseDecorPanel& panel);

private:
    Task<> ShowFirstStep();
    Task<> ShowSecondStep();
    void FinishTutorial();

    Field<TemplateOf<TutorialView>> _tutorialViewTemplate{this, "TutorialViewTemplate"};
    Field<Handle<SceneObject>> _itemArrowsBlock{this, "ItemArrowsBlock"},
        _acceptButtonArrow{this, "AcceptButtonArrow"};
    Dependency<OpenM3Button> PlayButton;
    Dependency<UserDataContainer> UserData{this};

    Handle<TutorialView> _tutorialView;
    Subscription _firstPreview, _acceptance, _levelEventsEnd;
    ComponentTasks _step{this};
};

} // namespace Tallow

#pragma once
#include "data/progress/Match3Progression.h"
#include "data/resources/PlayerProfile.h"
#include "match3/session/M3GameDetails.h"
#include "platform/interface/Image.h"
#include "ui/character/CharacterController.h"

namespace Tallow {

/// Hazel of a level, dressed for how hard it is, or for the kitchen.
class Match3CharacterController : public CharacterController {
    void OnInitialize() override;

    Dependency<Tallow::M3GameDetails> M3GameDetails{this};
    Dependency<Match3ProgressionWrapper> Match3Progression{this};
};

/// The bubble above her, with the life that is lost and those that are left.
class CharacterBubble : public Component {
public:
    void UpdatePosition(const glm::vec3& character) { Object().SetPosition({character.x + 216, 250, 0}); }
    void Show(int lives);
    void Hide();

private:
    Task<> SwitchOff();

    Field<Handle<Animator>> bubbleAnimator{this, "BubbleAnimator"};
    Field<std::vector<Handle<Image>>> _lives{this, "Lives"};
    ComponentTasks _hiding{this};
};

/// Shows and hides the bubble as the bus asks, unless lives are endless.
class CharacterBubbleController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _requests.End(); }
    void OnDispose() override {}
    void OnShow(const ShowCharacterBubbleEvent& e);

    Dependency<CharacterBubble> Bubble{this};
    Dependency<Match3Character> Character{this};
    Dependency<InfinityLivesHolder> InfinityLives{this};
    Dependency<PlayerProfile> Profile{this};
    bool _show = false;
    Subscription _requests;
};

} // namespace Tallow

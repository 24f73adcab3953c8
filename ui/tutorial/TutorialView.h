#pragma once
#include "data/economy/AdditionalContentProvider.h"
#include "engine/model/Enumerations.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "platform/scene/Template.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"

namespace Tallow {

/// The things of the kitchen's boards that a bubble can picture: its children, by their names.
class TutorialCellElementsContainer : public Component {
public:
    /// An unknown name shows nothing.
    void Show(const std::string& name);
    void Hide();
};

/// What the teaching Hazel wears at the building whose level is being played.
class TutorialCharacterSkinsContainer : public IDependent {
public:
    std::string CurrentSkin() const {
        return CurrentBuilding->GetBuildingType() == BuildingType::Kitchen ? "02" : "01";
    }

private:
    Dependency<ICurrentBuilding> CurrentBuilding{this};
};

/// Hazel, who stands at its place, and her bubble, which reaches to the right and is as high as its text
/// needs.
class DialogView : public Component {
public:
    void OnCreated() override;

    void Show();
    /// Ends when they have gone.
    Task<> Hide();
    void SetDialogMessage(std::string text);
    void SetBoostersVisible(bool isVisible) { _boosters->SetActive(isVisible); }
    void SetCellElementVisible(const std::string& name) { elementsContainer->Show(name); }

private:
    Task<> Talk();

    Field<Handle<Text>> _text{this, "Text"};
    Field<Handle<SceneObject>> _boosters{this, "Boosters"};
    Field<Handle<Skeleton>> _character{this, "Character"};
    Field<std::vector<SkeletonAnimationClipData>> idleAnimation{this, "IdleAnimation"},
        talkAnimation{this, "TalkAnimation"};
    Field<Handle<TutorialCellElementsContainer>> elementsContainer{this, "Elements"};
    Field<Handle<Animator>> _animator{this, "Animator"};
    SkeletonAnimationTransition _animationPlayer;
    ComponentTasks _talk{this};
};

/// What is seen of any tutorial but its shade: Hazel with her bubble, a pointing hand, and arrows. It takes
/// no touches. Hand and arrows are placed in the world of the interface's camera.
class TutorialView : public Component {
public:
    /// Also in the middle of hiding.
    void Show();
    /// Hand and arrows go at once, Hazel in a moment.
    void Hide();
    void Dispose() { Object().Destroy(); }

    /// From the middle of the screen.
    void SetDialogPosition(glm::vec2 position) { _dialogView->Object().SetLocalPosition({position, 0}); }
    void SetDialogMessage(std::string text) { _dialogView->SetDialogMessage(std::move(text)); }
    void SetBoostersVisible(bool isVisible) { _dialogView->SetBoostersVisible(isVisible); }
    void SetCellElementVisible(const std::string& name) { _dialogView->SetCellElementVisible(name); }
    /// The hand swipes from there, or taps for no direction. A diagonal one leaves its gesture as it is.
    void SetHandDirection(const glm::vec3& position, std::optional<QuillEngine::Direction> direction);
    /// One more arrow, which points that way at the place; none for a diagonal direction.
    void SetArrowDirection(const glm::vec3& position, QuillEngine::Direction direction);

private:
    Task<> HideDialog();

    Field<Handle<DialogView>> _dialogView{this, "Dialog"};
    Field<TemplateOf<Animator>> _handTemplate{this, "Hand"};
    Field<TemplateOf<>> _arrowLeftTemplate{this, "ArrowLeft"}, _arrowRightTemplate{this, "ArrowRight"},
        _arrowTopTemplate{this, "ArrowTop"}, _arrowBottomTemplate{this, "ArrowBottom"};
    Handle<Animator> _hand;
    std::vector<Handle<SceneObject>> _arrows;
    ComponentTasks _hiding{this};
};

} // namespace Tallow

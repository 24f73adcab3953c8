#pragma once

#include "platform/motion/Animator.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/tooltips/TooltipController.h"

namespace Tallow {

/// The slot of a worker or of an amulet.
struct SupportViewData {
    /// It can be bought; it is at work; it hasn't come to the town yet.
    bool Interactable = false, Activated = false, Locked = false;
    bool UnlockedOnThisLevel = false;
    std::string TooltipText, PrefabPath;
    std::shared_ptr<const Sprite> ContentSprite, PrevContentSprite;
    /// The story has moved on to another building: the slot turns from that one's helper to this one's. With
    /// the tutorial it waits to be told.
    bool Switching = false, SwitchingTutorial = false;
    Delegate<void()> ButtonCallback;
};

/// The two faces of a slot that turns over; its animator does the turning.
class AdvantageSwitcher : public Component {
public:
    void Init(std::shared_ptr<const Sprite> from, std::shared_ptr<const Sprite> to);

private:
    Field<Handle<Image>> _from{this, "From"}, _to{this, "To"};
};

/// One slot. A tap opens its helper's window where there is something to buy, and else tells of him.
class StartLevelSupportItemView : public Component, public IDependent {
public:
    void Init(const SupportViewData& data);
    void TutorialAdvantagesSwitchHandler();

    void OnCreated() override;

private:
    const char* FirstState() const;
    void ShowContent(const std::string& path);
    void OnTap();

    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<Handle<SceneObject>> _activateButton{this, "ActivateButton"}, _contentRoot{this, "ContentRoot"};
    Field<Handle<Animator>> _stateAnimator{this, "StateAnimator"};
    Field<Handle<Image>> _image{this, "Image"};
    Field<Handle<AdvantageSwitcher>> _switcher{this, "Switcher"};
    Dependency<TooltipController> Tooltips{this};

    SupportViewData _data;
    Handle<SceneObject> _view;
    std::string _viewPath;
};

/// Both slots of the town's start window.
class StartLevelWindowSupportView : public Component {
public:
    void InitSupport(const SupportViewData& data) { _buildingSupportItemView->Init(data); }
    void InitAdvantage(const SupportViewData& data) { _advantageSupportItemView->Init(data); }
    void TutorialAdvantagesSwitchHandler();

private:
    Field<Handle<StartLevelSupportItemView>> _buildingSupportItemView{this, "BuildingSupportItemView"},
        _advantageSupportItemView{this, "AdvantageSupportItemView"};
};

} // namespace Tallow

#pragma once
#include "data/economy/PaymentService.h"
#include "match3/session/GameController.h"
#include "match3/session/hud/BonusesProvider.h"
#include "platform/interface/Text.h"
#include "platform/motion/ClipPlayer.h"
#include "platform/scene/Template.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// A button beside the board. It shows how many of its bonus the player has, and asks the engine for it; with
/// none left it opens the shop, and under its padlock it only says so.
class BaseBonusControl : public Component, public IBonus, public IDependent {
public:
    glm::vec3 ArrowPosition() const override { return Object().Position(); }
    void SetIsActive(bool isActive) override { activeMark->SetActive(isActive); }
    void SetBonusResult(QuillEngine::BonusResult result) override;
    void ShowCancelAnimation() override;
    void UpdateViewState() override;
    void Lock() override { _btn->SetInteractable(false); }
    void Unlock() override { _btn->SetInteractable(true); }

    void OnCreated() override;

protected:
    /// Whether the player has yet to reach the level that brings this bonus.
    void SetPadlock(bool isLocked);
    /// Puts the picture of its bonus on it, and lets it be seen.
    void Show();
    virtual bool StacksTooltips() const { return true; }

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

private:
    int Count() const { return UserDataContainer->bonusesData.GetBonusCount(BonusType()); }
    void OnClick();
    void OnPadlockClick();
    SceneObject& CreateTooltip(const std::string& key);

    Field<Color> LockedColor{this, "LockedColor", Color{1, 1, 1, 0.5f}};
    Field<Handle<CustomButton>> _btn{this, "Button"};
    Field<Handle<Image>> image{this, "Image"}, backgroundImage{this, "Background"};
    Field<Handle<SceneObject>> countRoot{this, "CountRoot"}, _buyRoot{this, "BuyRoot"},
        locker{this, "Locker"}, activeMark{this, "ActiveMark"}, textRoot{this, "TextRoot"};
    Field<Handle<Text>> countText{this, "CountText"};
    Field<TemplateOf<ClipPlayer>> cancelAnimation{this, "CancelAnimation"};

    Dependency<Tallow::GameController> GameController{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IPaymentService> Payments{this};

    Subscription _purchases;
    Handle<SceneObject> _padlockTooltip;
    bool _isLocked = false; // the padlock
};

/// The button for the bonus of the level's building. It is there once the engine has named that.
class BonusesControl : public BaseBonusControl {
public:
    QuillEngine::BonusType BonusType() const override { return _bonusType; }
    void OnBonusSet(QuillEngine::BonusType type);
    /// Counts only before the bonus is named.
    void SetLocked(bool isLocked);

private:
    bool StacksTooltips() const override { return false; }

    QuillEngine::BonusType _bonusType{};
    bool _isReady = false;
};

/// The button of a hammer, which every level has from the one that teaches it.
class AreaDamageBonusControl : public BaseBonusControl {
public:
    void OnCreated() override;

protected:
    virtual int StarLevel() const = 0;
    static int LevelOfLesson(int tutorialId, const char* tool);
};

class HammerBonusControl : public AreaDamageBonusControl {
public:
    QuillEngine::BonusType BonusType() const override { return QuillEngine::BonusType::Hammer; }

private:
    int StarLevel() const override;
};

class SledgehammerBonusControl : public AreaDamageBonusControl {
public:
    QuillEngine::BonusType BonusType() const override { return QuillEngine::BonusType::Sledgehammer; }

private:
    int StarLevel() const override;
};

} // namespace Tallow

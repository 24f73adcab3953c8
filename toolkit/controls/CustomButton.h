#pragma once
#include "framework/container/Dependency.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "toolkit/audio/AudioCommands.h"

#include <optional>

namespace Tallow {

/// The game's button: it sounds, looks pressed, and takes no second click for a moment. That lock is not
/// seen; only `SetInteractable(false)` turns it grey.
class CustomButton : public Button, public IHoverHandler, public IDependent {
public:
    using Listener = Delegate<void()>;
    /// Seconds of game time for which a click locks it.
    static constexpr float MaxDelay = 0.6f;

    CustomButton();

    void AddListener(Listener listener) { Clicked() += std::move(listener); }
    void RemoverListener(const Listener& listener) { Clicked() -= listener; }
    /// Its own answer to a click stays, and so do the static listeners.
    void ClearListeners();
    void AddStaticListener(Listener listener) { _onStaticClickEvent += std::move(listener); }

    bool HasCustomMaterial() const { return _hasCustomMaterial; }
    bool IsHud() const { return _isHud; }
    /// Whether the last click was so recent that the next would be dropped.
    bool IsLocked() const;

    void OnCreated() override;
    void OnDisabled() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override { SetMaterialClicked(false); }
    void OnPointerClick(const PointerEvent& event) override;

protected:
    virtual void OnClick();
    virtual void SetMaterialClicked(bool isClicked);
    virtual void PlayAudio();
    void PlayEffect(const char* clip);

private:
    Field<bool> _hasCustomMaterial{this, "HasCustomMaterial"};
    Field<bool> _isHud{this, "IsHud"};
    Dependency<IAudioCommandsExecuter> AudioCommandsExecuter{this};

    Event<> _onStaticClickEvent;
    std::optional<double> _clickTime;
};

/// For long lists: its own material is shared, and reads from the red of its vertices that it is pressed.
class CustomButtonWithBatching : public CustomButton {
protected:
    void SetMaterialClicked(bool isClicked) override;
};

/// A button that turns a switch over.
class CustomToggleButton : public CustomButton {
public:
    void Init(bool isActive, Delegate<void(bool)> onToggleClick);
    bool IsActive() const { return _isActive; }

protected:
    void OnClick() override;

private:
    void ShowState() { ToggleImage->SetSprite(_isActive ? *ActiveStateSprite : *InactiveStateSprite); }

    Field<Handle<Image>> ToggleImage{this, "ToggleImage"};
    Field<std::shared_ptr<const Sprite>> ActiveStateSprite{this, "ActiveStateSprite"};
    Field<std::shared_ptr<const Sprite>> InactiveStateSprite{this, "InactiveStateSprite"};
    bool _isActive = false;
    Delegate<void(bool)> _onToggleClick;
};

/// One of the decorations to choose from; it has a sound of its own.
class ChooseDecorItemButton : public CustomButton {
protected:
    void PlayAudio() override;
};

} // namespace Tallow

#pragma once
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"

namespace Tallow {

/// A short text or counter that floats over something. It is hidden until `Show`, and ends by destroying its
/// object: hold it by handle.
class ITooltipView : public Component {
public:
    /// Shown and not yet closed.
    bool Active() const { return !_closed; }
    /// Ends also when the view is destroyed.
    Task<> WaitClosed();
    void Show();
    /// Plays "HideTooltip", once.
    virtual void Hide();

    void OnCreated() override { Object().SetActive(false); }
    void OnDisabled() override { _closed = true; }

protected:
    virtual void OnShow() = 0;
    Task<> PlayAndVanish(std::string state);

    Field<Handle<Text>> _messageText{this, "MessageText"};
    Field<Handle<Animator>> _animator{this, "Animator"};

private:
    bool _closed = true, _alreadyHiding = false;
};

template <class T>
class ITooltipViewWithData : public ITooltipView {
public:
    virtual void SetData(const T& data) = 0;
};

struct TooltipData {
    glm::vec3 Position{};
    std::string Text;
    float Time = 0; // seconds that a timed view stays
};

/// Stays for its time.
class DefaultTooltipView : public ITooltipViewWithData<TooltipData> {
public:
    void SetData(const TooltipData& data) override;

protected:
    void OnShow() override;

private:
    Task<> Closing();
    float _time = 0;
};

/// Lives as long as its clip "ShowTooltip", and can't be hidden before.
class AnimatedTooltipView : public DefaultTooltipView {
public:
    void Hide() override {}

protected:
    void OnShow() override { StartRoutine(PlayAndVanish("ShowTooltip")); }
};

/// Also closes at the next press, wherever.
class StartLevelWindowTooltipView : public DefaultTooltipView {
public:
    void OnStarted() override;
};

struct CashVaultTooltipData {
    Handle<SceneObject> Parent;
    glm::vec3 Position{};
    int StartValue = 0, FinishValue = 0;
    bool WithoutPosition = false, WithoutClose = false, WithoutAppearAnimation = false;
};

/// Counts up, tick by tick, and closes when it has arrived.
class CashVaultTooltipView : public ITooltipViewWithData<CashVaultTooltipData> {
public:
    void SetData(const CashVaultTooltipData& data) override;
    void DisableSound() { _disableSound = true; }

private:
    void OnShow() override;
    Task<> Count();

    CashVaultTooltipData _data;
    bool _disableSound = false;
};

} // namespace Tallow

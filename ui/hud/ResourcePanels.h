#pragma once
#include "data/resources/LivesUpdater.h"
#include "data/resources/PlayerProfile.h"
#include "platform/interface/Raycaster.h"
#include "platform/interface/Text.h"
#include "platform/motion/ClipPlayer.h"
#include "toolkit/controls/CustomButton.h"

namespace Tallow {

/// A counter with its plus button.
class ResourcePanelUI : public Component {
public:
    virtual void Init(Delegate<void()> onPlus);
    virtual void SetValue(int value);
    int GetCurrentValue() const { return _currentValue.value_or(0); }
    /// Its canvases get this order and the following ones.
    void SetCanvasOrder(int order);

protected:
    Field<Handle<Text>> _valueText{this, "ValueText"};

private:
    Field<Handle<CustomButton>> _plusButton{this, "PlusButton", Optional};
    Field<std::vector<Handle<Canvas>>> _canvases{this, "Canvases"};
    Field<Handle<ClipPlayer>> _bump{this, "Bump", Optional}; // plays when the value rises
    std::optional<int> _currentValue;
};

/// The lives, and the time until the next one or until unlimited lives end. In a level it only counts.
class LifesPanelUI : public ResourcePanelUI, public IDependent {
public:
    /// Where flying lives go.
    SceneObject& LifeIcon() const { return **_lifeIcon; }

    void OnStarted() override;
    void OnUpdate() override;

private:
    void ShowRefillTime(const std::string& time);

    Field<Handle<Text>> _timerText{this, "TimerText"};
    Field<Handle<SceneObject>> _lifeIcon{this, "LifeIcon"}, _infinityIcon{this, "InfinityIcon"};
    Dependency<LivesUpdater> Updater{this};
    Dependency<InfinityLivesHolder> InfinityLives{this};
    Dependency<PlayerProfile> Profile{this};
    Subscription _ticks;
};

} // namespace Tallow

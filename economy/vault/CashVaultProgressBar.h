#pragma once
#include "economy/filling/TickingProgressBar.h"
#include "platform/interface/Image.h"

namespace Tallow {

enum class Milestone { Min, Max };

/// The bar of the savings box. Its first half leads to the minimum, its second on to the cap; its values are
/// fractions of the cap.
class CashVaultProgressBar : public TickingProgressBar {
public:
    void SetValues(float maxValue, float minValue) { _minimum = minValue / maxValue; }
    using TickingProgressBar::SetValue;
    void SetValue(float value) override;
    /// Tells of each mark as it is passed.
    void SetAnimateValue(float oldValue, float value, Delegate<void(Milestone)> onMilestone);

private:
    float FillOf(float value) const;

    float _minimum = 0.5f;
};

/// A mark on that bar: a coin and a number, pale until it is reached.
class CoinItem : public Component {
public:
    void Init(int count) { countText->SetValue(std::to_string(count)); }
    void SetActive(bool isReached);
    void AchieveCoin();

private:
    Field<Handle<Animator>> animator{this, "Animator"};
    Field<Handle<Image>> coinImage{this, "Coin"};
    Field<Handle<Text>> countText{this, "CountText"};
    Field<std::shared_ptr<Material>> activeFont{this, "ActiveFont"}, notActiveFont{this, "NotActiveFont"};
};

} // namespace Tallow

#pragma once
#include "platform/interface/Text.h"
#include "platform/motion/ClipPlayer.h"

namespace Tallow {

/// Counts the coins of a won level on the goal panel.
class CoinGoalView : public Component {
public:
    void Increment(int value);

private:
    Field<Handle<Text>> _countText{this, "CountText"};
    Field<Handle<ClipPlayer>> _animation{this, "Animation"}; // of the icon
    int _count = 0;
};

} // namespace Tallow

#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// What a won level has yet to bring the player.
struct WonLevel {
    int Level = 0; // from which he moves on, of the town's line or the kitchen's; 0 for none
    bool IsKitchen = false;
    int Gold = 0, Savings = 0, ExtraCoins = 0;
    int PresentLevel = 0; // the level that the present box is for; 0 for none
};
BOOST_DESCRIBE_STRUCT(WonLevel, (), (Level, IsKitchen, Gold, Savings, ExtraCoins, PresentLevel))

/// The level that was won last, until its show is over.
class WonLevelData : public UserData<WonLevelData> {
public:
    USER_PROPERTY(WonLevel, Unpaid, _unpaid)

private:
    WonLevel _unpaid;
    BOOST_DESCRIBE_CLASS(WonLevelData, (), (), (), (_unpaid))
};

} // namespace Tallow

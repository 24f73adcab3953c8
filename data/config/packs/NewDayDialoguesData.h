#pragma once
#include "data/config/DialogueData.h"

namespace Tallow {

/// What the girl says on a new morning: where she stands, then at home.
struct NewDayDialogues {
    std::vector<DialogueData> DialoguesOnPlace, DialoguesNearHome;
    bool IsCandleNight = false; // that evening ends with a show
};
BOOST_DESCRIBE_STRUCT(NewDayDialogues, (), (DialoguesOnPlace, DialoguesNearHome, IsCandleNight))

/// From the second day on.
struct NewDayDialoguesData {
    std::vector<NewDayDialogues> Datas;
};
BOOST_DESCRIBE_STRUCT(NewDayDialoguesData, (), (Datas))

} // namespace Tallow

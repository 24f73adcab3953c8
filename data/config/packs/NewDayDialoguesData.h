#pragma once
#include "data/config/DialogueData.h"

namespace Tallow {

/// What the girl says on a new morning: where she stands, then at home.
struct NewDayDialogues {
    std::vector<DialogueData> DialoguesOnPlace, DialoguesNearHome;
};
BOOST_DESCRIBE_STRUCT(NewDayDialogues, (), (DialoguesOnPlace, DialoguesNearHome))

/// From the second day on.
struct NewDayDialoguesData {
    std::vector<NewDayDialogues> Datas;
};
BOOST_DESCRIBE_STRUCT(NewDayDialoguesData, (), (Datas))

} // namespace Tallow

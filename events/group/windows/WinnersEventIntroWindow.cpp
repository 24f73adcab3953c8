#include "events/group/windows/WinnersEventIntroWindow.h"

namespace Tallow {

REGISTER_COMPONENT(WinnersEventIntroWindowView);

void WinnersEventIntroWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    viewData.end = Provider->EndTime();
}

} // namespace Tallow

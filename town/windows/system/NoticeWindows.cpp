#include "town/windows/system/NoticeWindows.h"

namespace Tallow {

REGISTER_COMPONENT(SoonWindowView);
REGISTER_COMPONENT(UserBannedWindowView);
REGISTER_COMPONENT(ReinstallAppWindowView);

} // namespace Tallow

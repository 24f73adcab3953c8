/*
 * Registers three notice windows and writes the data folder's path into the one about
 * reinstalling.
 */
#include "town/windows/system/NoticeWindows.h"

#include "platform/core/Files.h"

namespace Tallow {

REGISTER_COMPONENT(SoonWindowView);
REGISTER_COMPONENT(UserBannedWindowView);
REGISTER_COMPONENT(ReinstallAppWindowView);

void ReinstallAppWindowView::OnAwake() { _folder->SetValue(Files::DataFolder().string()); }

} // namespace Tallow

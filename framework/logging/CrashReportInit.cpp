#include "framework/logging/CrashReportInit.h"

namespace Tallow {

REGISTER_COMPONENT(CrashReportInit);

void CrashReportInit::TrackException(std::exception_ptr exception) {}

} // namespace Tallow

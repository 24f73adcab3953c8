/*
 * Reports how long a Measurement lived, through its writer or else the debug log.
 */
#include "framework/core/StopwatchHelper.h"
#include "framework/core/TaskUtils.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::StopwatchHelper {

Measurement::~Measurement() {
    // An error of the writer must not leave a destructor, hence the guard.
    Guarded("A measurement",
            [this] { _writer(Format("{1} took '{0:N0} ms'", _stopWatch.Milliseconds(), _message)); });
}

Measurement Profile(std::string message, Writer writer) {
    if (!writer)
        writer = [](const std::string& text) { Log().Debug(Extensions::EscapeFormattingBraces(text)); };
    return Measurement(std::move(message), std::move(writer));
}

} // namespace Tallow::StopwatchHelper

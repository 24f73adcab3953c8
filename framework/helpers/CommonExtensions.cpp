/*
 * Reads values from text, waits without passing on a cancellation, and turns errors and numbers
 * into text.
 */
#include "framework/helpers/CommonExtensions.h"
#include "framework/core/TaskUtils.h"

namespace Tallow {

bool CommonExtensions::ToBool(std::string_view text) { return ToLower(text) == "true"; }
int CommonExtensions::ToInt(std::string_view text) { return ParseInt(text); }
int CommonExtensions::ToInt(char digit) { return ParseInt(std::string_view(&digit, 1)); }
float CommonExtensions::ToFloat(std::string_view text) { return float(ParseNumber(text)); }

Task<> CommonExtensions::MuteCancelableTask(float timeout, std::stop_token token) {
    co_await Quietly(TaskExtensions::DelayInSec(timeout, std::move(token)));
}

// Calls itself for the cause until there is none: an error A with message x, caused by B with
// message y, gives "!A(x)" and below it "!B(y)".
std::string CommonExtensions::Aggregate(const std::exception_ptr& error) {
    ErrorInfo info(error);
    return "\n!" + info.Type + "(" + info.Message + ")\n " + (info.Inner ? Aggregate(info.Inner) : "");
}

std::string CommonExtensions::AggregateWithStack(const std::exception_ptr& error) {
    ErrorInfo info(error);
    return "\n!" + info.Type + "(" + info.Message + ")\n-->\n" + info.StackTrace + "\n<--\n " +
           (info.Inner ? Aggregate(info.Inner) : "");
}

std::string StringExtensions::InsertFormat(std::string_view format, float number) {
    // The number becomes text without decimals first, so the player's text needs only a plain {0}:
    // 7 in "Level {0}" gives "Level 7".
    return Format(format, Format("{0:0}", number));
}

} // namespace Tallow

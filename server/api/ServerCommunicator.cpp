/*
 * Turns the server's JSON envelope into a uniform response: data on success, a code and a message
 * on a reported error, and an exception when the envelope holds neither.
 */
#include "server/api/ServerCommunicator.h"

#include "server/transport/AppException.h"
#include "server/transport/SharedStaticData.h"

namespace Tallow {
namespace {

struct ServerError {
    std::string text, exception;
    int code = 0;
};
BOOST_DESCRIBE_STRUCT(ServerError, (), (text, exception, code))

struct ServerResponse {
    // Optional members tell an absent value from an empty one, which the checks below depend on.
    std::optional<ServerError> error;
    bool success = false;
    std::optional<std::string> lastVersion;
    std::optional<std::int64_t> timestamp;
    JsonValue data;
};
BOOST_DESCRIBE_STRUCT(ServerResponse, (), (error, success, lastVersion, timestamp, data))

} // namespace

UniformResponse ServerCommunicator::ProcessResponse(const JsonValue& body) const {
    if (body.is_null()) throw InvalidResponseException("Response object or data is null");
    ServerResponse response;
    ReadJson(body, response);
    // Noted before the outcome is looked at, so that a refused request passes on the version too.
    if (response.lastVersion) SharedStaticData::LastClientVersion = *response.lastVersion;

    // Success without data does not count: {"success": true, "data": null} goes on to the error
    // check, and throws there.
    if (response.success && !response.data.is_null())
        return {.Data = std::move(response.data), .IsSuccessful = true, .Timestamp = response.timestamp};
    if (!response.error) throw InvalidResponseException("Unexpected error occured.");
    return {std::move(response.data), false, response.error->code,
            Format("[{0}]: {1}", response.error->exception, response.error->text)};
}

} // namespace Tallow

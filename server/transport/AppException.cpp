/*
 * Masks credentials as an exception is built, so that types derived from AppException needn't do
 * it themselves; the address and code stay available beside the message.
 */
#include "server/transport/AppException.h"

#include "platform/core/Text.h"
#include "server/transport/CredentialMask.h"

namespace Tallow {

AppException::AppException(std::string_view message, std::exception_ptr inner)
    : Exception(MaskCredentials(message), std::move(inner)) {}

ApiResponseException::ApiResponseException(std::string uri, std::int64_t errorCode, std::string_view message)
    : AppException(Format("Server returned following error code: {0} with message: {1}", errorCode, message)),
      Uri(std::move(uri)), ErrorCode(errorCode) {}

} // namespace Tallow

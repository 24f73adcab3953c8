/*
 * Writes the course of a server call to the log and holds the latest responses in memory. An
 * attempt passes through OnStart and OnExecuted, and then, if a body was accepted for reading,
 * through OnProcessed or OnInvalidResponse. The level of the "ApiRequestManager" logger decides
 * whether whole bodies are dumped, but not whether a response is held.
 */
#include "server/transport/ApiLogger.h"

#include "platform/core/QLog/LogManager.h"
#include "server/transport/CredentialMask.h"

namespace Tallow {

BOOST_DESCRIBE_STRUCT(UniformResponse, (), (Data, IsSuccessful, ErrorCode, ErrorDescription))

namespace {

constexpr auto& ApiLog = QLog::LoggerOf<"ApiRequestManager">;
constexpr const char* CommandName = "ServerRequest"; // all requests travel in that envelope

bool IsApiTraced() { return ApiLog().IsEnabled(QLog::LogLevel::Trace); }

template <class T>
std::string DumpObject(const T& object) {
    // Masking comes after the conversion to text, so that it covers nested members too.
    return MaskCredentials(ToJson(object, JsonLayout::Indented));
}

} // namespace

void HttpResponseHolder::HoldResponse(const HttpResponse& response) {
    // Matched anywhere in the address. These calls are passed over and so don't push others out of
    // the two places.
    for (const char* ignored : {"/staticData", "user/checkUpdates"})
        if (response.Request.Uri.find(ignored) != std::string::npos) return;
    // The oldest makes room first: after A, B and C, the queue holds B and C.
    if (_responses.size() == Capacity) _responses.pop_front();
    _responses.push_back(response);
}

std::string HttpResponseHolder::GetLastResponses() {
    std::vector<std::string> texts;
    for (const HttpResponse& response : _responses) texts.push_back(response.ToString());
    return Join(texts, "\r\n");
}

void GameApiLogger::OnStart(const RpcAddress& rpcAddress, const JsonValue& request) {
    std::string line = Format("API request to [{0} - {1}]", rpcAddress.RpcMethod, CommandName);
    IsApiTraced() ? ApiLog().Trace(line + "\n" + DumpObject(request)) : ApiLog().Info(line);
}

void GameApiLogger::OnExecuted(const HttpResponse& response) {
    // Held before the level is looked at, so GetLastResponses has something to tell even when
    // Trace is off.
    HttpResponseHolder::HoldResponse(response);
    if (IsApiTraced())
        ApiLog().Trace(Format("API request to [{0}] - StatusCode: {1}", MaskCredentials(response.Request.Uri),
                              response.StatusCode ? std::to_string(*response.StatusCode) : ""));
}

void GameApiLogger::OnProcessed(const RpcAddress& rpcAddress, const HttpResponse& response,
                                const UniformResponse& result) {
    std::string from = Format("API response from [{0} - {1}].", rpcAddress.RpcMethod, CommandName);
    // A refusal is dumped at any level, also when its code is one that the caller allows; that is
    // decided only after this call.
    if (!result.IsSuccessful)
        ApiLog().Error(Format("{0} FAIL <?in {1}ms?>\n{2}", from, response.ResponseTime, DumpObject(result)));
    else if (IsApiTraced())
        ApiLog().Trace(Format("{0} OK in {1}ms \n{2}", from, response.ResponseTime, DumpObject(result)));
    else
        ApiLog().Info(Format("{0} OK in {1}ms", from, response.ResponseTime));
}

void GameApiLogger::OnInvalidResponse(const RpcAddress& rpcAddress, const HttpResponse& response,
                                      const InvalidResponseException& error) {
    // The body couldn't be read as an answer, so it is masked and logged as plain text.
    ApiLog().Error(Format("Broken API response from [{0} - {1}]. FAIL <?in {2}ms ?>\n{3}\n{4}",
                          rpcAddress.RpcMethod, CommandName, response.ResponseTime, error.Message(),
                          MaskCredentials(response.Result)));
}

} // namespace Tallow

/*
 * Places the data of a request in its URL or its body, turns the request into a wire message, and
 * prints how the exchange ended.
 */
#include "server/transport/HttpRequest.h"

#include "server/transport/CredentialMask.h"
#include "server/transport/UriQueryBuilder.h"

#include <boost/locale/encoding_utf.hpp>

namespace Tallow {

// GET puts its data in the URL whatever placement is asked for, and then `createQuery` goes
// unused. A null request leaves the URL as given and the body empty.
HttpRequest::HttpRequest(HttpMethod method, std::string uri, const JsonValue& request,
                         RequestPlacement requestPlacement, const QueryWriter& createQuery,
                         std::string mediaType)
    : Method(method), Uri(std::move(uri)),
      MediaType(mediaType.empty() ? "application/x-www-form-urlencoded" : std::move(mediaType)) {
    if (request.is_null()) return;
    if (method == HttpMethod::Get || requestPlacement == RequestPlacement::QueryString)
        Uri = UriQueryBuilder::Build(Uri, request, false);
    else
        Query = createQuery ? createQuery(request) : UriQueryBuilder::Build("", request, true);
}

HttpMessage HttpRequest::ToMessage() const {
    HttpMessage message{Method, Uri};
    // A GET message carries neither a body nor a content type.
    if (Method == HttpMethod::Get) return message;
    message.Headers.push_back("Content-Type: " + MediaType + "; charset=utf-8");
    for (char32_t character : boost::locale::conv::utf_to_utf<char32_t>(Query))
        message.Body += character > 255 ? '?' : char(character);
    return message;
}

// The masking runs over the finished text, so URL, form and result are covered in one pass. After
// a failure the error stands in place of the result.
std::string HttpResponse::ToString() const {
    std::string text = Format("Uri: {0}\n", Request.Uri);
    if (!Request.Query.empty()) text += Format("Form: {0}\n", Request.Query);
    text += "Response " + (StatusCode ? Format("({0})", *StatusCode) : "") + ": \n";
    text += (Failure ? "Exception --> " + ErrorText(Failure) : Result) + "\n";
    return MaskCredentials(text);
}

} // namespace Tallow

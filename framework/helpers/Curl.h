#pragma once
#include <curl/curl.h>
#include <memory>
#include <string>
#include <vector>

namespace Tallow {

/// One transfer over the network, given up after ten seconds. It blocks: keep it off the main thread. The
/// certificates of servers are checked.
class Curl {
public:
    explicit Curl(const std::string& url);

    template <class Value>
    void Set(CURLoption option, Value value) {
        curl_easy_setopt(_transfer.get(), option, value);
    }
    void SetList(CURLoption option, const std::vector<std::string>& items);
    /// A longer answer fails the transfer.
    void LimitAnswer(size_t bytes) { _mostBytes = bytes; }
    /// The message that the transfer sends, for its parts to be added.
    curl_mime* Mime();

    /// The body of the answer; an error tells why there is none.
    std::string Perform();

    // For whoever runs the transfer himself.
    CURL* Handle() const { return _transfer.get(); }
    std::string TakeAnswer(CURLcode result);

private:
    struct Deleter {
        void operator()(CURL* transfer) const { curl_easy_cleanup(transfer); }
        void operator()(curl_slist* list) const { curl_slist_free_all(list); }
        void operator()(curl_mime* mime) const { curl_mime_free(mime); }
    };
    static size_t Append(char* bytes, size_t size, size_t count, void* self);

    // The transfer uses all of these until its end, so it comes last.
    char _reason[CURL_ERROR_SIZE] = "";
    std::string _answer;
    size_t _mostBytes = std::string::npos;
    std::vector<std::unique_ptr<curl_slist, Deleter>> _lists;
    std::unique_ptr<curl_mime, Deleter> _mime;
    std::unique_ptr<CURL, Deleter> _transfer{curl_easy_init()};
};

} // namespace Tallow

#pragma once
#include "framework/helpers/Curl.h"

#include <future>

namespace Tallow {

/// A transfer on the network thread, which runs all of them side by side: a silent server holds up nobody.
/// It starts at once, and is aborted with this object or at the end of the process.
class Transfer {
public:
    explicit Transfer(std::unique_ptr<Curl> exchange);
    Transfer(const Transfer&) = delete;
    ~Transfer();

    bool IsOver() const;
    /// Blocks until it is over. Once only.
    CURLcode Wait() { return _result.get(); }
    /// The thread's until the transfer is over.
    Curl& Exchange();

    struct Job;

private:
    std::shared_ptr<Job> _job;
    std::future<CURLcode> _result;
};

} // namespace Tallow

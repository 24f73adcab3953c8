/*
 * Runs all transfers on one thread with one libcurl multi handle. A Transfer puts its job in
 * `_new` and wakes the thread; Run moves it to `_running` and drives it, and End fulfils the
 * promise that IsOver and Wait look at. Both sides share the job, so it lives until the later of
 * them lets go. `_lock` guards `_new`; `_running` belongs to the thread until it is joined.
 */
#include "server/transport/NetworkThread.h"

#include <thread>

namespace Tallow {

struct Transfer::Job {
    std::unique_ptr<Curl> Exchange;
    std::promise<CURLcode> Result;
    std::atomic<bool> IsAbandoned = false;
};

namespace {

/// Made with the first transfer. At exit it drops what is under way.
class NetworkThread {
public:
    using JobPointer = std::shared_ptr<Transfer::Job>;

    static NetworkThread& Instance() {
        static NetworkThread thread;
        return thread;
    }
    // The wakeup cuts the poll short, and the join must come before the multi handle is touched
    // here. Handles are removed before the multi handle is cleaned up and before their jobs free
    // them.
    ~NetworkThread() {
        _isEnding = true;
        curl_multi_wakeup(_multi);
        _thread.join();
        for (const JobPointer& job : _running) curl_multi_remove_handle(_multi, job->Exchange->Handle());
        curl_multi_cleanup(_multi);
    }

    void Add(JobPointer job) {
        std::lock_guard lock(_lock);
        _new.push_back(std::move(job));
        // Without this a new job could wait out a poll of up to a second.
        curl_multi_wakeup(_multi);
    }

private:
    void Run() {
        constexpr int LongestSleep = 1000; // milliseconds; an abandoned transfer goes within them
        while (!_isEnding) {
            StartNew();
            int count = 0;
            curl_multi_perform(_multi, &count);
            while (const CURLMsg* done = curl_multi_info_read(_multi, &count))
                End(done->easy_handle, done->data.result);
            // Walks a copy, because End erases from `_running`. Jobs that finished just above are
            // already gone from it, so none gets a second result.
            for (const JobPointer& job : std::vector(_running))
                if (job->IsAbandoned) End(job->Exchange->Handle(), CURLE_ABORTED_BY_CALLBACK);
            curl_multi_poll(_multi, nullptr, 0, LongestSleep, nullptr);
        }
    }
    void StartNew() {
        std::lock_guard lock(_lock);
        for (JobPointer& job : std::exchange(_new, {})) {
            curl_multi_add_handle(_multi, job->Exchange->Handle());
            _running.push_back(std::move(job));
        }
    }
    // The handle leaves the multi handle before the result is set, since from then on the waiting
    // side may use it.
    void End(CURL* handle, CURLcode result) {
        curl_multi_remove_handle(_multi, handle);
        auto job = std::ranges::find(_running, handle, [](auto& job) { return job->Exchange->Handle(); });
        (*job)->Result.set_value(result);
        _running.erase(job);
    }

    CURLM* const _multi = curl_multi_init();
    std::mutex _lock;
    std::vector<JobPointer> _new, _running;
    std::atomic<bool> _isEnding = false;
    // Declared last, because the thread starts at once and uses the members above.
    std::thread _thread{[this] { Run(); }};
};

} // namespace

Transfer::Transfer(std::unique_ptr<Curl> exchange)
    : _job(std::make_shared<Job>()), _result(_job->Result.get_future()) {
    _job->Exchange = std::move(exchange);
    NetworkThread::Instance().Add(_job);
}

// Only sets a flag: the thread may be using the handle, so it does the removing on its next round.
Transfer::~Transfer() { _job->IsAbandoned = true; }

bool Transfer::IsOver() const {
    return _result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

Curl& Transfer::Exchange() { return *_job->Exchange; }

} // namespace Tallow

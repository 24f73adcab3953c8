#include "framework/helpers/ThreadJobs.h"
#include "platform/core/Waits.h"
#include <future>

namespace Tallow {

void BaseThreadJob::Start() {
    static std::vector<std::future<void>> threads; // each waits for its work when the process ends
    std::erase_if(threads, [](const auto& thread) {
        return thread.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    });
    threads.push_back(std::async(std::launch::async, [self = shared_from_this()]() mutable {
        auto job = std::move(self); // kept no longer than the work takes
        job->_hasFailed = !Guarded("A thread job", [&] { job->ThreadFunction(); });
        job->_isDone = true;
        job->_isDone.notify_all();
    }));
}

bool BaseThreadJob::Update() {
    if (!_isDone) return false;
    if (!_hasFailed) OnFinished();
    return true;
}

Task<> BaseThreadJob::WaitFor() {
    auto job = shared_from_this();
    while (!job->Update()) co_await NextFrame();
}

} // namespace Tallow

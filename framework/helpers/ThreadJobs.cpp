#include "framework/helpers/ThreadJobs.h"
#include "platform/core/Waits.h"

namespace Tallow {

void BaseThreadJob::Start() {
    RunOnPool([job = shared_from_this()] {
        job->_hasFailed = !Guarded("A thread job", [&] { job->ThreadFunction(); });
        job->_isDone = true;
    });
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

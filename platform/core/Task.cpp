#include "platform/core/Task.h"

#include <algorithm>

namespace Tallow {
namespace {

/// One pass of `Resume` on the stack: the task that runs in it, and the one that follows.
struct Pass {
    TaskFrame* current;
    TaskFrame* next = nullptr;
    Pass* below;
};
Pass* top = nullptr;
std::vector<TaskFrame*> dropped; // destroyed once they no longer run

/// Whether the frame runs right now, itself or in a task that it awaits.
bool IsRunning(const TaskFrame* frame) {
    for (const Pass* pass = top; pass; pass = pass->below)
        for (const TaskFrame* f = pass->current; f; f = f->Parent)
            if (f == frame) return true;
    return false;
}

bool IsDropped(const TaskFrame* frame) {
    for (; frame; frame = frame->Parent)
        if (std::find(dropped.begin(), dropped.end(), frame) != dropped.end()) return true;
    return false;
}

void DestroyDropped() {
    for (size_t i = 0; i < dropped.size();) {
        TaskFrame* frame = dropped[i];
        if (IsRunning(frame)) {
            ++i;
            continue;
        }
        dropped.erase(dropped.begin() + long(i));
        frame->Self.destroy();
        i = 0; // its locals may have dropped others
    }
}

} // namespace

void TaskFrame::Resume() {
    Pass pass{this, nullptr, top};
    top = &pass;
    while (pass.current && (dropped.empty() || !IsDropped(pass.current))) {
        pass.next = nullptr;
        pass.current->Self.resume();
        pass.current = pass.next;
    }
    top = pass.below;
    if (!dropped.empty()) DestroyDropped();
}

void TaskFrame::ResumeParent() { top->next = Parent; }

TaskFrame::~TaskFrame() {
    if (Link) Link->Untie();
    if (Error && !IsErrorSeen) ReportError(Error, "A task that nobody awaited");
}

void TaskFrame::Destroy(TaskFrame* frame) {
    if (!IsRunning(frame)) return frame->Self.destroy();
    frame->Watcher = nullptr; // it may be gone by the time the task stops
    dropped.push_back(frame);
}

void TaskLink::Tie(TaskFrame& awaited, TaskFrame& parent) {
    _awaited = &awaited;
    awaited.Parent = &parent;
    awaited.Link = this;
}

void TaskLink::Untie() {
    if (TaskFrame* awaited = std::exchange(_awaited, nullptr)) {
        awaited->Parent = nullptr;
        awaited->Link = nullptr;
    }
}

void TaskScope::Run(Task<> task) {
    if (_isClosed || task.IsDone()) return; // its destructor reports an error
    task.Frame()->Watcher = this;
    _tasks.push_back(std::move(task));
}

void TaskScope::Clear() {
    while (!_tasks.empty()) {
        Task<> last = std::move(_tasks.back());
        _tasks.pop_back();
    }
}

void TaskScope::Close() {
    _isClosed = true;
    Clear();
}

void TaskScope::End(const TaskFrame* frame) {
    auto found =
        std::find_if(_tasks.begin(), _tasks.end(), [&](const Task<>& task) { return task.Frame() == frame; });
    if (found == _tasks.end()) return; // already being cleared
    Task<> task = std::move(*found);
    _tasks.erase(found);
}

TaskScope& AppScope() {
    static TaskScope scope;
    return scope;
}

} // namespace Tallow

/*
 * Turns errors into text and carries them to a sink that can be replaced. An Exception records
 * bare addresses when it is made; their names are looked up when StackTrace is called. ErrorText
 * follows an error through its inner ones by way of ErrorInfo, and ReportError drops cancellations
 * and hands the rest to the current sink, which prints to stderr until another is set. The sink
 * and the table of names are shared by all threads, each under its own lock.
 */
#include "platform/core/Exception.h"

#include <cstdio>
#include <cstdlib>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <map>
#include <memory>
#include <mutex>

namespace Tallow {
namespace {

constexpr int MaxFrames = 48;

std::string Demangle(const char* name) {
    int status = 0;
    std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(name, nullptr, nullptr, &status),
                                                     std::free);
    // On failure the text is null, so the name is returned as it came.
    return status == 0 ? text.get() : name;
}

/// Kept, since finding one takes a walk through all symbols. Empty for code without a name.
const std::string& FunctionAt(void* address) {
    static std::mutex& lock = *new std::mutex; // threads may fail until the process ends
    static auto& names = *new std::map<void*, std::string>;
    std::lock_guard guard(lock);
    // The entry is made before the lookup, so an address without a name stays in the table as an
    // empty text and isn't searched for again.
    const auto [place, isNew] = names.try_emplace(address);
    Dl_info info{};
    if (isNew && dladdr(address, &info) && info.dli_sname) place->second = Demangle(info.dli_sname);
    return place->second;
}

void PrintError(const std::exception_ptr& error, std::string_view where) {
    std::string text = ErrorText(error);
    std::fprintf(stderr, "%.*s failed: %s\n", int(where.size()), where.data(), text.c_str());
}

std::mutex sinkLock;
ErrorSink& Sink() {
    static ErrorSink& sink = *new ErrorSink(PrintError); // threads may fail until the process ends
    return sink;
}

} // namespace

std::string TypeName(const std::type_info& type) {
    std::string name = Demangle(type.name());
    // The search for the last "::" ends at the first "<", so that namespaces of template arguments
    // don't count: "Tallow::Event<Tallow::Life>" has "<" at 13 and "::" at 6, which gives
    // "Event<Tallow::Life>".
    size_t end = name.find('<');
    size_t colon = name.rfind("::", end);
    return colon == std::string::npos ? name : name.substr(colon + 2);
}

Exception::Exception(std::string message, std::exception_ptr inner)
    : _message(std::move(message)), _inner(std::move(inner)), _frames(MaxFrames) {
    // The vector starts at MaxFrames entries as room for backtrace and is then cut to the number
    // it filled in.
    _frames.resize(size_t(backtrace(_frames.data(), MaxFrames)));
}

std::string Exception::StackTrace() const {
    std::string text;
    // Entry 0 lies in the constructor itself, which called backtrace, so it is left out.
    for (size_t i = 1; i < _frames.size(); ++i)
        if (const std::string& name = FunctionAt(_frames[i]); !name.empty()) text += "  at " + name + "\n";
    return text;
}

ErrorInfo::ErrorInfo(const std::exception_ptr& error) {
    // Throwing it again is how the type behind the pointer is found. Exception must be caught
    // before std::exception, its base, or the stack and the inner error would be lost. The pointer
    // must not be null.
    try {
        std::rethrow_exception(error);
    } catch (const Exception& e) {
        Type = TypeName(typeid(e));
        Message = e.Message();
        StackTrace = e.StackTrace();
        Inner = e.Inner();
    } catch (const std::exception& e) {
        Type = TypeName(typeid(e));
        Message = e.what();
    } catch (...) {
        Type = "unknown error";
    }
}

std::string ErrorText(const std::exception_ptr& error) {
    std::string text;
    for (std::exception_ptr current = error; current;) {
        ErrorInfo info(current);
        if (!text.empty()) text += " ---> ";
        text += info.Type + ": " + info.Message + "\n" + info.StackTrace;
        current = info.Inner;
    }
    return text;
}

ErrorSink SetErrorSink(ErrorSink sink) {
    std::lock_guard lock(sinkLock);
    std::swap(Sink(), sink);
    return sink;
}

bool IsCancellation(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const CancelledError&) {
        return true;
    } catch (...) {
        return false;
    }
}

void ReportError(const std::exception_ptr& error, std::string_view where) {
    if (IsCancellation(error)) return;
    // The sink is copied under the lock but called outside it, so that a sink may itself report an
    // error or set another sink without waiting for its own lock.
    ErrorSink sink;
    {
        std::lock_guard lock(sinkLock);
        sink = Sink();
    }
    if (sink) sink(error, where);
}

void FirstError::Take(std::exception_ptr error) {
    // Later errors are reported at once, thus before Throw hands the first one to the caller.
    if (_error)
        ReportError(error, "A further callback");
    else
        _error = std::move(error);
}

} // namespace Tallow

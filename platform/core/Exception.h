#pragma once
#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace Tallow {

/// The short name of a type, without its namespaces.
std::string TypeName(const std::type_info& type);
template <class T>
std::string TypeName() {
    return TypeName(typeid(T));
}

/// The base of the game's errors: a message, the error that caused it, and where it was thrown.
class Exception : public std::exception {
public:
    explicit Exception(std::string message, std::exception_ptr inner = {});

    const char* what() const noexcept override { return _message.c_str(); }
    const std::string& Message() const { return _message; }
    const std::exception_ptr& Inner() const { return _inner; }
    /// One line a frame, the innermost first.
    std::string StackTrace() const;

protected:
    std::string _message;

private:
    std::exception_ptr _inner;
    std::vector<void*> _frames;
};

/// An argument that can't be used; the message names it.
struct ArgumentError : Exception {
    using Exception::Exception;
};
/// A call that the object's state doesn't allow.
struct InvalidOperationError : Exception {
    using Exception::Exception;
};
/// A text or file that isn't in the expected form.
struct FormatError : Exception {
    using Exception::Exception;
};
/// A number outside its type's range.
struct OverflowError : Exception {
    using Exception::Exception;
};
/// A key or index that isn't there.
struct NotFoundError : Exception {
    using Exception::Exception;
};
/// The end of work whose stop token was triggered.
struct CancelledError : Exception {
    CancelledError() : Exception("The operation was cancelled") {}
};

/// What is known of any caught error, whatever its type.
struct ErrorInfo {
    explicit ErrorInfo(const std::exception_ptr& error);
    std::string Type, Message, StackTrace;
    std::exception_ptr Inner;
};

/// "Type: message", the stack, and the same for each inner error.
std::string ErrorText(const std::exception_ptr& error);

/// Whether it only tells that work was cancelled.
bool IsCancellation(const std::exception_ptr& error);

/// Where errors go that no caller can take: the log and the crash reporter, once these are set up.
using ErrorSink = std::function<void(const std::exception_ptr& error, std::string_view where)>;
/// Replaces the sink and returns the old one.
ErrorSink SetErrorSink(ErrorSink sink);
/// Hands an error to the sink; a cancellation is no error and is dropped.
void ReportError(const std::exception_ptr& error, std::string_view where);

/// Runs a callback behind the barrier of the frame loop: its error is reported, the game plays on.
template <class Function>
bool Guarded(std::string_view where, Function&& function) {
    try {
        function();
        return true;
    } catch (...) {
        ReportError(std::current_exception(), where);
        return false;
    }
}

/// Runs several callbacks to the last one, then throws the first error among them. The others are reported.
class FirstError {
public:
    template <class Function>
    void Try(Function&& function) {
        try {
            function();
        } catch (...) {
            Take(std::current_exception());
        }
    }
    void Throw() const {
        if (_error) std::rethrow_exception(_error);
    }

private:
    void Take(std::exception_ptr error);
    std::exception_ptr _error;
};

} // namespace Tallow

/*
 * Carries either a value or the fact of a cancellation, so that callers can test for it instead of
 * catching an error. The general form treats a missing value as cancelled; the form for void has
 * no value and stores a flag.
 */
#pragma once
#include "platform/core/Exception.h"
#include <optional>

namespace Tallow {

/// How an operation that may be cancelled ended, and its result when it was not.
template <class T = void>
class OperationResult {
public:
    /// A cancelled result.
    OperationResult() = default;
    OperationResult(T result) : _result(std::move(result)) {}

    bool IsCompleted() const { return _result.has_value(); }
    bool IsCancelled() const { return !IsCompleted(); }
    // Check IsCancelled first, as this throws without a value. The reference points into this
    // object and must not outlive it.
    const T& Result() const {
        if (IsCancelled()) throw InvalidOperationError("Result is undefined in Cancelled result");
        return *_result;
    }

private:
    std::optional<T> _result;
};

template <>
class OperationResult<void> {
public:
    static const OperationResult Cancelled, Completed;

    bool IsCancelled() const { return _isCancelled; }

private:
    explicit constexpr OperationResult(bool isCancelled) : _isCancelled(isCancelled) {}
    bool _isCancelled;
};
// Defined out here because the class is still incomplete inside its own body.
inline constexpr OperationResult<void> OperationResult<void>::Cancelled(true);
inline constexpr OperationResult<void> OperationResult<void>::Completed(false);

} // namespace Tallow

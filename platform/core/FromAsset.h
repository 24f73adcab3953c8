#pragma once
#include "platform/core/Files.h"
#include "platform/core/Json.h"

namespace Tallow {

/// The record, or plain `JsonValue`, in an authored file. People write it by hand, so it is read strictly; an
/// error names the file.
template <class T>
T FromAsset(const std::string& file) {
    StrictJson strict;
    try {
        return FromJson<T>(Files::ReadAsset(file));
    } catch (const JsonError& error) {
        throw FormatError(file + ": " + error.Message());
    }
}

} // namespace Tallow

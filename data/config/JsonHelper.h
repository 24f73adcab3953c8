#pragma once
#include "platform/core/Files.h"
#include "platform/core/Json.h"

/// Records in plain JSON files. What can't be read or written is an error.
namespace Tallow::JsonHelper {

template <class T>
T LoadJson(const std::filesystem::path& file) {
    const auto text = Files::Read(file);
    if (!text) throw NotFoundError("Can't read " + file.string());
    return FromJson<T>(*text);
}

template <class T>
void WriteJson(const T& object, const std::filesystem::path& file) {
    Files::Write(file, ToJson(object, JsonLayout::Indented) + "\n");
}

} // namespace Tallow::JsonHelper

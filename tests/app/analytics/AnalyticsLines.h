#pragma once
#include "platform/core/Files.h"
#include "platform/core/Json.h"

namespace Tallow {

/// What a network's file holds ("product", "social", "attribution"), an event or other call a line:
/// `SpendLife level=2 attempt_number=1 remaining_lives=4`. Texts keep their quotes.
inline std::vector<std::string> AnalyticsLines(const std::string& network) {
    std::vector<std::string> lines;
    auto file = Files::Read(Files::DataFolder() / "analytics" / (network + ".jsonl"));
    for (const std::string& text : Split(file.value_or(""), '\n')) {
        if (text.empty()) continue;
        JsonObject call = ParseJson(text).as_object();
        std::string line(call.at(call.contains("name") ? "name" : "call").as_string());
        JsonObject values = call.contains("parameters") ? call.at("parameters").as_object() : JsonObject();
        for (const char* common : {"time", "call", "name", "value", "parameters"}) call.erase(common);
        for (const JsonObject& part : {values, call})
            for (const auto& [key, value] : part) line += " " + std::string(key) + "=" + PrintJson(value);
        lines.push_back(line);
    }
    return lines;
}

} // namespace Tallow

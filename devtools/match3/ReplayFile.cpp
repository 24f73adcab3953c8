#include "devtools/match3/ReplayFile.h"

#include "engine/model/ToEnum.h"
#include "platform/core/Exception.h"
#include "platform/core/Files.h"

namespace Tallow {

using QuillEngine::GameSessionLogger;

/// An event of the testers' panel has the log itself, an error's report a state that holds it.
static std::string_view FindJson(std::string_view text) {
    for (std::string_view label : {"\ncontext: ", "\nState: "})
        if (const size_t found = text.find(label); found != text.npos) {
            const size_t begin = found + label.size();
            return text.substr(begin, text.find('\n', begin) - begin);
        }
    return text;
}

static bool AreColors(const std::vector<int>& colors) {
    return std::ranges::all_of(
        colors, [](int color) { return QuillEngine::ToEnum<QuillEngine::SlotColor>(color).has_value(); });
}

GameSessionLogger ReadReplay(const std::filesystem::path& file) {
    const std::optional<std::string> text = Files::Read(file);
    if (!text) throw NotFoundError("Can't read " + file.string());
    GameSessionLogger log;
    try {
        const JsonValue json = ParseJson(FindJson(*text));
        const JsonValue* state = json.is_object() ? json.as_object().if_contains("m3log") : nullptr;
        ReadJson(state ? *state : json, log);
    } catch (const std::exception&) {
        log = {};
    }
    if (log.Level < 1 || !AreColors(log.StartedColors) || !AreColors(log.GeneratedColors))
        throw FormatError("There is no level's log in " + file.string());
    return log;
}

bool IsOfKitchen(const GameSessionLogger& log) {
    return log.BuildingType == int(QuillEngine::BonusType::OvenGlove); // none but its levels offer it
}

} // namespace Tallow

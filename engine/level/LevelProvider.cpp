#include "engine/level/LevelProvider.h"

#include "engine/model/ToEnum.h"
#include "platform/core/CryptExtention.h"
#include "platform/core/Json.h"

namespace Tallow::QuillEngine {

int CellMetadata::GetLayer(CellType type) const {
    auto found = Layers.find(type);
    return found == Layers.end() ? 0 : found->second;
}
std::optional<int> CellMetadata::GetAdditionalData(CellType type) const {
    auto found = AdditionalData.find(type);
    return found == AdditionalData.end() ? std::nullopt : std::optional(found->second);
}

namespace {

/// More layers than any picture has, few enough to build.
constexpr int MostLayers = 99;

[[noreturn]] void Refuse(std::string_view field, std::string_view what) {
    throw FormatError("Level: " + std::string(field) + " " + std::string(what));
}
void MustBeIn(int value, int least, int most, std::string_view field) {
    if (value < least || value > most)
        Refuse(field, Format("is {0}, expected {1} to {2}", value, least, most));
}

std::string CellName(std::string_view field, Index2D cell) {
    return Format("{0} of cell {1}", field, cell.ToString());
}

int ParseNumber(const std::string& text, const std::string& field) {
    try {
        return ParseInt(text);
    } catch (const Exception&) {
        Refuse(field, "has no number in '" + text + "'");
    }
}

/// "5-2,7-1": numbers by cell type. Types that don't exist are skipped.
std::map<CellType, int> ParseCell(const std::string& text, const std::string& field) {
    std::map<CellType, int> values;
    if (text.empty()) return values;
    for (const std::string& item : Split(text, ',')) {
        auto parts = Split(item, '-');
        auto type = ToEnum<CellType>(ParseNumber(parts[0], field));
        if (!type) continue;
        if (parts.size() < 2) Refuse(field, "has no number for type " + item);
        if (!values.emplace(*type, ParseNumber(parts[1], field)).second)
            Refuse(field, "names type " + parts[0] + " twice");
    }
    return values;
}

/// What the additional value of a type may be.
void CheckValue(const LevelMetadata& level, CellType type, int value, const std::string& field) {
    switch (type) {
    case CellType::Conveyor:
    case CellType::BoxGenerator:
    case CellType::Honey: return MustBeIn(value, 0, 3, field);
    case CellType::Mouse: return MustBeIn(value, 0, 7, field);
    case CellType::Fence: return MustBeIn(value, 0, 15, field);
    case CellType::PortalIn: {
        Index2D exit{value >> 5, value & 31};
        if (!level.CellsMap.Contains(exit) || !level.CellsMap[exit].IsPortalOut())
            Refuse(field, "leads to " + exit.ToString() + ", which is no portal exit");
        return;
    }
    default: return MustBeIn(value, 0, MostLayers, field);
    }
}

void CheckAdditionalData(const LevelMetadata& level) {
    level.CellsMap.ForEach([&](int x, int y, const CellMetadata& cell) {
        std::string field = CellName("AdditionalData", {x, y});
        for (auto [type, value] : cell.AdditionalData)
            if (cell.BitIsOne(type)) CheckValue(level, type, value, field);
        for (CellType type : {CellType::Liana, CellType::Flowerbed}) // the rules rely on their state
            if (cell.BitIsOne(type) && !cell.GetAdditionalData(type))
                Refuse(field, "has no value for " + EnumName(type));
    });
}

void CheckColours(const LevelMetadata& level) {
    for (int colour : level.Colours)
        if (!ToEnum<SlotColor>(colour)) Refuse("Colours", Format("has no colour {0}", colour));
    for (int weight : level.ColoursWeight) MustBeIn(weight, 0, 1000000, "ColoursWeight");
    if (!level.ColoursWeight.empty() && level.ColoursWeight.size() < level.Colours.size())
        Refuse("ColoursWeight", "is shorter than Colours");
    for (int colour : level.Slots)
        if (colour != 99 && !ToEnum<SlotColor>(colour)) Refuse("Slots", Format("has no colour {0}", colour));
}

void CheckNumbers(const LevelMetadata& level) {
    constexpr std::pair<const char*, int LevelMetadata::*> Limited[] = {
        {"TrashLayersCount", &LevelMetadata::TrashLayersCount},
        {"TrashVariationLayersCount", &LevelMetadata::TrashVariationLayersCount},
        {"ApplesLayersCount", &LevelMetadata::ApplesLayersCount},
        {"IceLayersCount", &LevelMetadata::IceLayersCount},
        {"MaxItemsOnScreen", &LevelMetadata::MaxItemsOnScreen},
    };
    for (auto [field, number] : Limited) MustBeIn(level.*number, 0, MostLayers, field);
    for (auto [field, type] : {std::pair("TrashSlotId", level.TrashSlotId),
                               std::pair("TrashVariationSlotId", level.TrashVariationSlotId)})
        if (int(type) > 0 && !ToEnum<SlotType>(int(type)))
            Refuse(field, Format("names no chip: {0}", int(type)));
}

void CheckSizes(const LevelMetadata& level, size_t cells) {
    if (level.TileMap.size() != cells)
        Refuse("TileMap", Format("has {0} cells, the board {1}", level.TileMap.size(), cells));
    if (level.Layers.size() < cells) Refuse("Layers", "is missing or too short");
    auto atLeast = [&](const auto& list, const char* field) {
        if (!list.empty() && list.size() < cells) Refuse(field, "is shorter than the board");
    };
    atLeast(level.AdditionalData, "AdditionalData");
    atLeast(level.SlotLayers, "SlotLayers");
    atLeast(level.IceLayer, "IceLayer");
    atLeast(level.SlotOnStart, "SlotOnStart");
    atLeast(level.Entry, "Entry");
}

/// What the level's lists say of one cell.
CellMetadata ReadCell(const LevelMetadata& level, size_t i, Index2D index) {
    CellMetadata cell(level.TileMap[i]);
    auto layersIn = [&](const std::vector<int>& list, int least, const char* field) {
        if (!list.empty()) MustBeIn(list[i], least, MostLayers, CellName(field, index));
    };
    if (!level.AdditionalData.empty())
        cell.AdditionalData = ParseCell(level.AdditionalData[i], CellName("AdditionalData", index));
    cell.Layers = ParseCell(level.Layers[i], CellName("Layers", index));
    for (auto [type, count] : cell.Layers) MustBeIn(count, 0, MostLayers, CellName("Layers", index));
    if (cell.IsEntry()) {
        if (level.Entry.empty()) Refuse(CellName("Entry", index), "is missing");
        MustBeIn(level.Entry[i], 0, 31, CellName("Entry", index));
        cell.EntryType = EntryType(level.Entry[i]);
    }
    cell.HasSlotOnStart = level.SlotOnStart.empty() || level.SlotOnStart[i] == 1;
    layersIn(level.SlotLayers, 0, "SlotLayers");
    layersIn(level.IceLayer, -1, "IceLayer");
    return cell;
}

bool IsTarget(const LevelMetadata& level, GameMode kind, int id) {
    switch (kind) {
    case GameMode::CollectColor:
        return ToEnum<SlotColor>(id) &&
               (id > int(SlotColor::Bilberry) || std::ranges::find(level.Colours, id) != level.Colours.end());
    case GameMode::CollectItem: return ToEnum<DropItem>(id).has_value();
    case GameMode::CollectSlot: return ToEnum<SlotType>(id).has_value();
    case GameMode::PickApples: return true;
    default: return ToEnum<CellType>(id).has_value();
    }
}

} // namespace

std::vector<LevelGoal> GetGoals(const LevelMetadata& level) {
    std::vector<LevelGoal> goals;
    for (auto [kind, items] : GoalLists) {
        if (!HasAll(level.GameMode, kind)) continue;
        for (const ItemMetadata& item : level.*items) {
            goals.push_back({kind, item, IsTarget(level, kind, item.Id)});
            if (kind == GameMode::CollectHoney || kind == GameMode::CollectRoses)
                break; // only the first counts
        }
    }
    return goals;
}

void BuildCellsMap(LevelMetadata& level, const QuillSettings& settings) {
    MustBeIn(settings.Cols, 1, 32, "Cols");
    MustBeIn(settings.Rows, 1, 32, "Rows");
    CheckSizes(level, size_t(settings.Cols) * size_t(settings.Rows));
    CheckColours(level);
    CheckNumbers(level);

    level.CellsMap = Matrix2D<CellMetadata>(settings.Cols, settings.Rows);
    for (size_t i = 0; i < level.TileMap.size(); ++i) {
        Index2D index{int(i) % settings.Cols, int(i) / settings.Cols};
        level.CellsMap[index] = ReadCell(level, i, index);
    }
    CheckAdditionalData(level);
    if (std::ranges::none_of(GetGoals(level), &LevelGoal::IsValid))
        Refuse("GameMode", "leaves nothing to collect");
}

LevelMetadata GetLevelMetadata(std::span<const std::uint8_t> bytes, const QuillSettings& settings) {
    std::vector<std::uint8_t> plain(bytes.begin(), bytes.end());
    SimpleCrypt::CryptExtention::Xor(plain);
    std::string text(plain.begin(), plain.end());
    std::ranges::replace_if(
        text, [](char c) { return std::uint8_t(c) > 127; }, '?');
    auto level = FromJson<LevelMetadata>(text);
    BuildCellsMap(level, settings);
    return level;
}

std::vector<std::uint8_t> WriteLevel(const LevelMetadata& level) {
    JsonObject all = WriteJson(level).as_object(), given;
    // Enumerations are numbers here.
    all["GameMode"] = int(level.GameMode);
    all["TrashSlotId"] = int(level.TrashSlotId);
    all["TrashVariationSlotId"] = int(level.TrashVariationSlotId);
    for (auto& [key, value] : all) {
        bool isDefault =
            value.is_array() ? value.get_array().empty() : value == JsonValue(0) || value == JsonValue(false);
        if (!isDefault || key == "BuildingType") given[key] = value;
    }
    std::string text = PrintJson(given);
    std::vector<std::uint8_t> bytes(text.begin(), text.end());
    SimpleCrypt::CryptExtention::Xor(bytes);
    return bytes;
}

} // namespace Tallow::QuillEngine

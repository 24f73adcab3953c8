/*
 * Turns the bytes of a level file into checked metadata and back. `GetLevelMetadata` unscrambles a
 * copy, parses the JSON and hands the result to `BuildCellsMap`, which checks colours and numbers,
 * gathers the separate lists into one `CellMetadata` for each place, and checks the goals last.
 * Checks that look from one cell to another, such as a portal's exit, wait until the whole map is
 * filled. A broken rule ends in `Field::Refuse`, whose exception names the list and, where one is
 * known, the cell. `WriteLevel` goes the other way without checking.
 */
#include "engine/level/LevelProvider.h"

#include "engine/factories/CellFactory.h"
#include "engine/model/ToEnum.h"
#include "engine/rules/Cells.h"
#include "platform/core/CryptExtention.h"
#include "platform/core/Json.h"

namespace Tallow::QuillEngine {

namespace {

/// More layers than any picture has, few enough to build.
constexpr int MostLayers = 99;
/// Of colours, of goals of one kind, and of drop items on the board.
constexpr int MostEntries = 99;
/// Of moves and things to collect: what is added to them in play still fits a number.
constexpr int MostCount = 1'000'000'000;
/// Of numbers that are multiplied by another one, or added up over a list.
constexpr int MostFactor = 1'000'000;
/// The least of a number that means "none" at 0 and below.
constexpr int Any = std::numeric_limits<int>::min();

/// Where in a level something stands.
struct Field {
    std::string_view name;
    // Empty for a field that concerns the level as a whole; the message then names no cell.
    std::optional<Index2D> cell;

    [[noreturn]] void Refuse(std::string_view what) const {
        throw FormatError(
            Format("Level: {0}{1} {2}", name, cell ? " of cell " + cell->ToString() : "", what));
    }
    // Hands the value back, so that the check can stand inside the expression that uses the
    // number.
    int MustBeIn(int value, int least, int most) const {
        if (value < least) Refuse(Format("is {0}, expected at least {1}", value, least));
        if (value > most) Refuse(Format("is {0}, expected at most {1}", value, most));
        return value;
    }
    void MustBeFew(size_t entries) const {
        if (entries > MostEntries) Refuse(Format("has more than {0} entries", MostEntries));
    }
    /// The entry of this cell in a list of cells.
    template <class T>
    const T& In(const std::vector<T>& list, size_t i) const {
        // A list that is too short is refused here, before it is read past its end.
        if (i >= list.size()) Refuse("is missing");
        return list[i];
    }
};

std::optional<int> TryParseInt(std::string_view text) {
    try {
        return ParseInt(text);
    } catch (const Exception&) {
        return {};
    }
}

// ---- The cells ----

/// "5-2,7-1": numbers by cell type. Types that don't exist are skipped.
std::map<CellType, int> ReadByType(const std::string& text, const Field& field) {
    // Text that is no number is refused, even where it stands for the type; only a number without
    // a type is skipped.
    auto numberOf = [&](const std::string& part) {
        auto number = TryParseInt(part);
        if (!number) field.Refuse("has no number in '" + part + "'");
        return *number;
    };
    std::map<CellType, int> values;
    if (text.empty()) return values;
    // "5-2,7-1" gives 2 for type 5 and 1 for type 7. The minus is the separator, so a negative
    // number can't be written in this form.
    for (const std::string& item : Split(text, ',')) {
        auto parts = Split(item, '-');
        auto type = ToEnum<CellType>(numberOf(parts[0]));
        if (!type) continue;
        if (parts.size() < 2) field.Refuse("has no number for type " + item);
        // `emplace` keeps the first entry and reports the second, so a repeated type is an error
        // and not a silent choice between two numbers.
        if (!values.emplace(*type, numberOf(parts[1])).second)
            field.Refuse("names type " + parts[0] + " twice");
    }
    return values;
}

/// What the level's lists say of their cell i.
CellMetadata ReadCell(const LevelMetadata& level, size_t i, Index2D index) {
    const Field additional{"AdditionalData", index}, layers{"Layers", index}, entry{"Entry", index},
        onStart{"SlotOnStart", index}, ice{"IceLayer", index};
    CellMetadata cell(level.TileMap[i]);
    // This list may be absent as a whole, but once given it needs an entry for each place.
    // `Layers` has no such exception and must be there even if its entries are empty.
    if (!level.AdditionalData.empty())
        cell.AdditionalData = ReadByType(additional.In(level.AdditionalData, i), additional);
    cell.Layers = ReadByType(layers.In(level.Layers, i), layers);
    for (auto [type, count] : cell.Layers) layers.MustBeIn(count, 0, MostLayers);
    // The entry list is looked at for entry cells only, so a level without entries can leave it
    // out.
    if (cell.IsEntry()) cell.EntryType = EntryType(entry.MustBeIn(entry.In(level.Entry, i), 0, 31));
    // Without the list a chip stands everywhere. With it, 1 means a chip and any other number
    // none.
    cell.HasSlotOnStart = level.SlotOnStart.empty() || onStart.In(level.SlotOnStart, i) == 1;
    // The ice is only checked here: it isn't copied into the cell, and its users read it from
    // `IceLayer`.
    if (!level.IceLayer.empty()) ice.MustBeIn(ice.In(level.IceLayer, i), Any, MostLayers);
    return cell;
}

/// "3-5,4": a chip type for a place. What has another form or no type is skipped.
void ReadBooster(LevelMetadata& level, const std::string& text) {
    // "3-5,4" splits into the place {3, 5} and the type 4.
    auto parts = Split(text, ',');
    if (parts.size() != 2) return;
    auto place = Split(parts[0], '-');
    if (place.size() != 2) return;
    auto x = TryParseInt(place[0]), y = TryParseInt(place[1]);
    auto type = ToEnum<SlotType>(TryParseInt(parts[1]).value_or(-1));
    if (!x || !y || !type) return;

    Index2D index{*x, *y};
    // A readable entry is held to the board, unlike a malformed one: its place is used as an index
    // right after this.
    if (!level.CellsMap.Contains(index)) Field{"Boosters", index}.Refuse("is off the board");
    const Field layers{"SlotLayers", index};
    // Lists run row by row: on a board 9 wide, {3, 5} is entry 5 * 9 + 3 = 48.
    auto i = size_t(index.y * level.CellsMap.Width() + index.x);
    int count = level.SlotLayers.empty() ? 0 : layers.MustBeIn(layers.In(level.SlotLayers, i), 0, MostLayers);
    // If two entries name the same place, the later one replaces the earlier.
    level.CellsMap[index].Booster = {*type, count};
}

/// The greatest additional value that means something for a type.
int MostValueOf(CellType type) {
    switch (type) {
    case CellType::Conveyor: return int(ConveyorDirection::Top);
    case CellType::BoxGenerator: return int(Direction::Bottom); // boxes aren't pushed aslant
    case CellType::Honey: return int(HoneyTypes::BottomRight);
    // Mouse values are flags that can be combined, so the greatest is all of them together.
    case CellType::Mouse: return int(MouseTypes::Top | MouseTypes::Normal | MouseTypes::Bottom);
    case CellType::Fence: return int(FenceDirection::All);
    // The packed corner {31, 31} is 31 * 32 + 31 = 1023.
    case CellType::PortalIn: return PackPlace({31, 31});
    default: return MostLayers;
    }
}

void CheckAdditionalData(const LevelMetadata& level, Index2D index) {
    const Field field{"AdditionalData", index};
    const CellMetadata& cell = level.CellsMap[index];
    // A value for a type that the cell doesn't have is left unchecked, as it has no effect on
    // these rules.
    for (auto [type, value] : cell.AdditionalData)
        if (cell.BitIsOne(type)) field.MustBeIn(value, 0, MostValueOf(type));
    for (CellType type : {CellType::Liana, CellType::Flowerbed}) // the rules rely on their state
        if (cell.BitIsOne(type) && !cell.GetAdditionalData(type))
            field.Refuse("has no value for " + EnumName(type));
    if (auto value = cell.GetAdditionalData(CellType::PortalIn); value && cell.IsPortalIn()) {
        // 101 unpacks to {3, 5}: 101 >> 5 is 3 and 101 & 31 is 5. The exit may stand later in the
        // lists than its entrance, so the map must be complete by now.
        Index2D exit = UnpackPlace(*value);
        if (!level.CellsMap.Contains(exit) || !level.CellsMap[exit].IsPortalOut())
            field.Refuse("leads to " + exit.ToString() + ", which is no portal exit");
    }
}

/// A chip that falls beneath a rope or into straw is held there, and what it completes could never be shown:
/// such a place begins with a chip, and keeps it.
void CheckLocked(const LevelMetadata& level) {
    // The cells are built in a context of their own, just to ask whether a chip can stand on them.
    CellContext cells;
    cells.AddPositionIndex();
    level.CellsMap.ForEach([&](int x, int y, const CellMetadata& cell) {
        // Both are needed: the level must want a chip here, and the cells must let it stand.
        const bool hasChip = cell.HasSlotOnStart && IsAvailableForSlot(CreateCells(cells, cell, {x, y}));
        for (CellType type : {CellType::Rope, CellType::Straw})
            if (!hasChip && cell.BitIsOne(type) && cell.GetLayer(type) > 0)
                Field{"SlotOnStart", Index2D{x, y}}.Refuse("leaves " + EnumName(type) + " without a chip");
    });
}

/// Snails leave when the last of them is driven into its shell, so one at least must still look out.
void CheckSnails(const LevelMetadata& level) {
    std::optional<Index2D> first;
    int most = 0;
    level.CellsMap.ForEach([&](int x, int y, const CellMetadata& cell) {
        const int layers = cell.BitIsOne(CellType::Snail) ? cell.GetLayer(CellType::Snail) : 0;
        // Remembered for the message only, so that it can point at a cell.
        if (layers > 0 && !first) first = {x, y};
        most = std::max(most, layers);
    });
    // Layers of 2, 1 and 1 pass, since one snail still looks out; 1 and 1 are refused. A level
    // without snails leaves `most` at 0 and passes too.
    if (most == 1) Field{"Layers", first}.Refuse("is 1 for Snail, as for all others: none would ever go");
}

void ReadCells(LevelMetadata& level, int cols, int rows) {
    size_t cells = size_t(cols) * size_t(rows);
    // Comes before the loop, which takes `TileMap[i]` without a check of its own.
    if (level.TileMap.size() != cells)
        Field{"TileMap"}.Refuse(Format("has {0} cells, the board {1}", level.TileMap.size(), cells));
    // A list that is too short is found cell by cell in `ReadCell`; one that is too long would go
    // unnoticed there.
    if (level.IceLayer.size() > cells) Field{"IceLayer"}.Refuse("is longer than the board");

    // The map starts afresh, so a level can be built again after its lists have changed, with
    // nothing left over from the first time.
    level.CellsMap = Matrix2D<CellMetadata>(cols, rows);
    for (size_t i = 0; i < cells; ++i) {
        Index2D index{int(i) % cols, int(i) / cols};
        level.CellsMap[index] = ReadCell(level, i, index);
    }
    // Boosters are written into cells that already exist, and replacing a cell afterwards would
    // lose its booster.
    for (const std::string& booster : level.Boosters) ReadBooster(level, booster);
    level.CellsMap.ForEach([&](int x, int y, auto&) { CheckAdditionalData(level, {x, y}); });
    CheckLocked(level);
    CheckSnails(level);
}

// ---- Colours, numbers and goals ----

void CheckColours(const LevelMetadata& level) {
    const Field colours{"Colours"}, weights{"ColoursWeight"}, slots{"Slots"};
    colours.MustBeFew(level.Colours.size());
    for (int colour : level.Colours)
        if (!ToEnum<SlotColor>(colour)) colours.Refuse(Format("has no colour {0}", colour));
    for (int weight : level.ColoursWeight) weights.MustBeIn(weight, 0, MostFactor);
    // Weights belong to colours by position, so each colour needs one. Surplus weights do no harm
    // and are let through.
    if (!level.ColoursWeight.empty() && level.ColoursWeight.size() < level.Colours.size())
        weights.Refuse("is shorter than Colours");
    for (int colour : level.Slots)
        if (colour != LevelMetadata::AnyColor && !ToEnum<SlotColor>(colour))
            slots.Refuse(Format("has no colour {0}", colour));
}

void CheckNumbers(const LevelMetadata& level) {
    Field{"MoveLimit"}.MustBeIn(level.MoveLimit, 0, MostCount);
    Field{"TrashSlotId"}.MustBeIn(int(level.TrashSlotId), Any, int(SlotType::Bubble));
    Field{"TrashVariationSlotId"}.MustBeIn(int(level.TrashVariationSlotId), Any, int(SlotType::Bubble));
    Field{"TrashLayersCount"}.MustBeIn(level.TrashLayersCount, Any, MostLayers);
    Field{"TrashVariationLayersCount"}.MustBeIn(level.TrashVariationLayersCount, Any, MostLayers);
    Field{"ApplesLayersCount"}.MustBeIn(level.ApplesLayersCount, 0, MostLayers);
    Field{"IceLayersCount"}.MustBeIn(level.IceLayersCount, Any, MostLayers);
    Field{"MovesBeforeItem"}.MustBeIn(level.MovesBeforeItem, 0, MostFactor);
    Field{"MaxItemsOnScreen"}.MustBeIn(level.MaxItemsOnScreen, 0, MostEntries);
}

void CheckGoals(const LevelMetadata& level) {
    for (auto& list : GoalLists) {
        // Lists of kinds that `GameMode` doesn't name are ignored, whatever they hold.
        if (!HasAll(level.GameMode, list.kind)) continue;
        const Field field{list.name};
        field.MustBeFew((level.*list.items).size());
        for (const ItemMetadata& item : level.*list.items) field.MustBeIn(item.Count, 0, MostCount);
    }
    // Such a level would be won before its first move.
    if (std::ranges::none_of(GetGoals(level), &LevelGoal::IsValid))
        Field{"GameMode"}.Refuse("leaves nothing to collect");
}

bool IsTarget(const LevelMetadata& level, GameMode kind, int id) {
    switch (kind) {
    case GameMode::CollectColor:
        // Colours up to Bilberry count only if the level itself lists them; those numbered above
        // it are accepted without that.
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
    // The order of `GoalLists` decides the order of the goals, whatever the order in the file.
    for (auto [kind, name, items] : GoalLists) {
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
    CheckColours(level);
    CheckNumbers(level);
    // With 32 as the limit a coordinate is at most 31 and fits the 5 bits that a packed place has
    // for it.
    ReadCells(level, Field{"Cols"}.MustBeIn(settings.Cols, 1, 32),
              Field{"Rows"}.MustBeIn(settings.Rows, 1, 32));
    CheckGoals(level);
}

LevelMetadata GetLevelMetadata(std::span<const std::uint8_t> bytes, const QuillSettings& settings) {
    std::vector<std::uint8_t> plain(bytes.begin(), bytes.end());
    SimpleCrypt::CryptExtention::Xor(plain);
    std::string text(plain.begin(), plain.end());
    // Each byte outside ASCII becomes one '?', so damaged text reaches the JSON reader as plain
    // characters and keeps its length.
    std::ranges::replace_if(text, [](char c) { return std::uint8_t(c) > 127; }, '?');
    auto level = FromJson<LevelMetadata>(text);
    BuildCellsMap(level, settings);
    return level;
}

std::vector<std::uint8_t> WriteLevel(const LevelMetadata& level) {
    // Only described fields are written. `CellsMap` isn't among them, as it is built anew from the
    // lists on reading.
    JsonObject all = WriteJson(level).as_object(), given;
    // Enumerations are numbers here.
    all["GameMode"] = int(level.GameMode);
    all["TrashSlotId"] = int(level.TrashSlotId);
    all["TrashVariationSlotId"] = int(level.TrashVariationSlotId);
    for (auto& [key, value] : all) {
        bool isDefault =
            value.is_array() ? value.get_array().empty() : value == JsonValue(0) || value == JsonValue(false);
        // `BuildingType` is written even as 0, so that this value can't be confused with one left
        // out.
        if (!isDefault || key == "BuildingType") given[key] = value;
    }
    std::string text = PrintJson(given);
    std::vector<std::uint8_t> bytes(text.begin(), text.end());
    // Exclusive or undoes itself, so the call that unscrambles in `GetLevelMetadata` scrambles
    // here.
    SimpleCrypt::CryptExtention::Xor(bytes);
    return bytes;
}

} // namespace Tallow::QuillEngine

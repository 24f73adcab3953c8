/*
 * Converts levels between their lists and a text that people can edit. `LevelReader` sorts the
 * lines by section and only puts them together in `Finish`, so a sign can be used before it is
 * explained. Chips are read after a first `BuildCellsMap`, because the finished cells decide where
 * a chip can stand; a second one then takes the chips in. Writing checks a copy of the level first
 * and prints numbers, colours, goals, cells and chips in the order that the reader accepts. Both
 * directions share the value forms, the colour signs and the search for chip places, and must
 * change together.
 */
#include "engine/level/LevelText.h"

#include "engine/factories/CellFactory.h"
#include "engine/level/BlockEntities.h"
#include "engine/level/LevelProvider.h"
#include "engine/model/ToEnum.h"
#include "engine/rules/Cells.h"
#include "platform/core/Json.h"

#include <sstream>

namespace Tallow::QuillEngine {

namespace {

using Words = std::vector<std::string>;

[[noreturn]] void Refuse(const std::string& what) { throw FormatError(what); }

Words SplitWords(const std::string& line) {
    std::istringstream stream(line);
    return {std::istream_iterator<std::string>(stream), {}};
}

// Turns a name into its number or refuses it. A plain enumeration must also pass `ToEnum`; flags
// are let off, since a combination of them need not be a value of its own.
template <class T>
int NumberOf(std::string_view name) {
    auto value = EnumFrom<T>(name);
    if (!value || (!IsFlags<T> && !ToEnum<T>(int(*value))))
        Refuse("There is no " + TypeName<T>() + " '" + std::string(name) + "'");
    return int(*value);
}

// ---- What lies on a cell ----

/// How the value of a cell type is written.
struct ValueForm {
    // The two functions must undo each other, or a level changes when it is written and read
    // again.
    std::string (*write)(int);
    int (*read)(std::string_view);
};
template <class T>
constexpr ValueForm Named{[](int value) { return EnumName(T(value)); },
                          [](std::string_view text) { return NumberOf<T>(text); }};
constexpr ValueForm Number{[](int value) { return std::to_string(value); },
                           [](std::string_view text) { return ParseInt(text); }};
constexpr ValueForm Place{
    [](int value) { return Format("{0}:{1}", UnpackPlace(value).x, UnpackPlace(value).y); },
    [](std::string_view text) {
        auto xy = Split(text, ':');
        // "3:5" becomes {3, 5}, which is packed below as 3 * 32 + 5 = 101.
        Index2D place = xy.size() == 2 ? Index2D{ParseInt(xy[0]), ParseInt(xy[1])} : Index2D::None;
        // As unsigned numbers, negative coordinates become huge, so one comparison covers both
        // ends of 0 to 31.
        if (unsigned(place.x) > 31 || unsigned(place.y) > 31)
            Refuse("'" + std::string(text) + "' is no place x:y");
        return PackPlace(place);
    }};

/// The form of a type's additional value, or none for types without one.
const ValueForm* AdditionalForm(CellType type) {
    // A type listed here has its value stored in `AdditionalData`; null sends it on to the test
    // for layers in `ReadCell`. A form added here changes what the text of such a cell must look
    // like.
    switch (type) {
    case CellType::Conveyor: return &Named<ConveyorDirection>;
    case CellType::BoxGenerator: return &Named<Direction>;
    case CellType::Mouse: return &Named<MouseTypes>;
    case CellType::Liana: return &Named<LianaTypes>;
    case CellType::Honey: return &Named<HoneyTypes>;
    case CellType::Fence: return &Named<FenceDirection>;
    case CellType::PortalIn: return &Place;
    case CellType::Flowerbed: return &Number;
    default: return nullptr;
    }
}

bool IsLayered(CellType type) {
    return std::ranges::any_of(CellRegistrations,
                               [&](auto& layer) { return layer.Type == type && layer.IsLayered; });
}

// The bits of a cell that has nothing but the Normal type, which is what "." stands for.
constexpr std::int64_t Plain = 1 << int(CellType::Normal);

/// The entries of one cell in the lists of a level.
struct CellText {
    // The defaults describe a plain cell: no layers, no additional values, and 0 in the list of
    // entries.
    std::int64_t tileMap = Plain;
    std::string layers, additional;
    int entry = 0;
};

CellText ReadCell(std::string_view description) {
    CellText cell;
    // Builds the "type-value" items, joined by commas, that `BuildCellsMap` takes apart again. A
    // type with a value that is named twice yields two items, which are refused there.
    auto append = [](std::string& list, int type, int value) {
        list += (list.empty() ? "" : ",") + Format("{0}-{1}", type, value);
    };
    for (const std::string& part : Split(description, '/')) {
        std::string text(Trim(part));
        // The type is the first word and its value the trimmed rest, so "PortalIn 3:5" gives
        // PortalIn and "3:5". Without a blank the value is empty.
        size_t blank = text.find(' ');
        auto type = CellType(NumberOf<CellType>(text.substr(0, blank)));
        std::string_view value = blank == std::string::npos ? "" : Trim(std::string_view(text).substr(blank));
        // The bit is added to the plain cell, so Normal needn't be spelled out. The 1 is widened
        // first because the map has 64 bits.
        cell.tileMap |= std::int64_t(1) << int(type);
        // A type takes its value in one way only: as an entry, as an additional value or as
        // layers. The comparison further down refuses two mistakes at once, a layered type without
        // a number and a number for a type without layers.
        if (type == CellType::Entry)
            cell.entry = NumberOf<EntryType>(value);
        else if (auto* form = AdditionalForm(type))
            append(cell.additional, int(type), form->read(value));
        else if (value.empty() == IsLayered(type))
            Refuse(EnumName(type) + (value.empty() ? " needs its number of layers" : " has no layers"));
        else if (!value.empty())
            append(cell.layers, int(type), ParseInt(value));
    }
    return cell;
}

/// The traits of the cell itself, then its layers from the lowest up.
std::vector<CellType> OrderOfTypes() {
    // These come first, so that the last part of a description is a layer where the cell has one;
    // `NewSign` takes its letter from that part.
    std::vector<CellType> types{CellType::Entry, CellType::Basket, CellType::Fence, CellType::PortalIn,
                                CellType::PortalOut};
    for (auto& layer : CellRegistrations) types.push_back(layer.Type);
    return types;
}

std::string Describe(const CellMetadata& cell) {
    // Stays empty both for a hole and for a cell with none of these types; `WriteCells` tells them
    // apart by `IsCellExists`.
    std::string text;
    for (CellType type : OrderOfTypes()) {
        if (!cell.BitIsOne(type)) continue;
        text += (text.empty() ? "" : " / ") + EnumName(type);
        if (type == CellType::Entry) text += " " + EnumName(cell.EntryType);
        // A stored value whose type has no written form is left out, since `ReadCell` would have
        // no way to take it back.
        if (auto value = cell.GetAdditionalData(type); value && AdditionalForm(type))
            text += " " + AdditionalForm(type)->write(*value);
        if (IsLayered(type)) text += " " + std::to_string(cell.GetLayer(type));
    }
    return text;
}

// ---- The first chips ----

constexpr std::pair<char, SlotColor> ColorSigns[] = {
    {'R', SlotColor::Red},    {'B', SlotColor::Blue},     {'G', SlotColor::Green}, {'P', SlotColor::Purple},
    {'Y', SlotColor::Yellow}, {'L', SlotColor::Bilberry}, {'W', SlotColor::White},
};
constexpr int AnyColor = LevelMetadata::AnyColor;

/// Where the cells let a chip stand.
Matrix2D<char> FindChipPlaces(const LevelMetadata& level) {
    Matrix2D<char> places(level.CellsMap.Width(), level.CellsMap.Height());
    // One context serves the whole board; only the answer for each cell is kept.
    CellContext cells;
    cells.AddPositionIndex();
    level.CellsMap.ForEach([&](int x, int y, const CellMetadata& cell) {
        // Asks the cells alone. Whether the level wants a chip there at the start is a separate
        // matter, written as "-".
        places[{x, y}] = IsAvailableForSlot(CreateCells(cells, cell, {x, y}));
    });
    return places;
}

void ReadChip(std::string token, Index2D index, bool canStand, LevelMetadata& level) {
    size_t i = size_t(index.y * level.CellsMap.Width() + index.x);
    // Refuses both mismatches: a "." where a chip can stand, and any other sign where none can.
    // This keeps the two maps in step.
    if ((token == ".") == canStand)
        Refuse("The chip '" + token + "' at " + index.ToString() +
               (canStand ? ": a chip will stand there" : " can't stand there"));
    // A chip could stand here but the place begins empty. Nothing goes into `Slots`, which has
    // entries for first chips only.
    if (token == "-") level.SlotOnStart[i] = 0;
    if (token == "-" || token == ".") return;
    // "R+2" sets 2 layers of ice and leaves "R" to be read as the chip. The ice must be cut off
    // before the digits are searched for below.
    if (size_t plus = token.find('+'); plus != std::string::npos) {
        level.IceLayer[i] = ParseInt(token.substr(plus + 1));
        token.resize(plus);
    }
    if (token == "*") return level.Slots.push_back(AnyColor);
    // Colour letters are tried before type names, so a single letter from the table is always a
    // colour.
    for (auto [sign, color] : ColorSigns)
        if (token == std::string(1, sign)) return level.Slots.push_back(int(color));

    // "Bubble3" splits into the type Bubble and the number 3. Without digits the whole token is
    // the type and the 0 in `SlotLayers` stays.
    size_t digits = std::min(token.find_first_of("0123456789"), token.size());
    if (digits < token.size()) level.SlotLayers[i] = ParseInt(token.substr(digits));
    int type = NumberOf<SlotType>(token.substr(0, digits));
    level.Boosters.push_back(Format("{0}-{1},{2}", index.x, index.y, type));
    // `Slots` is used up by ordinary chips in the order of their places, so one written by its
    // type name needs an entry too, or the later colours would shift. `ChipSign` counts by the
    // same rule.
    if (SlotType(type) == SlotType::Ordinary) level.Slots.push_back(AnyColor);
}

/// Drops a list that says nothing.
template <class T>
void DropIfAll(std::vector<T>& list, const T& value) {
    if (std::ranges::all_of(list, [&](const T& item) { return item == value; })) list.clear();
}

void ReadChips(const std::vector<Words>& map, LevelMetadata& level) {
    size_t cells = level.TileMap.size();
    // The lists get their full length first, because `ReadChip` sets entries by index.
    level.SlotOnStart.assign(cells, 1);
    level.IceLayer.assign(cells, 0);
    level.SlotLayers.assign(cells, 0);
    // Needs the `CellsMap` that the first `BuildCellsMap` in `Finish` has made.
    auto places = FindChipPlaces(level);
    // Checked before the loops, which take a row and a word of the map for each place.
    if (int(map.size()) != places.Height()) Refuse("The maps of cells and chips have different heights");
    for (int y = 0; y < places.Height(); ++y) {
        if (int(map[size_t(y)].size()) != places.Width())
            Refuse(Format("Row {0} of the chips is as wide as no row of the cells", y));
        for (int x = 0; x < places.Width(); ++x)
            ReadChip(map[size_t(y)][size_t(x)], {x, y}, places[{x, y}], level);
    }
    // An empty list means the same as one full of these values: a chip everywhere, no ice, no
    // layers, drawn colours.
    DropIfAll(level.SlotOnStart, 1);
    DropIfAll(level.IceLayer, 0);
    DropIfAll(level.SlotLayers, 0);
    DropIfAll(level.Slots, AnyColor);
}

/// The sign of a cell's first chip without its ice; `colored` counts the entries of `Slots` used so far.
std::string ChipSign(const LevelMetadata& level, const CellMetadata& cell, size_t& colored) {
    auto chip = cell.Booster.value_or(BoosterMetadata());
    // Read before the counter moves on. Once `Slots` is used up, the remaining chips have a drawn
    // colour.
    int color = colored < level.Slots.size() ? level.Slots[colored] : AnyColor;
    // A cell without a booster is judged by the default `BoosterMetadata`. Chips of other types
    // take no entry of `Slots` and leave the counter alone.
    if (chip.Type == SlotType::Ordinary) ++colored;
    if (cell.Booster) return EnumName(chip.Type) + (chip.Layers ? std::to_string(chip.Layers) : "");
    // `AnyColor` has no letter in the table and so becomes "*".
    auto* known = std::ranges::find(ColorSigns, SlotColor(color), &std::pair<char, SlotColor>::second);
    return known == std::end(ColorSigns) ? "*" : std::string(1, known->first);
}

Matrix2D<std::string> MapOfChips(const LevelMetadata& level) {
    Matrix2D<std::string> map(level.CellsMap.Width(), level.CellsMap.Height());
    auto places = FindChipPlaces(level);
    size_t colored = 0;
    // The places must be visited row by row, since `colored` walks through `Slots` in that order.
    for (size_t i = 0; i < level.TileMap.size(); ++i) {
        Index2D index{int(i) % map.Width(), int(i) / map.Width()};
        const CellMetadata& cell = level.CellsMap[index];
        int ice = level.IceLayer.empty() ? 0 : level.IceLayer[i];
        // Only the last branch calls `ChipSign`, so places without a first chip use up no colour.
        if (!places[index])
            map[index] = ".";
        else if (!cell.HasSlotOnStart)
            map[index] = "-";
        else
            map[index] = ChipSign(level, cell, colored) + (ice > 0 ? "+" + std::to_string(ice) : "");
    }
    return map;
}

// ---- Goals, colours and numbers ----

/// What a goal's number names.
const ValueForm& TargetForm(GameMode kind) {
    switch (kind) {
    case GameMode::CollectColor: return Named<SlotColor>;
    case GameMode::CollectItem: return Named<DropItem>;
    case GameMode::CollectSlot:
    case GameMode::PickApples: return Named<SlotType>;
    // The kinds that remain, such as honey and roses, name a type of cell.
    default: return Named<CellType>;
    }
}

const GoalList* FindGoalList(const std::string& kind) {
    // Null tells the reader that the word is no goal, and the line is then taken for a number.
    auto* found = std::ranges::find(GoalLists, kind, [](auto& list) { return EnumName(list.kind); });
    return found == std::end(GoalLists) ? nullptr : found;
}

void ReadGoal(const GoalList& list, const Words& words, LevelMetadata& level) {
    // "CollectColor Red 20" has three words; the fourth can only be "growing".
    bool isGrowing = words.size() == 4 && words[3] == "growing";
    if (words.size() != 3 && !isGrowing) Refuse("A goal is written: " + words[0] + " what count");
    // The mode is the sum of the goals that are written, so the text has no line for it and
    // `WriteNumbers` leaves it out.
    level.GameMode = level.GameMode | list.kind;
    (level.*list.items).push_back({TargetForm(list.kind).read(words[1]), ParseInt(words[2]), isGrowing});
}

void ReadColours(const Words& words, LevelMetadata& level) {
    // Word 0 is "Colours" itself. "Red:3" gives a colour with the weight 3.
    for (size_t i = 1; i < words.size(); ++i) {
        auto parts = Split(words[i], ':');
        level.Colours.push_back(NumberOf<SlotColor>(parts[0]));
        if (parts.size() > 1) level.ColoursWeight.push_back(ParseInt(parts[1]));
    }
    // Weights match colours by position, so either all colours have one or none does.
    if (!level.ColoursWeight.empty() && level.ColoursWeight.size() != level.Colours.size())
        Refuse("Some colours have no weight");
}

// Lets the text say None, while a missing `BuildingType` is an error.
constexpr int NoBonus = -1;

JsonValue ReadValue(const std::string& name, const std::string& value) {
    // Tested by name first, because its value is a word that would otherwise stay a string.
    if (name == "BuildingType") return value == "None" ? NoBonus : NumberOf<BonusType>(value);
    if (value == "true" || value == "false") return value == "true";
    // Text made of digits and minus signs must be a number, so "1-2" goes to `ParseInt` and not to
    // the strings.
    if (value.find_first_not_of("-0123456789") == std::string::npos) return ParseInt(value);
    return JsonValue(value);
}

std::string WriteValue(const std::string& name, const JsonValue& value) {
    if (name == "BuildingType")
        return value == JsonValue(NoBonus) ? "None" : EnumName(BonusType(value.to_number<int>()));
    return value.is_string() ? std::string(value.get_string()) : PrintJson(value);
}

std::string ReadBlocker(const Words& words) {
    using namespace BlockEntities;
    // The name after Bonus or Advantage is stored as the number of its type, in the form that
    // `BlockEntities` describes.
    if (words.size() == 3 && words[1] == Bonus)
        return Format("{0}_{1}", Bonus, NumberOf<BonusType>(words[2]));
    if (words.size() == 3 && words[1] == Advantage)
        return Format("{0}_{1}", Advantage, NumberOf<AdvantageType>(words[2]));
    for (const char* name : {None, TwoBombs, Rainbow, RainbowDynamite})
        if (words.size() == 2 && words[1] == name) return name;
    Refuse("A blocker is TwoBombs, Rainbow, RainbowDynamite, or Bonus or Advantage with its name");
}

// ---- Reading the whole text ----

class LevelReader {
public:
    // Keeps None if the text has no Blocker line.
    std::string BlockEntity = BlockEntities::None;

    // Good for one text only: the lines gather in the fields, and `Finish` moves the level out.
    QuillConfig Read(std::string_view text) {
        int number = 0;
        for (std::string line : Split(text, '\n')) {
            ++number;
            // Cuts off a comment. Without a "#", `find` gives the greatest number and the line
            // keeps its size.
            line.resize(std::min(line.find('#'), line.size()));
            try {
                if (Words words = SplitWords(line); !words.empty()) ReadLine(words, line);
            } catch (const Exception& error) {
                // Errors within a line get its number. Those from `Finish` concern the text as a
                // whole and come without one.
                Refuse(Format("Line {0}: {1}", number, error.Message()));
            }
        }
        return Finish();
    }

private:
    void ReadLine(const Words& words, const std::string& line) {
        // A heading is one of these words alone on its line. No section leads back to the start,
        // so numbers, colours and goals must stand before the first heading.
        if (words.size() == 1 && (words[0] == "cells" || words[0] == "where" || words[0] == "chips")) {
            _section = words[0];
        } else if (_section == "cells") {
            _cells.push_back(words);
        } else if (_section == "chips") {
            _chips.push_back(words);
        } else if (_section == "where") {
            // The description is what follows the sign on its line. It is read at once, so a
            // mistake in it is reported with the line number.
            if (!_signs.TryAdd(words[0], ReadCell(line.substr(line.find(words[0]) + words[0].size()))))
                Refuse("'" + words[0] + "' is explained twice");
        } else if (words[0] == "Colours") {
            ReadColours(words, _level);
        } else if (words[0] == "Blocker") {
            BlockEntity = ReadBlocker(words);
        } else if (auto* goal = FindGoalList(words[0])) {
            ReadGoal(*goal, words, _level);
        } else {
            if (words.size() != 2) Refuse("'" + words[0] + "' is no goal; a number is written: name value");
            // The name isn't checked here, only when `Finish` reads the values into the level. If
            // a name comes twice, the last value wins.
            _values[words[0]] = ReadValue(words[0], words[1]);
        }
    }

    QuillConfig Finish() {
        if (!_values.contains("BuildingType")) Refuse("BuildingType is missing: the level's bonus, or None");
        if (_cells.empty()) Refuse("The map of the cells is missing");
        {
            // Lives for this block only, so that it covers the reading of the values and nothing
            // after it.
            StrictJson strict;
            ReadJson(_values, _level);
        }
        QuillConfig config;
        // The first row sets the width; the loop below holds the others to it.
        config.Settings.Cols = int(_cells.front().size());
        config.Settings.Rows = int(_cells.size());
        for (const Words& row : _cells) {
            if (row.size() != _cells.front().size()) Refuse("The rows of the cells have different widths");
            for (const std::string& sign : row) AddCell(sign);
        }
        // `Layers` isn't dropped with these two, because `BuildCellsMap` requires it even when it
        // says nothing.
        DropIfAll(_level.AdditionalData, std::string());
        DropIfAll(_level.Entry, 0);
        // At this point no list of chips exists, so each place that can hold a chip counts as
        // having one.
        BuildCellsMap(_level, config.Settings);
        if (!_chips.empty()) {
            ReadChips(_chips, _level);
            // Brings the new lists into the cells and checks them, for example that a rope still
            // has its chip.
            BuildCellsMap(_level, config.Settings);
        }
        config.Metadata = std::move(_level);
        return config;
    }

    void AddCell(const std::string& sign) {
        CellText cell;
        // "_" is tested before the explained signs and so is a hole in any case, while a "." that
        // is explained takes that meaning.
        if (sign == "_")
            cell.tileMap = 0;
        else if (auto* known = _signs.TryGet(sign))
            cell = *known;
        else if (sign != ".")
            Refuse("'" + sign + "' isn't explained");
        // The four lists grow together, one entry for each place, also for holes.
        _level.TileMap.push_back(cell.tileMap);
        _level.Layers.push_back(cell.layers);
        _level.AdditionalData.push_back(cell.additional);
        _level.Entry.push_back(cell.entry);
    }

    LevelMetadata _level;
    // The plain "name value" lines, held back until `Finish` reads them in one go.
    JsonObject _values;
    // Empty until the first heading.
    std::string _section;
    std::vector<Words> _cells, _chips;
    // What each sign stands for, already in the form of the level's lists.
    OrderedMap<std::string, CellText> _signs;
};

// ---- Writing it ----

/// A letter of the top layer's name that isn't taken yet, or a number.
std::string NewSign(const std::string& description, const OrderedMap<std::string, std::string>& signs) {
    auto isTaken = [&](const std::string& sign) {
        return std::ranges::any_of(signs, [&](auto& known) { return known.second == sign; });
    };
    // The last part of a description is the top layer, and its first word the type name without
    // the value.
    std::string name = SplitWords(Split(description, '/').back()).front();
    // Tries the small letters of the whole name before the capitals: r, o, p, e for Rope, then R,
    // O, P, E.
    for (auto change : {&tolower, &toupper})
        for (char c : name)
            if (std::string sign(1, char(change(c))); !isTaken(sign)) return sign;
    // With all letters taken, the first free number from 1 up is the sign.
    int number = 1;
    while (isTaken(std::to_string(number))) ++number;
    return std::to_string(number);
}

void WriteMap(std::ostream& out, const Matrix2D<std::string>& map) {
    size_t width = 0;
    // Signs are padded to the widest one, so that columns stand under each other. `SplitWords`
    // doesn't mind the extra blanks on reading.
    for (const std::string& sign : map) width = std::max(width, sign.size());
    for (int y = 0; y < map.Height(); ++y) {
        std::string line = " ";
        for (int x = 0; x < map.Width(); ++x)
            line += " " + map[{x, y}] + std::string(width - map[{x, y}].size(), ' ');
        out << line.substr(0, line.find_last_not_of(' ') + 1) << '\n';
    }
}

void WriteNumbers(std::ostream& out, const LevelMetadata& level) {
    const JsonValue values = WriteJson(level), defaults = WriteJson(LevelMetadata());
    for (const auto& [name, value] : values.get_object()) {
        // The mode follows from the goals, and lists have their own sections. `BuildingType` is
        // printed even at its default, since the reader insists on it.
        bool isSaid =
            name == "GameMode" || value.is_array() || (value == defaults.at(name) && name != "BuildingType");
        if (!isSaid) out << name << ' ' << WriteValue(name, value) << '\n';
    }
}

void WriteColoursAndGoals(std::ostream& out, const LevelMetadata& level) {
    out << "Colours";
    for (size_t i = 0; i < level.Colours.size(); ++i) {
        out << ' ' << EnumName(SlotColor(level.Colours[i]));
        // The index is covered: `BuildCellsMap` has refused weights that are fewer than the
        // colours.
        if (!level.ColoursWeight.empty()) out << ':' << level.ColoursWeight[i];
    }
    out << '\n';
    // Goals come from `GetGoals`, so lists outside the mode are left out, and of honey and roses
    // only the first entry is written.
    for (const LevelGoal& goal : GetGoals(level))
        out << EnumName(goal.Kind) << ' ' << GoalTargetName(goal.Kind, goal.Item.Id) << ' ' << goal.Item.Count
            << (goal.Item.IsGrowing ? " growing" : "") << '\n';
}

void WriteCells(std::ostream& out, const Matrix2D<CellMetadata>& cells) {
    OrderedMap<std::string, std::string> signs; // by what they stand for
    auto signOf = [&](const CellMetadata& cell) -> std::string {
        std::string description = Describe(cell);
        if (description.empty()) return cell.IsCellExists() ? "." : "_";
        // Equal descriptions share one sign, handed out at the first cell that needs it, row by
        // row.
        if (!signs.contains(description)) signs[description] = NewSign(description, signs);
        return signs.at(description);
    };
    Matrix2D<std::string> map(cells.Width(), cells.Height());
    // The map is filled before anything is printed, because this is what collects the signs for
    // the "where" section.
    for (int y = 0; y < map.Height(); ++y)
        for (int x = 0; x < map.Width(); ++x) map[{x, y}] = signOf(cells[{x, y}]);
    out << "\ncells\n";
    WriteMap(out, map);
    if (!signs.empty()) out << "where\n";
    for (auto& [description, sign] : signs) out << "  " << sign << "  " << description << '\n';
}

void WriteChips(std::ostream& out, const LevelMetadata& level) {
    // Without these lists the board begins with drawn chips wherever one can stand, which is also
    // what a text without this section means. `SlotLayers` isn't asked, as it counts only together
    // with `Boosters`.
    if (level.Slots.empty() && level.Boosters.empty() && level.SlotOnStart.empty() && level.IceLayer.empty())
        return;
    out << "\nchips\n";
    WriteMap(out, MapOfChips(level));
}

} // namespace

QuillConfig ReadLevelText(std::string_view text) { return LevelReader().Read(text); }

std::string ReadBlockEntity(std::string_view text) {
    LevelReader reader;
    // The whole text is read and checked, so a faulty level throws here as well, even if its
    // Blocker line is fine.
    reader.Read(text);
    return reader.BlockEntity;
}

std::string WriteLevelText(const QuillConfig& config) {
    // A copy, because the call below rebuilds its `CellsMap`. That call also throws for a faulty
    // level before any text is made.
    LevelMetadata level = config.Metadata;
    BuildCellsMap(level, config.Settings);
    std::ostringstream out;
    WriteNumbers(out, level);
    WriteColoursAndGoals(out, level);
    WriteCells(out, level.CellsMap);
    WriteChips(out, level);
    return out.str();
}

std::string GoalTargetName(GameMode kind, int id) { return TargetForm(kind).write(id); }

} // namespace Tallow::QuillEngine

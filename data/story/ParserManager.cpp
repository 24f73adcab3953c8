/*
 * Turns the argument text of a level event into a typed structure and back. GetDataParser maps the
 * event's type to one shared DataParser, which picks the Read and Write overloads for its
 * structure. Fields are found by position, so the two functions of a pair must agree on the order
 * and on which optional fields may be left out. A new layout needs both overloads and a case in
 * the switch. An event type without a layout gives a null pointer or an empty text, while a text
 * that can't be read gives a structure with default values.
 */
#include "data/story/ParserManager.h"

#include "data/story/DataFields.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

namespace {

constexpr const char* Flip = "flip";
constexpr const char* Show = "show";

/// A number that may be unreadable.
std::optional<float> TryFloat(const std::string& text) {
    // The failure is an answer here: the dialogue reader uses it to tell a depth from a word, and
    // the building reader to fall back to 0.
    try {
        return CommonExtensions::ToFloat(text);
    } catch (const Exception&) {
        return {};
    }
}

using Texts = std::vector<std::string>;
std::string Flag(bool value) { return value ? "true" : "false"; }

// Takes up two fields, x and then y, so whatever follows a vector stands two places further on.
void Add(Texts& texts, const SerializedVector2& vector) {
    texts.push_back(ToText(vector.x));
    texts.push_back(ToText(vector.y));
}

// ---- One pair for each layout ----

void Read(const DataFields& fields, BuildingLevelEventData& data) {
    data.BuildingType = fields.Enum<BuildingType>(0);
    // The flag remembers that the field was there, so that Write can leave it out again. The other
    // readers use their With... flags in the same way.
    if ((data.WithZoom = fields.Has(1))) data.Zoom = fields.Enum<CameraZoom>(1);
    // An unreadable time counts as 0 and doesn't fail the whole event; the flag stays set.
    if ((data.WithZoomTime = fields.Has(2))) data.ZoomTime = TryFloat(fields[2]).value_or(0);
}
Texts Write(const BuildingLevelEventData& data) {
    Texts texts{EnumName(data.BuildingType)};
    if (data.WithZoom) texts.push_back(EnumName(data.Zoom));
    // Without a zoom the time is dropped too: it would land in field 1, where Read expects the
    // zoom.
    if (data.WithZoom && data.WithZoomTime) texts.push_back(ToText(data.ZoomTime));
    return texts;
}

void Read(const DataFields& fields, DecorationLevelEventData& data) {
    data.BuildingType = fields.Enum<BuildingType>(0);
    data.Index = fields.Int(1);
    if ((data.WithPosition = fields.Has(2))) data.RevididiDecorAnimPosition = fields.Vector(2);
    data.RevididiAnimFaceToLeft = fields.Contain(Flip);
    // In "Home/2/10/-3/flip/100/200" the word takes field 4 and the camera begins at 5; without
    // the word it begins at 4.
    size_t camera = data.RevididiAnimFaceToLeft ? 5 : 4;
    if (fields.Has(camera)) data.CameraDecorPosition = fields.Vector(camera);
}
Texts Write(const DecorationLevelEventData& data) {
    Texts texts{EnumName(data.BuildingType), std::to_string(data.Index)};
    // A camera at exactly 0, 0 counts as not set.
    bool hasCamera = data.CameraDecorPosition.x != 0 || data.CameraDecorPosition.y != 0;
    // Either the text ends after the index or both vectors are written. A camera alone thus gets
    // zeros for the girl's position before it, and reading that text back sets WithPosition.
    if (!data.WithPosition && !hasCamera && !data.RevididiAnimFaceToLeft) return texts;
    Add(texts, data.RevididiDecorAnimPosition); // readers find the camera by what stands before it
    if (data.RevididiAnimFaceToLeft) texts.push_back(Flip);
    Add(texts, data.CameraDecorPosition);
    return texts;
}

void Read(const DataFields& fields, AddWorkerLevelEventData& data) {
    data.ForBuilding = fields.Enum<BuildingType>(0);
    data.WorkerType = fields.Enum<WorkerType>(1);
    if ((data.WithFlip = fields.Has(2))) data.FlippedX = fields.Bool(2);
}
Texts Write(const AddWorkerLevelEventData& data) {
    Texts texts{EnumName(data.ForBuilding), EnumName(data.WorkerType)};
    if (data.WithFlip) texts.push_back(Flag(data.FlippedX));
    return texts;
}

void Read(const DataFields& fields, OpenAmuletLevelEventData& data) {
    data.BuildingType = fields.Enum<BuildingType>(0);
    // "Barn" alone means 3 seconds, not the structure's default of 0. Write puts the number in
    // each time, so the text grows when it is saved again.
    data.Seconds = fields.Has(1) ? fields.Int(1) : 3;
    if (fields.Has(2)) data.AmuletsCameraData = fields.Cameras(2);
}
Texts Write(const OpenAmuletLevelEventData& data) {
    Texts cameras;
    // Three separators nest here: in "Barn/5/100|20|Far,120|30|Far" slashes part the fields,
    // commas the cameras, and bars the x, y and zoom of one camera.
    for (const CameraData& camera : data.AmuletsCameraData) {
        Texts parts;
        Add(parts, camera.CameraPosition);
        parts.push_back(EnumName(camera.CameraZoom));
        cameras.push_back(Join(parts, StaticSettings::ThirdDataStrSeparator));
    }
    return {EnumName(data.BuildingType), std::to_string(data.Seconds),
            Join(cameras, StaticSettings::SecondDataStrSeparator)};
}

void Read(const DataFields& fields, DialogueLevelEventData& data) {
    data.DialogueType = fields.Enum<DialogueType>(0);
    data.Zoom = fields.Enum<CameraZoom>(1);
    // An empty field keeps the default message, "empty".
    if (!fields[2].empty()) data.Message = fields[2];
    data.Position = {fields.Float(3), fields.Float(4), 0};
    data.Time = fields.Float(5);
    // The rest of the text is optional, and the lines below rely on field 6 being there.
    if (!fields.Has(6)) return;
    size_t flip = 6;
    // Field 6 may be the depth, "flip" or "show". In ".../4/-1/flip/show" it reads as a number, so
    // "flip" is looked for at 7. In ".../4/show" the number fails, the place stays 6, and only the
    // last field matches.
    if (auto depth = fields[6] == Flip ? std::nullopt : TryFloat(fields[6])) {
        data.WithZPosition = true;
        data.ZPosition = *depth;
        flip = 7;
    }
    data.RevididiAnimFaceToLeft = fields.Has(flip) && fields[flip] == Flip;
    data.ShowCharacter = fields[fields.Count() - 1] == Show;
}
Texts Write(const DialogueLevelEventData& data) {
    Texts texts{EnumName(data.DialogueType), EnumName(data.Zoom), data.Message};
    // Only x and y go here. The depth is written after the time, from ZPosition, and Position.z is
    // not saved.
    Add(texts, {data.Position.x, data.Position.y});
    texts.push_back(ToText(data.Time));
    if (data.WithZPosition) texts.push_back(ToText(data.ZPosition));
    if (data.RevididiAnimFaceToLeft) texts.push_back(Flip);
    if (data.ShowCharacter) texts.push_back(Show);
    return texts;
}

void Read(const DataFields& fields, OnLevelOpenedData& data) {
    // The text has the level's type first, as in "Hard/Mill", the reverse of the structure's
    // order.
    data.LevelType = fields.Enum<LevelType>(0);
    data.BuildingType = fields.Enum<BuildingType>(1);
}
Texts Write(const OnLevelOpenedData& data) { return {EnumName(data.LevelType), EnumName(data.BuildingType)}; }

void Read(const DataFields& fields, LevelDetailsData& data) {
    data.LevelWindowContentType = fields.Enum<LevelWindowContentType>(0);
    if ((data.WithBuilding = fields.Has(1))) data.BuildingType = fields.Enum<BuildingType>(1);
}
Texts Write(const LevelDetailsData& data) {
    Texts texts{EnumName(data.LevelWindowContentType)};
    if (data.WithBuilding) texts.push_back(EnumName(data.BuildingType));
    return texts;
}

void Read(const DataFields& fields, SetMainCharacterDialoguesData& data) {
    // Each line takes three fields, and an incomplete group at the end is ignored:
    // "Text/key/3/Text" gives one line, as 3 + 2 is not below 4. There is no upper limit here,
    // unlike in Write.
    for (size_t i = 0; i + 2 < fields.Count(); i += 3)
        data.DialogueData.push_back({fields.Enum<DialogueType>(i), fields[i + 1], fields.Float(i + 2)});
}
Texts Write(const SetMainCharacterDialoguesData& data) {
    constexpr size_t Most = 3;
    Texts texts;
    // Lines after the third are left out of the text, even if they were read from one.
    for (size_t i = 0; i < std::min(Most, data.DialogueData.size()); ++i) {
        const Dialogue& line = data.DialogueData[i];
        texts.insert(texts.end(), {EnumName(line.DialogueType), line.Data, ToText(line.Time)});
    }
    return texts;
}

void Read(const DataFields& fields, OpenBuildingData& data) {
    data.BuildingType = fields.Enum<BuildingType>(0);
}
Texts Write(const OpenBuildingData& data) { return {EnumName(data.BuildingType)}; }
void Read(const DataFields& fields, NewBuildingWindowData& data) {
    data.BuildingType = fields.Enum<BuildingType>(0);
}
Texts Write(const NewBuildingWindowData& data) { return {EnumName(data.BuildingType)}; }

void Read(const DataFields& fields, ShowLockerData& data) {
    data.BuildingType = fields.Enum<BuildingType>(0);
    data.WithBuildingInProgress = fields.Has(1) && fields.Bool(1);
    data.WithDialogueTime = fields.Has(2);
    // Without the field the girl talks for 5 seconds; the flag stays false, so Write doesn't turn
    // this default into a field.
    data.DialogueTime = data.WithDialogueTime ? fields.Int(2) : 5;
}
Texts Write(const ShowLockerData& data) {
    // The progress flag is written even when false, which keeps the dialogue time at field 2.
    Texts texts{EnumName(data.BuildingType), Flag(data.WithBuildingInProgress)};
    if (data.WithDialogueTime) texts.push_back(std::to_string(data.DialogueTime));
    return texts;
}

void Read(const DataFields& fields, UnlockAreaData& data) {
    data.UnlockAreaType = fields.Enum<BuildingType>(0);
    data.BuildingTypes = CommonExtensions::ToEnumArray<BuildingType>(fields[1]);
    // The first building of the list is the area's own and is taken out of it: "Forest,Livestock"
    // gives Forest here and leaves only Livestock in BuildingTypes. Write puts it back in front.
    data.UnlockAreaBuildingType = data.BuildingTypes.front();
    data.BuildingTypes.erase(data.BuildingTypes.begin());
    data.WithoutUnlockAreaBuilding = fields.Bool(2);
    data.BuildLevel = fields.Int(3);
    data.WithDialogue = fields.Has(4);
    if (data.WithDialogue && !fields[4].empty()) data.DialogueData = fields[4];
}
Texts Write(const UnlockAreaData& data) {
    Texts buildings{EnumName(data.UnlockAreaBuildingType)};
    for (BuildingType building : data.BuildingTypes) buildings.push_back(EnumName(building));
    Texts texts{EnumName(data.UnlockAreaType), Join(buildings, StaticSettings::SecondDataStrSeparator),
                Flag(data.WithoutUnlockAreaBuilding), std::to_string(data.BuildLevel)};
    if (data.WithDialogue) texts.push_back(data.DialogueData);
    return texts;
}

void Read(const DataFields& fields, SetCharacterPositionData& data) {
    data.Position = fields.Vector(0);
    // The position fills fields 0 and 1, so the flip comes at 2.
    if ((data.WithFlip = fields.Has(2))) data.FlipX = fields.Bool(2);
}
Texts Write(const SetCharacterPositionData& data) {
    Texts texts;
    Add(texts, data.Position);
    // These words are capitalised, unlike those from Flag.
    if (data.WithFlip) texts.push_back(data.FlipX ? "True" : "False");
    return texts;
}

void Read(const DataFields& fields, SendTutorAnalyticsEventData& data) {
    // Both fields are required. A shorter text is refused before anything is stored.
    if (fields.Count() < 2) throw FormatError("wrong parameters from tutorial event");
    data.StepNumber = fields.Int(0);
    data.Reason = fields[1];
}
Texts Write(const SendTutorAnalyticsEventData& data) {
    return {std::to_string(data.StepNumber), data.Reason};
}

void Read(const DataFields& fields, ShowBuildingWindowData& data) {
    data.ForBuilding = fields.Enum<BuildingType>(0);
    data.WorkerType = fields.Enum<WorkerType>(1);
    // Only the presence of a third field counts, not its text: "Barn/Support/false" is an update
    // too.
    data.IsUpdate = fields.Has(2);
}
Texts Write(const ShowBuildingWindowData& data) {
    Texts texts{EnumName(data.ForBuilding), EnumName(data.WorkerType)};
    if (data.IsUpdate) texts.push_back("true");
    return texts;
}

// Joins one pair of Read and Write to the common interface. The overloads are chosen by T at
// compile time, so a structure that lacks either of them doesn't build.
template <class T>
class DataParser : public IDataParser {
public:
    std::unique_ptr<BaseLevelEditorData> CreateBaseData() const override { return std::make_unique<T>(); }
    std::unique_ptr<BaseLevelEditorData> Deserialize(std::string_view text) const override {
        try {
            auto data = std::make_unique<T>();
            Read(DataFields(text), *data);
            return data;
        } catch (const Exception& error) {
            // The half-filled structure is dropped for a fresh one, so the caller never sees a mix
            // of read and default values. Only the log tells this result from a text that really
            // holds the defaults.
            Log().Error(Format("Exception: {0}", error.Message()));
            return CreateBaseData();
        }
    }
    std::string Serialize(const BaseLevelEditorData& data) const override {
        const T* own = dynamic_cast<const T*>(&data);
        // Data of another type is logged and replaced by the defaults of T, so the text still has
        // this event's layout.
        if (!own) Log().Error(Format("Exception: {0}", "The data is of another event"));
        return Join(Write(own ? *own : T()), StaticSettings::DataStrSeparator);
    }
    AnyValue ValueOf(BaseLevelEditorData& data) const override {
        // The cast to a reference throws on data of another type, where Serialize only logs: pass
        // data that a parser for the same T made.
        return AnyValue::Of(dynamic_cast<T&>(data));
    }
};

template <class T>
const IDataParser& Parser() {
    // One parser for each T, made at the first call and kept until the program ends. It holds no
    // state, so event types with the same layout can share it, and callers must not delete it.
    static const DataParser<T> parser;
    return parser;
}

} // namespace

const IDataParser* ParserManager::GetDataParser(LevelEventType type) {
    // Types that share a layout share a parser, such as Building and Upgrade. The default covers
    // types without one, such as Present, so callers must check for null.
    switch (type) {
    case LevelEventType::Building:
    case LevelEventType::Upgrade: return &Parser<BuildingLevelEventData>();
    case LevelEventType::Decoration: return &Parser<DecorationLevelEventData>();
    case LevelEventType::AddWorker: return &Parser<AddWorkerLevelEventData>();
    case LevelEventType::OpenAmulet: return &Parser<OpenAmuletLevelEventData>();
    case LevelEventType::Dialogue: return &Parser<DialogueLevelEventData>();
    case LevelEventType::OnLevelOpened: return &Parser<OnLevelOpenedData>();
    case LevelEventType::LevelDetails: return &Parser<LevelDetailsData>();
    case LevelEventType::SetMainCharacterDialogues: return &Parser<SetMainCharacterDialoguesData>();
    case LevelEventType::OpenBuilding: return &Parser<OpenBuildingData>();
    case LevelEventType::ShowLocker: return &Parser<ShowLockerData>();
    case LevelEventType::UnlockArea: return &Parser<UnlockAreaData>();
    case LevelEventType::SetCharacterPosition: return &Parser<SetCharacterPositionData>();
    case LevelEventType::SendTutorAnalyticsEvent: return &Parser<SendTutorAnalyticsEventData>();
    case LevelEventType::ShowBuildX2: return &Parser<ShowBuildingWindowData>();
    case LevelEventType::NewBuilding:
    case LevelEventType::UpgradeBuilding: return &Parser<NewBuildingWindowData>();
    default: return nullptr;
    }
}

std::unique_ptr<BaseLevelEditorData> ParserManager::DeserializeData(std::string_view data,
                                                                    LevelEventType type) {
    // Null means that this type has no layout; a failed reading still returns an object. The
    // caller owns the result.
    const IDataParser* parser = GetDataParser(type);
    return parser ? parser->Deserialize(data) : nullptr;
}

std::string ParserManager::SerializeData(LevelEventType type, const BaseLevelEditorData& data) {
    const IDataParser* parser = GetDataParser(type);
    // The empty text stands for a type without a layout, and nothing is logged for it.
    return parser ? parser->Serialize(data) : "";
}

} // namespace Tallow

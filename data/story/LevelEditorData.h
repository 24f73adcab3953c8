#pragma once
#include "data/config/DialogueData.h"
#include "data/story/CameraData.h"
#include "data/story/LevelEventData.h"

/// The arguments of level events, one class for each layout of their data strings.
namespace Tallow {

struct BaseLevelEditorData {
    virtual ~BaseLevelEditorData() = default;
};

/// Building, Upgrade: "Mill/Far/1.5"
struct BuildingLevelEventData : BaseLevelEditorData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    bool WithZoom = false;
    CameraZoom Zoom = CameraZoom::Middle;
    bool WithZoomTime = false;
    float ZoomTime = 0;
};
BOOST_DESCRIBE_STRUCT(BuildingLevelEventData, (), (BuildingType, WithZoom, Zoom, WithZoomTime, ZoomTime))

/// Decoration: "Home/2", then where the girl goes, "flip" for her facing left, and where the camera looks:
/// "Home/2/10/-3/flip/100/200"
struct DecorationLevelEventData : BaseLevelEditorData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    int Index = 0;
    bool WithPosition = false;
    SerializedVector2 RevididiDecorAnimPosition;
    bool RevididiAnimFaceToLeft = false;
    SerializedVector2 CameraDecorPosition;
};
BOOST_DESCRIBE_STRUCT(DecorationLevelEventData, (),
                      (BuildingType, Index, WithPosition, RevididiDecorAnimPosition, RevididiAnimFaceToLeft,
                       CameraDecorPosition))

/// AddWorker: "Gardenbed/Support/true", the last for a flipped one
struct AddWorkerLevelEventData : BaseLevelEditorData {
    BuildingType ForBuilding = BuildingType::None;
    Tallow::WorkerType WorkerType = Tallow::WorkerType::Support;
    bool WithFlip = false, FlippedX = false;
};
BOOST_DESCRIBE_STRUCT(AddWorkerLevelEventData, (), (ForBuilding, WorkerType, WithFlip, FlippedX))

/// OpenAmulet: "Barn/5/100|20|Far,120|30|Far", one place of the camera for each level of the building
struct OpenAmuletLevelEventData : BaseLevelEditorData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    int Seconds = 0;
    std::vector<CameraData> AmuletsCameraData;
};
BOOST_DESCRIBE_STRUCT(OpenAmuletLevelEventData, (), (BuildingType, Seconds, AmuletsCameraData))

/// Dialogue: "Text/Middle/key/100/-20/4", then the depth, "flip" for a bubble to the right and "show" for the
/// character
struct DialogueLevelEventData : BaseLevelEditorData {
    Tallow::DialogueType DialogueType = Tallow::DialogueType::None;
    CameraZoom Zoom = CameraZoom::Middle;
    bool RevididiAnimFaceToLeft = false, ShowCharacter = false;
    std::string Message = "empty";
    float Time = 0;
    bool WithZPosition = false;
    float ZPosition = 0;
    SerializedVector3 Position;
};
BOOST_DESCRIBE_STRUCT(DialogueLevelEventData, (),
                      (DialogueType, Zoom, RevididiAnimFaceToLeft, ShowCharacter, Message, Time,
                       WithZPosition, ZPosition, Position))

/// OnLevelOpened: "Hard/Mill"
struct OnLevelOpenedData : BaseLevelEditorData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    Tallow::LevelType LevelType = Tallow::LevelType::Default;
};
BOOST_DESCRIBE_STRUCT(OnLevelOpenedData, (), (BuildingType, LevelType))

/// LevelDetails: "UpgradeBuilding/Mill", or the content type alone
struct LevelDetailsData : BaseLevelEditorData {
    Tallow::LevelWindowContentType LevelWindowContentType = Tallow::LevelWindowContentType::Default;
    bool WithBuilding = false;
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
};
BOOST_DESCRIBE_STRUCT(LevelDetailsData, (), (LevelWindowContentType, WithBuilding, BuildingType))

struct Dialogue {
    Tallow::DialogueType DialogueType = Tallow::DialogueType::None;
    std::string Data;
    float Time = 0;
};
BOOST_DESCRIBE_STRUCT(Dialogue, (), (DialogueType, Data, Time))

/// SetMainCharacterDialogues: three lines at most, "Text/key/3/Text/other_key/3"
struct SetMainCharacterDialoguesData : BaseLevelEditorData {
    std::vector<Dialogue> DialogueData;
};
BOOST_DESCRIBE_STRUCT(SetMainCharacterDialoguesData, (), (DialogueData))

/// OpenBuilding: "Barn"
struct OpenBuildingData : BaseLevelEditorData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
};
BOOST_DESCRIBE_STRUCT(OpenBuildingData, (), (BuildingType))

/// NewBuilding, UpgradeBuilding: "Barn"
struct NewBuildingWindowData : BaseLevelEditorData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
};
BOOST_DESCRIBE_STRUCT(NewBuildingWindowData, (), (BuildingType))

/// ShowLocker: "Forest/true/8": whether work begins there, and how many seconds the girl talks
struct ShowLockerData : BaseLevelEditorData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    bool WithDialogueTime = false;
    int DialogueTime = 0;
    bool WithBuildingInProgress = false;
};
BOOST_DESCRIBE_STRUCT(ShowLockerData, (),
                      (BuildingType, WithDialogueTime, DialogueTime, WithBuildingInProgress))

/// UnlockArea: "Forest/Forest,Livestock/false/0/key,other_key": the area; its own building and the others;
/// whether the window leaves the first out; the first one's level; what the girl says
struct UnlockAreaData : BaseLevelEditorData {
    BuildingType UnlockAreaType = BuildingType::None, UnlockAreaBuildingType = BuildingType::None;
    bool WithoutUnlockAreaBuilding = false;
    int BuildLevel = 0;
    std::vector<BuildingType> BuildingTypes;
    bool WithDialogue = false;
    std::string DialogueData = "empty";
};
BOOST_DESCRIBE_STRUCT(UnlockAreaData, (),
                      (UnlockAreaType, UnlockAreaBuildingType, WithoutUnlockAreaBuilding, BuildLevel,
                       BuildingTypes, WithDialogue, DialogueData))

/// SetCharacterPosition: "3.5/-2/true", the last for a flipped one
struct SetCharacterPositionData : BaseLevelEditorData {
    bool WithFlip = false, FlipX = false;
    SerializedVector2 Position;
};
BOOST_DESCRIBE_STRUCT(SetCharacterPositionData, (), (WithFlip, FlipX, Position))

/// SendTutorAnalyticsEvent: "3/start"
struct SendTutorAnalyticsEventData : BaseLevelEditorData {
    std::string Reason;
    int StepNumber = 0;
};
BOOST_DESCRIBE_STRUCT(SendTutorAnalyticsEventData, (), (Reason, StepNumber))

/// ShowBuildX2: "Barn/Support", with anything more for an update
struct ShowBuildingWindowData : BaseLevelEditorData {
    BuildingType ForBuilding = BuildingType::None;
    Tallow::WorkerType WorkerType = Tallow::WorkerType::Support;
    bool IsUpdate = false;
};
BOOST_DESCRIBE_STRUCT(ShowBuildingWindowData, (), (ForBuilding, WorkerType, IsUpdate))

} // namespace Tallow

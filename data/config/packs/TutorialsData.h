#pragma once
#include "engine/model/Enumerations.h"
#include "engine/model/Index2D.h"
#include "platform/core/Json.h"

namespace Tallow {

/// What a tutorial can point at. Things on the screen register themselves under these.
enum class TutorialObjectType {
    StartLevelWindowBooster0 = 0,
    StartLevelWindowBooster1 = 1,
    StartLevelWindowBooster2 = 2,
    StartLevelPlayButton = 3,
    GoalView = 4,
    CountIcon = 5,
    Rainbow = 6,
    StartLevel = 7,
    StartLevelWindowSupport = 8,
    StartLevelWindowAmulet = 9,
    StartLevelTwoBombs = 10,
    StartLevelRainbow = 11,
    StartLevelRainbowAndDynamite = 12,
    StartLevelAdvantages = 13,
    WorkerButton = 14,
    PortalIn = 15,
    PortalOut = 16
};
BOOST_DESCRIBE_ENUM(TutorialObjectType, StartLevelWindowBooster0, StartLevelWindowBooster1,
                    StartLevelWindowBooster2, StartLevelPlayButton, GoalView, CountIcon, Rainbow, StartLevel,
                    StartLevelWindowSupport, StartLevelWindowAmulet, StartLevelTwoBombs, StartLevelRainbow,
                    StartLevelRainbowAndDynamite, StartLevelAdvantages, WorkerButton, PortalIn, PortalOut)

enum class TutorialFocusType { Circle = 0, Rect = 1 };
BOOST_DESCRIBE_ENUM(TutorialFocusType, Circle, Rect)

enum class TriggerType { StartLevel = 0, CreateCombination = 1 };
BOOST_DESCRIBE_ENUM(TriggerType, StartLevel, CreateCombination)

/// What a step leaves bright: cells of the board, a bonus button, a thing on the screen.
enum class HighlightType { Cells = 0, Bonus = 1, Focus = 2, Rainbow = 3, CreateCombination = 4, None = 5 };
BOOST_DESCRIBE_ENUM(HighlightType, Cells, Bonus, Focus, Rainbow, CreateCombination, None)

/// What the player does to end a step.
enum class EndType { Tap = 0, Move = 1, BonusUse = 2 };
BOOST_DESCRIBE_ENUM(EndType, Tap, Move, BonusUse)

using CellIndex = QuillEngine::Index2D;

struct ArrowData {
    CellIndex ArrowCell;
    QuillEngine::Direction ArrowDirection = QuillEngine::Direction::Left;
};
BOOST_DESCRIBE_STRUCT(ArrowData, (), (ArrowCell, ArrowDirection))

struct TutorialStepAnalyticsData {
    int stepId = 0;
};
BOOST_DESCRIBE_STRUCT(TutorialStepAnalyticsData, (), (stepId))

/// A bonus that the step gives; none for 0.
struct TutorialBonus {
    int Id = 0, Count = 0;
};
BOOST_DESCRIBE_STRUCT(TutorialBonus, (), (Id, Count))

struct TutorialStep {
    Tallow::HighlightType HighlightType = Tallow::HighlightType::Cells;
    std::vector<CellIndex> Cells;       // left bright, and free of boosters
    std::vector<CellIndex> ActiveCells; // the only ones that answer
    TutorialFocusType FocusType = TutorialFocusType::Circle;
    TutorialObjectType Placeholder = TutorialObjectType::StartLevelWindowBooster0;
    CellIndex RelativeDialogPos; // in units of the screen, y downwards
    bool DialogBoosterImage = false;
    std::string DialogTextKey;
    std::optional<CellIndex> HandCell;
    std::optional<QuillEngine::Direction> HandDirection; // none: the hand taps
    std::vector<Tallow::ArrowData> ArrowData;
    // What is waited for after the step.
    bool IsWaiting = false, IsWaitingFillRainbow = false, IsWaitingThrowRainbow = false;
    Tallow::EndType EndType = Tallow::EndType::Tap;
    std::optional<TutorialStepAnalyticsData> AnalyticsData;
    std::string CellName; // pictured in the bubble: Stove, Sugar, Tea or Cookies
    std::optional<Tallow::TutorialBonus> TutorialBonus;
    int Delay = 0;       // milliseconds after the step
    int BonusCellId = 0; // 1 the hammer, 2 the sledgehammer, else the building's bonus
};
BOOST_DESCRIBE_STRUCT(TutorialStep, (),
                      (HighlightType, Cells, ActiveCells, FocusType, Placeholder, RelativeDialogPos,
                       DialogBoosterImage, DialogTextKey, HandCell, HandDirection, ArrowData, IsWaiting,
                       IsWaitingFillRainbow, IsWaitingThrowRainbow, EndType, AnalyticsData, CellName,
                       TutorialBonus, Delay, BonusCellId))

struct TutorialData {
    int Id = 0;
    Tallow::TriggerType TriggerType = Tallow::TriggerType::StartLevel;
    int TriggerId = 0; // the level, or the `SlotCombinations`
    std::vector<TutorialStep> Steps;
    int LevelScope = 0; // 0 the main levels, 1 those of the cooking event
};
BOOST_DESCRIBE_STRUCT(TutorialData, (), (Id, TriggerType, TriggerId, Steps, LevelScope))

/// The tutorials inside levels.
struct TutorialsData {
    int RainbowStartLevel = 0; // where the rainbow meter appears and is taught
    int CrossStartLevel = 0;   // the first level with tutorials about special chips
    int EndlessMovesLevel = 1; // its last move is given back, so that nobody loses it
    CellIndex RainbowThrowIndex;
    std::vector<TutorialData> Tutorials;
};
BOOST_DESCRIBE_STRUCT(TutorialsData, (),
                      (RainbowStartLevel, CrossStartLevel, EndlessMovesLevel, RainbowThrowIndex, Tutorials))

} // namespace Tallow

/*
 * Sets up a player at a chosen level, plays that level's events in the town and records them for
 * comparison. Reach prepares the player and UseStory can swap in a test's own events; both prepare
 * data, so they belong before Enter. Enter empties the records, starts the listening task and
 * enters the town. The subscriptions then fill Steps, Said, Greetings and Ends, and ExpectPlayable
 * checks that the player has control again.
 */
#pragma once
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/resources/PlayerProfile.h"
#include "data/story/LevelContainer.h"
#include "data/story/LevelEventExecutingEvent.h"
#include "tests/app/town/TownTest.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/hud/OpenM3Button.h"
#include "ui/windows/IWindowModel.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

/// Plays the town's level events, and notes what they do.
struct StoryTest : TownTest {
    using Type = LevelEventType;

    /// A player with a name, who has dressed what earlier levels gave him and has just reached that one.
    void Reach(int level) {
        PreparePlayer(level, [&](UserDataContainer& player) {
            player.playerData.SetPlayerName("Robin");
            player.playerData.SetProperty(GamePropertyNames::LastPlayerOpenedLevel, 0);
            // Level 7 passes 6 here and also gets the tutorial finished below; level 6 passes 5
            // and does not.
            player.decorationSkinsData.Migrate(level - 1);
            if (level > 6) player.decorationSkinsData.FinishTutorial(1);
        });
    }

    void Enter() {
        Steps.clear();
        Said.clear();
        Greetings.clear();
        Ends = 0;
        // Assigned before the town is entered, so that the wait for the map is in place before any
        // event can be played.
        _listening = Listen();
        EnterTown();
    }

    /// These events stand in for those of the level, after a plain opening.
    void UseStory(int level, std::vector<LevelEvent> events) {
        LevelContainer file{.Level = level};
        // The opening goes to the front of this function's own copy: the caller's first event
        // becomes the second in the file.
        events.insert(events.begin(), Event(Type::OnLevelOpened, "Default/Gardenbed"));
        for (const LevelEvent& event : events) file._levelEventsContainers.push_back({._levelEvent = event});
        UseAsset(
            Format("Data/DataPacks/config/serialized_levels/{0}.json", DataHelper::GetLevelFormat(level)),
            ToJson(file));
    }
    static LevelEvent Event(Type type, std::string data) { return {.Type = type, .Data = std::move(data)}; }
    static LevelEvent Line(const std::string& key) {
        return Event(Type::Dialogue, "Text/Middle/" + key + "/-840/-240/3/show");
    }

    void ExpectPlayable() {
        // A second end fails here just as a missing one does.
        EXPECT_EQ(Ends, 1);
        EXPECT_TRUE(IsTownFree());
        PlayFor(0.8);
        EXPECT_EQ(Sight::ReachOf(Find("PlayM3Button/Body")).Obstacle, "");
        EXPECT_FALSE(The<OpenM3Button>().IsClickLocked());
        EXPECT_TRUE(The<ICamerasContainer>().WorldCamera().IsEnabled());
        AwaitHazel();
    }

    std::vector<Type> Steps;
    std::vector<std::string> Said, Greetings; // lines; windows that the level events open
    int Ends = 0;

private:
    Task<> Listen() {
        // The bus is cleared as the game starts.
        co_await Until([] { return Scenes::Active().Name() == "Map"; });
        _steps = EventsBus::Listen<LevelEventExecutingEvent>(
            [this](const LevelEventExecutingEvent& event) { Steps.push_back(event.Data.Type); });
        _lines = EventsBus::Listen<DialogueEvent>([this](const DialogueEvent& line) {
            // Lines and windows count only until the first end, so later ones don't disturb the
            // comparison.
            if (Ends == 0) Said.push_back(line.Data.Data);
        });
        _windows = EventsBus::Listen<OpenWindowEvent>([this](const OpenWindowEvent& event) {
            const IWindowModel& window = *event.WindowModel;
            if (Ends == 0 && window.IsOnStack()) Greetings.push_back(TypeName(typeid(window)));
        });
        _ends = EventsBus::Listen<LevelEventsDoneEvent>([this] { ++Ends; });
    }

    Task<> _listening;
    // The callbacks capture this fixture and write into its fields, so it holds their
    // subscriptions itself.
    Subscription _steps, _lines, _windows, _ends;
};

} // namespace Tallow

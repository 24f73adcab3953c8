/*
 * Checks which clips can be heard in the town, in a level and after its end, by looking at the
 * audio sources of the scenes themselves. Heard gives the clips of one mixer group at that very
 * moment, so the tests let a little time pass after each change before they compare. Expecting a
 * list with one element also rules out two tunes at once.
 */
#include "match3/session/LevelEvents.h"
#include "match3/session/hud/MovesCountView.h"
#include "platform/sound/AudioSource.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/Travel.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct SceneMusicTest : PlayTest {
    /// The clips that can be heard through a group of the mixer.
    static std::vector<std::string> Heard(std::string_view group = "Music") {
        // Loudness is the source's volume times its group's gain, and 0.01 or less is silence. A
        // source that plays at 0.5 under a gain of 0.01 comes to 0.005 and is left out.
        std::vector<std::string> clips;
        for (const AudioSource* source : Scenes::FindComponents<AudioSource>())
            if (source->IsPlaying() && source->Group() && source->Group()->Name == group &&
                source->Volume() * source->Group()->Gain() > 0.01f)
                clips.push_back(source->Clip()->Name());
        return clips;
    }
};

TEST_F(SceneMusicTest, EachSceneHasItsOneTuneAndTheRiverComesBack) {
    OpenTown(9);
    PlayFor(1);
    EXPECT_THAT(Heard(), ElementsAre("music_town"));
    Pass(std::chrono::minutes(2)); // another tune, or the same again
    PlayFor(0.1);
    EXPECT_THAT(Heard(), ElementsAre(testing::StartsWith("music_town")));

    for (const auto [type, tune] :
         {std::pair(LevelType::Default, "music_level"), {LevelType::SuperHard, "music_level_hard"}}) {
        // Both cases use level 9 and exchange just its type, so the tune has to follow the type
        // and not the number.
        LevelStart start = LevelStart::Of(9);
        start.LevelType = type;
        Travel::ToLevel(start);
        AwaitBoard();
        PlayFor(1);
        EXPECT_THAT(Heard(), ElementsAre(tune));
        EXPECT_THAT(Heard("River"), IsEmpty());
        Travel::ToTown();
        AwaitTown();
        PlayFor(1);
        EXPECT_THAT(Heard(), ElementsAre("music_town"));
    }

    AwaitHazel();
    LookAt(glm::vec2(0, 0));
    PlayFor(4);
    EXPECT_THAT(Heard("River"), IsEmpty());
    // Two drags of 600 to the left carry the view from the origin, where the river is silent, to
    // where it is heard.
    for (int drag = 0; drag < 2; ++drag) DragAt({1100, 400}, {500, 400}, 1);
    PlayFor(1);
    EXPECT_THAT(Heard("River"), ElementsAre("river"));
}

TEST_F(SceneMusicTest, ALossHoldsTheTuneUntilMovesAreBoughtAndAWinEndsIt) {
    Start(9);
    LoseLevel();
    Await("the tune to rest", [] { return Heard().empty(); });
    EventsBus::Publish(OnMovesBoughtEvent{});
    PlayFor(0.3);
    // The count is 1 and not merely above 0, since a new tune beside the old one would be counted
    // as well.
    EXPECT_EQ(Heard().size(), 1u);

    Quit();
    Start(9);
    WinLevel();
    Await("the tune to end", [] { return Heard().empty(); });
    // The level is still the active scene, so it was the win that ended the tune and not the
    // journey home.
    EXPECT_EQ(Scenes::Active().Name(), "Match3");
}

TEST_F(SceneMusicTest, EachOfTheLastMovesIsHeard) {
    Start(9);
    auto& moves = *Scenes::FindComponents<MovesCountView>().at(0);
    // The sound begins at 5 moves: 6 stays silent, while 5 and 4 give one clip each.
    for (const auto& [left, heard] : {std::pair(6, 0u), {5, 1u}, {4, 1u}}) {
        moves.UpdateValue(left);
        PlayFor(0.05);
        EXPECT_EQ(Heard("FieldEffects").size(), heard) << left;
        PlayFor(1.5); // then it beats in silence
        EXPECT_THAT(Heard("FieldEffects"), IsEmpty()) << left;
    }
}

TEST_F(SceneMusicTest, ATuneThatIsMissingHangsNothing) {
    Complaints.Expect("There is no sound");
    // Both lists name the missing clip, so it does not matter from which of them the level draws.
    UseAsset("Settings/MusicTracksContainer.json",
             R"({ "match3Tracks": ["gone"], "match3HardTracks": ["gone"] })");
    Start(9);
    PlayMove();
}

} // namespace
} // namespace Tallow

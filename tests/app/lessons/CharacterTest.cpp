/*
 * Checks the figure beside the board and her speech bubble by publishing events and then looking
 * at the clip, the visibility and the callbacks after measured stretches of play. Times add up
 * within a test, so changing one wait shifts the moments that the later checks look at.
 */
#include "match3/session/character/CharacterControllers.h"
#include "tests/app/PlayTest.h"

namespace Tallow {
namespace {

struct CloseHazelTest : PlayTest {
    static Match3Character& Hazel() { return The<Match3Character>(); }
    static std::string Clip() { return Hazel().SkeletonView()->ClipName(); }
    // The wait leaves her hidden, so that a test's own show is the next thing to move her.
    void Begin(int level) {
        Start(level);
        Await("her greeting to end", [] { return !Hazel().Object().IsActive(); });
    }
};

TEST_F(CloseHazelTest, SheComesOnceAndActsWhenSheIsThere) {
    Begin(18);
    EXPECT_EQ(Hazel().SkeletonView()->Skin(), "02"); // a hard level
    int shows = 0;
    for (int twice = 0; twice < 2; ++twice)
        EventsBus::Publish(ShowMatch3CharacterEvent{
            .Value = true, .WithAnimation = AnimationType::Look, .OnComplete = [&] { ++shows; }});
    // The request comes before she has arrived and must be kept: at 0.2 s she is still surprised,
    // at 0.7 s cheering, and only by 2.7 s does the asked clip run.
    EventsBus::Publish(PlayMatch3CharacterAnimationEvent{AnimationType::Like});
    PlayFor(0.2);
    EXPECT_EQ(Clip(), "surprised");
    PlayFor(0.5);
    EXPECT_EQ(shows, 1);
    EXPECT_EQ(Clip(), "cheering");
    PlayFor(2);
    EXPECT_EQ(Clip(), "like");

    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = false});
    AwaitGone(Hazel(), 1);
    EXPECT_FALSE(Hazel().Appeared());
}

TEST_F(CloseHazelTest, AShowDuringAHideKeepsHerAndAnswersBoth) {
    Begin(3);
    int answers = 0;
    // Requests go out at 0, 0.1 and 0.2 s, and the last one decides whether she stays.
    for (bool isShown : {true, false, true}) {
        EventsBus::Publish(ShowMatch3CharacterEvent{.Value = isShown, .OnComplete = [&] { ++answers; }});
        PlayFor(0.1);
    }
    PlayFor(1);
    EXPECT_TRUE(Hazel().Object().IsActive() && Hazel().Appeared());
    EXPECT_EQ(answers, 3);
}

TEST_F(CloseHazelTest, InTheTownSheHasAClipForEveryAnimation) {
    OpenTown(3);
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = true});
    for (int type = 1; type <= int(AnimationType::SecondIdle); ++type)
        for (const SkeletonAnimationClipData& clip : Hazel().GetAnimationClips(AnimationType(type)))
            EXPECT_GT(Hazel().SkeletonView()->ClipDuration(clip.Name), 0) << clip.Name;
    AwaitShown(Hazel(), 1);
}

TEST_F(CloseHazelTest, NoBubbleWarnsOfALifeWhileLivesAreEndless) {
    Begin(3);
    for (bool isShown : {true, false}) {
        EventsBus::Publish(ShowCharacterBubbleEvent{isShown});
        PlayFor(0.3);
        EXPECT_EQ(The<CharacterBubble>().Object().IsActive(), isShown);
        // Set at the end of the first turn, so the hide of the second already runs with endless
        // lives.
        Player().playerData.SetProperty(GamePropertyNames::InfinityLivesEnd,
                                        ServerTime::ToUnixTimeSeconds() + 600);
    }
    EventsBus::Publish(ShowCharacterBubbleEvent{true});
    EXPECT_FALSE(The<CharacterBubble>().Object().IsActive());
}

} // namespace
} // namespace Tallow

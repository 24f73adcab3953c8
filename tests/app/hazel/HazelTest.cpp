/*
 * Plays Hazel's life on the map: what she says when tapped or left alone, where she stands, which
 * clips she works with and what may interrupt her. Visit opens the town at a level, waits for her
 * and then collects each dialogue line into Said, which the tests compare with taps and time
 * played. Awards, window events and animation commands are sent the way the game sends them, and
 * her clip, place and visibility are read from her own objects. Many limits are sums of clip
 * lengths and waiting times, so they depend on the order and length of the steps before them.
 */
#include "data/story/LevelEventExecutingEvent.h"
#include "framework/localization/LocalizationContainer.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/FromAsset.h"
#include "tests/app/PlayTest.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/map/buildings/BuildingEvents.h"
#include "town/map/characters/ChracterGreetingsProcessor.h"
#include "town/map/characters/behaviour/CharacterBehaviourStates.h"
#include "town/map/characters/behaviour/CharacterClickProcessor.h"
#include "town/map/lockers/LockerAreas.h"
#include "ui/awards/AwardEvents.h"
#include "ui/windows/WindowEvents.h"

#include <set>

namespace Tallow {
namespace {

using testing::ElementsAre;

struct HazelTest : PlayTest {
    static constexpr CharacterType Girl = CharacterType::Girl;
    static constexpr int GardenLevel = 5; // nothing is being built

    // The listener is set after she has appeared, so lines spoken earlier are not in Said. A
    // second Visit replaces Hazel and Ear but keeps the lines already collected.
    void Visit(int level) {
        OpenTown(level);
        Hazel = &AwaitHazel();
        Ear = EventsBus::Listen<DialogueEvent>(
            [this](const DialogueEvent& line) { Said.push_back(line.Data.Data); });
    }
    std::string ClipOfHers() const { return Hazel->SkeletonAnimation()->ClipName(); }
    void AwaitClip(const std::string& clip, double seconds) {
        Await(clip, [&] { return ClipOfHers() == clip; }, seconds);
    }
    void TapHer() { TapAt(PointOfPlace(Hazel->CameraPosition())); }
    // Depth is left out on purpose, since her z is derived from her y.
    bool StandsAt(glm::vec2 place) const { return glm::length(glm::vec2(Hazel->Position()) - place) < 0.01f; }
    static IBuildingView& ViewOf(BuildingType type) { return The<BuildingsContainer>().GetBuilding(type); }
    template <class Player>
    static void Animate(MapCharacterAnimationType type) {
        The<IPlayCharacterAnimationCommand>().ExecuteAsync<Player>(Girl, type);
    }

    Handle<MapCharacter> Hazel;
    std::vector<std::string> Said;
    Subscription Ear;
};

TEST_F(HazelTest, TappedSheSpeaksAndNeverRepeatsHerself) {
    Visit(GardenLevel);
    EventsBus::Publish(AwardGivingEvent{}); // no remarks of her own
    PlayFor(1);
    for (int tap = 0; tap < 12; ++tap) {
        TapHer();
        PlayFor(0.5);
        // With her own remarks silenced, each line comes from a tap, so the count must match
        // exactly. A round lasts 5 seconds, enough for the line to end before the next tap.
        ASSERT_EQ(int(Said.size()), tap + 1);
        EXPECT_TRUE(Reads(LocalizationExtensions::Localize(Said.back())));
        PlayFor(4.5); // she lets nobody cut her short with another question
    }
    // Only neighbours are compared: a line may come again later, but not twice running.
    EXPECT_EQ(std::ranges::adjacent_find(Said), Said.end());

    // With no lines left to choose from, a tap must be harmless and the count stays at 12.
    The<MainCharacterDialoguesContainer>().Init({});
    TapHer();
    PlayFor(0.2);
    EXPECT_EQ(Said.size(), 12u);
}

TEST_F(HazelTest, AtHerWorkSheTakesTheTapAndNotTheBuildingAroundHer) {
    for (int level : {11, 20, 30, 50}) {
        Quit();
        Visit(level);
        EventsBus::Publish(AwardGivingEvent{}); // no remarks of her own
        PlayFor(4);
        // Said outlives the visits of this loop, so it is emptied right before the tap that is to
        // add one line.
        Said.clear();
        TapHer();
        PlayFor(0.5);
        EXPECT_EQ(Said.size(), 1u) << "at level " << level;
    }
}

TEST_F(HazelTest, SheWorksTalksAndBlinksForTenMinutes) {
    Visit(GardenLevel);
    const glm::vec2 work = ViewOf(BuildingType::Gardenbed).WorkingPosition().Position;
    std::vector<std::string> clips;
    std::set<int> minutesWithABlink;
    // 6000 steps of 0.1 seconds are 600 seconds, and step / 600 gives the minute, 0 to 9.
    for (int step = 0; step < 6000; ++step) {
        FrameLoop::Step(0.1);
        ASSERT_TRUE(Hazel->Visible() && StandsAt(work));
        // A clip is noted only when it differs from the last, so one that is repeated counts once.
        if (clips.empty() || clips.back() != ClipOfHers()) clips.push_back(ClipOfHers());
        const float time = Hazel->SkeletonAnimation()->Track()->Time;
        // The window is 0.12 seconds wide and a step 0.1, so a track running at normal speed
        // cannot jump over it.
        if (time >= 1.6f && time < 1.72f)
            minutesWithABlink.insert(step / 600); // where her clips shut the eyes
    }
    EXPECT_THAT(std::set(clips.begin(), clips.end()),
                testing::IsSupersetOf({"watering", "picking", "carrying"}));
    // Over 600 seconds this means a change every 10 to 33 seconds on average.
    EXPECT_THAT(clips.size(), testing::AllOf(testing::Ge(18u), testing::Le(60u)));
    EXPECT_GE(Said.size(), 12u);
    // A set is sorted, so the names are listed in alphabetical order and not as spoken.
    EXPECT_THAT(std::set(Said.begin(), Said.end()), ElementsAre("work_garden_1", "work_garden_2"));
    EXPECT_EQ(minutesWithABlink.size(), 10u);
    EXPECT_FLOAT_EQ(Hazel->Position().z, work.y * 0.01f);
    EXPECT_EQ(Hazel->SkeletonAnimation()->SortingOrder(), 0);
}

TEST_F(HazelTest, AllHerClipsAndLinesExist) {
    Visit(1);
    const auto all = FromAsset<CharacterBehaviourStates>("Settings/CharacterBehaviourStates.json");
    // Her command animations are wrapped in one made-up state without lines, so the same loop can
    // check them beside the states of the settings.
    std::vector<BehaviourStates> lists{all.idleStates, {{Hazel->Animations().Values(), {}}}};
    for (const auto& table : {all.buildingWorkDatas, all.buildingInProgressDatas, all.unlockInProgressDatas})
        std::ranges::copy(table.Values(), std::back_inserter(lists));
    for (const BehaviourStates& states : lists)
        for (const BehaviourStateData& state : states) {
            for (const auto& clip : state.Animation)
                EXPECT_GT(Hazel->SkeletonAnimation()->ClipDuration(clip.Name), 0) << clip.Name;
            // Getting the key itself back counts as a missing text.
            for (const DialogueData& line : state.Dialogues)
                EXPECT_NE(LocalizationExtensions::Localize(line.Data), line.Data);
        }
}

TEST_F(HazelTest, SheGoesWhereTheWorkIs) {
    Visit(9);
    // At level 9 she stands by the new stage of a building, at 15 by a locked area. Both have a
    // place of their own, apart from the building's working position.
    EXPECT_TRUE(StandsAt(ViewOf(BuildingType::PoultryYard).NewStagePosition().Position));
    AwaitClip("hammering", 0.1);
    Quit();

    Visit(15);
    EXPECT_TRUE(
        StandsAt(The<LockerAreaViewsContainer>().Get(BuildingType::Forest).CharacterPosition().Position));
    AwaitClip("log_working", 10);
}

TEST_F(HazelTest, AnimationsInterruptHerWorkAndALoopingOneDoesNotFreezeTheNext) {
    Visit(GardenLevel);
    AwaitClip("watering", 0.1);
    Animate<SkeletonClipPlayer>(MapCharacterAnimationType::Greeting); // two seconds
    PlayFor(1);
    // This one starts 1 second into the greeting of 2. At 2.3 seconds the greeting's time is over,
    // and its end must not throw her back to work while she still cheers.
    Animate<SkeletonClipPlayer>(MapCharacterAnimationType::Happy);
    PlayFor(1.3);
    EXPECT_EQ(ClipOfHers(), "cheering");
    AwaitClip("watering", 0.5);

    // This clip loops and does not end by itself: it is still on after 5 seconds, and the award's
    // end releases her.
    Animate<SkeletonClipPlayer>(MapCharacterAnimationType::LogWorking);
    PlayFor(5);
    EXPECT_EQ(ClipOfHers(), "log_working");
    EventsBus::Publish(AwardGivenEvent{});
    AwaitClip("picking", 1); // the state after the one that was stored
    // A short animation after the looping one must end as usual and return her to the state it
    // interrupted.
    Animate<SkeletonClipPlayer>(MapCharacterAnimationType::Happy);
    AwaitClip("picking", 2);
}

TEST_F(HazelTest, AnAwardSilencesHerAndALevelEventChoosesHerPose) {
    Visit(GardenLevel);
    Await("a remark", [&] { return !Said.empty(); });
    PlayFor(0.5);
    EventsBus::Publish(AwardGivingEvent{});
    // No time is played after the event: the line has to be gone as soon as Publish returns.
    EXPECT_FALSE(Reads(LocalizationExtensions::Localize(Said[0])));
    // The first pose comes again at the end, so going back to an earlier one must work too.
    for (const char* pose : {"04_hands_in_pockets", "02_crosshands", "04_hands_in_pockets"}) {
        EventsBus::Publish(LevelEventExecutingEvent{{.AnimationClipName = {pose}}});
        AwaitClip(pose, 0.1);
    }
}

TEST_F(HazelTest, SheVanishesOnlyForALongWayAndComesBack) {
    Visit(GardenLevel);
    auto& mover = The<CharacterMover>();
    // The two distances lie on either side of the limit: 4.9 is a short way, on which she is moved
    // in sight, and 5.1 a long one, for which she vanishes.
    const glm::vec3 here = Hazel->Position() + glm::vec3(4.9f, 0, 0), there = here + glm::vec3(5.1f, 0, 0);
    Hazel->Hide();
    mover.SetPositionAsync(Girl, {here, true});
    EXPECT_TRUE(Hazel->Visible() && StandsAt(here));

    bool hasWorked = false;
    const auto work = [&]() -> Task<> {
        // Noted from within the errand, because afterwards she is back at her old place and turned
        // as before.
        hasWorked = StandsAt(there) && !Hazel->FlippedX();
        co_return;
    };
    const Task<> errand = mover.SetPositionAndReturnAwaitable(work, Girl, {there, false});
    EXPECT_TRUE(!Hazel->Visible() && StandsAt(here));
    Await("her return", [&] { return errand.IsDone(); }, 1);
    EXPECT_TRUE(hasWorked && Hazel->Visible() && StandsAt(here) && Hazel->FlippedX());
}

TEST_F(HazelTest, HiddenSheTakesNoTapAndSaysNothing) {
    Visit(GardenLevel);
    EventsBus::Publish(ShowCharacterEvent{.Value = false});
    PlayFor(1.2);
    TapHer();
    // 30 seconds, time enough for remarks of her own, had being hidden not stopped them.
    for (int step = 0; step < 120; ++step) FrameLoop::Step(0.25);
    EXPECT_THAT(Said, testing::IsEmpty());
    EXPECT_EQ(Hazel->SkeletonAnimation()->Alpha(), 0);
    EventsBus::Publish(CloseWindowEvent{});
    PlayFor(0.5);
    EXPECT_EQ(Hazel->SkeletonAnimation()->Alpha(), 1);
}

TEST_F(HazelTest, SheGreetsAtTheSiteOrAtHomeWhereTheBuildingIsYetToCome) {
    Visit(GardenLevel);
    SceneLoader::Instance()->PrevSceneType = SceneType::Welcome;
    ChracterGreetingsProcessor greetings;
    // Livestock is not built yet at this level, so there is no site to stand at and she greets at
    // home.
    The<CurrentLevelInfoContainerWrapper>().SetInfo(
        {BuildingType::Livestock, LevelType::Default, GardenLevel});
    greetings.Init();
    EXPECT_TRUE(StandsAt(ViewOf(BuildingType::Home).WorkingPosition().Position));

    // From here on a building is in progress, and a second Init must move her to its site.
    EventsBus::Publish(BuildingInProgressEvent{BuildingType::Well});
    greetings.Init();
    EXPECT_TRUE(StandsAt(ViewOf(BuildingType::Well).NewStagePosition().Position));
    const Task<> greeting = greetings.StartAwaitable();
    // Late in the greeting of 2 seconds: the clip must still be on, the camera must have reached
    // her, and 0.5 more must see the end.
    PlayFor(1.8);
    EXPECT_EQ(ClipOfHers(), "greeting");
    EXPECT_LT(glm::length(glm::vec2(The<CameraMovementController>().Position() - Hazel->CameraPosition())),
              1);
    Await("its end", [&] { return greeting.IsDone(); }, 0.5);
}

} // namespace
} // namespace Tallow

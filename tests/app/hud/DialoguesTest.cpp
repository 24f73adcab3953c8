/*
 * Shows dialogue lines in their forms, as bubbles, pictures and film-like pages, and checks who is
 * told what when they end. Ask runs a caller as a coroutine in Callers and notes in Answers how
 * his wait ended, so the order of Answers is the order in which callers were released. The other
 * tests look at the screen instead: which text can be read, and the signs in the world matrices,
 * which tell to which side a bubble is turned. Lines, queues and hide events act on the same
 * controller, so a new line affects one that is still waiting or closing. Most limits are the
 * line's time plus some allowance for opening and closing.
 */
#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "framework/localization/LocalizationService.h"
#include "tests/app/PlayTest.h"
#include "toolkit/input/InputSystem.h"
#include "town/dialogues/BubbleObject.h"
#include "town/dialogues/DialoguesController.h"
#include "town/dialogues/ImageToSpriteTranslator.h"
#include "town/dialogues/ShowDialogueQueueCommand.h"
#include "town/map/characters/CharacterEvents.h"
#include "ui/awards/AwardEvents.h"

namespace Tallow {

namespace {

using testing::ElementsAre;

class DialoguesTest : public PlayTest {
protected:
    void SetUp() override {
        OpenTown(1);
        EventsBus::Publish(AwardGivingEvent{}); // Hazel keeps her own remarks to herself
        Here = glm::vec2(The<CameraMovementController>().Position());
    }
    // Callers still waiting write into this fixture and hang on dialogues of the town, so they are
    // dropped before the base class takes the town down.
    void TearDown() override {
        Callers.Clear();
        PlayTest::TearDown();
    }

    // Lines stand in the middle of the view by default, so that no bubble is turned by the
    // screen's edge.
    DialogueData Say(std::string key, float time = 2, DialogueType type = DialogueType::Text) const {
        return {.Data = std::move(key), .Type = type, .Position = Here, .Time = time};
    }
    /// A caller who notes his name and how his wait ended.
    Task<> Ask(std::string name, DialogueData data, std::stop_token token = {}) {
        // Indexed by the number of the result, so the order must be that of ShowDialogueResult.
        constexpr const char* Endings[] = {" at once", " normally", " cancelled"};
        const ShowDialogueResult result = co_await IShowDialogueCommand::ExecuteAwaitable(data, token);
        Answers.push_back(name + Endings[int(result)]);
    }
    bool Says(const char* key) { return Reads(LocalizationExtensions::Localize(key)); }
    void AwaitLine(const char* key, double seconds) {
        Await(key, [&] { return Says(key); }, seconds);
    }
    /// Shows a line there; below zero its bubble reaches to the left.
    float ReachOf(glm::vec2 place, bool isRightOriented = false) {
        DialogueData line = Say("intro_1");
        line.Position = place;
        line.RightOriented = isRightOriented;
        IShowDialogueCommand().Execute(line);
        PlayFor(0.5);
        // The horizontal scale in the world: a mirrored sheet has a negative one.
        return Find("TextDialogueView/Sheet").WorldMatrix()[0][0];
    }
    static bool IsShowing() {
        return DIContainerShell::GetController<DialoguesController>()->IsDialogueShowing();
    }

    glm::vec2 Here{};
    std::vector<std::string> Answers;
    TaskScope Callers;
};

// The first line's time is up just as the second replaces it. After 3.2 seconds neither caller has
// been answered: the first is not released by the replacement but together with the second, and
// before it.
TEST_F(DialoguesTest, AReplacedLineTouchesNeitherTheNewOneNorItsCaller) {
    Callers.Run(Ask("first", Say("intro_1", 1)));
    PlayFor(1);
    Callers.Run(Ask("second", Say("intro_3", 2)));
    PlayFor(2.2);
    EXPECT_TRUE(Says("intro_3"));
    EXPECT_THAT(Answers, testing::IsEmpty());
    PlayFor(0.5);
    EXPECT_THAT(Answers, ElementsAre("first normally", "second normally"));

    // The same while the old one is closing.
    Callers.Run(Ask("third", Say("intro_1")));
    PlayFor(0.5);
    EventsBus::Publish(HideDialogueEvent{false});
    std::stop_source stop;
    Callers.Run(Ask("fourth", Say("intro_2"), stop.get_token()));
    PlayFor(0.5);
    // Cancelling releases the caller only. His line stays on the screen until it is hidden, hence
    // the check after 0.1 seconds.
    stop.request_stop();
    PlayFor(0.1);
    EXPECT_TRUE(Says("intro_2"));
    EventsBus::Publish(HideDialogueEvent{true});
    EXPECT_FALSE(Says("intro_2"));
    // The line is gone without a frame, while the callers' answers are looked at a frame later.
    // "third" had been waiting through all this and is told last.
    PlayFrame();
    EXPECT_THAT(Answers,
                ElementsAre("first normally", "second normally", "fourth cancelled", "third at once"));
}

TEST_F(DialoguesTest, AGuardedLineDropsOthersAndABadOneBlocksNothing) {
    // The bad line is guarded as well. If it failed after taking the guard, the good one below
    // could not be shown.
    DialogueData bad = Say("intro_1", 1, DialogueType::None), guarded = Say("intro_1");
    bad.NotTutor = guarded.NotTutor = true;
    EXPECT_THROW(The<IShowDialogueCommand>().ExecuteAwaitable(bad).Result(), ArgumentError);

    Callers.Run(Ask("guarded", guarded));
    Callers.Run(Ask("dropped", Say("intro_2")));
    PlayFor(0.5);
    EXPECT_TRUE(Says("intro_1"));
    TapTheSky();
    PlayFor(0.3);
    // The dropped caller is not left hanging: he is answered along with the line that kept him
    // out.
    EXPECT_THAT(Answers, ElementsAre("guarded normally", "dropped normally"));

    // With the tooltips off, a line is refused before anything is shown, so the answer is there
    // without a frame.
    The<DecorationController>().ShowDecorationTooltips(false);
    Callers.Run(Ask("unheard", Say("intro_2")));
    EXPECT_EQ(Answers.back(), "unheard at once");
}

TEST_F(DialoguesTest, AQueueIsSkippedPausedAndInterruptedWhileClicksAreBlocked) {
    // Russian letters take two bytes in UTF-8, which lets the typing check below catch a page cut
    // inside one.
    The<ILocalizationService>().UpdateLanguage(LocalizationLanguage::RU);
    EventsBus::Publish(BlockInputClickEvent{true});
    std::vector<bool> girl;
    const auto ear =
        EventsBus::Listen<ShowCharacterEvent>([&](const ShowCharacterEvent& e) { girl.push_back(e.Value); });
    int ends = 0;
    // Each line would last 30 seconds, far longer than the test waits, so only taps can move the
    // queue on.
    const auto queue = ShowDialogueQueueCommand::ShowDialogueQueue(
        Here,
        {Say("intro_3", 30), Say("icon_gift", 30, DialogueType::Image),
         Say("intro_1,intro_2,intro_3", 30, DialogueType::MovieText)},
        [&] { ++ends; });

    AwaitLine("intro_3", 1);
    TapTheSky();
    AwaitShown("ImageDialogueView/Picture", 1);
    queue->Pause();
    EXPECT_FALSE(IsShowing());
    // The queue goes on with the line it was paused at: the picture returns, not the text after
    // it.
    queue->Continue();
    PlayFor(0.5);
    EXPECT_TRUE(Sees("ImageDialogueView/Picture"));
    TapTheSky();

    AwaitShown("ScreenMovieDialogueView/Bubble", 2);
    Await("the first page", [&] {
        const std::string typed = Find("ScreenMovieDialogueView/Line").Get<Text>()->Value();
        // 0xC0 and above begin a character of several bytes. As the last byte it would mean that
        // the rest has not been typed.
        EXPECT_TRUE(typed.empty() || uint8_t(typed.back()) < 0xC0) << "half a character";
        return Says("intro_1");
    });
    queue->Pause(); // and on again while it is closing
    PlayFrame();
    queue->Continue();
    // The page starts over, so its full text has to be awaited again.
    AwaitLine("intro_1", 5);
    TapTheSky();
    PlayFor(0.8);
    // The second page is not complete after 0.8 seconds, so the next tap falls into its typing and
    // leads straight to the third.
    EXPECT_FALSE(Says("intro_2"));
    TapTheSky(); // in the midst of its typing
    AwaitLine("intro_3", 3);
    PlayFor(3);
    EXPECT_EQ(TextOf("ScreenMovieDialogueView/Line"), LocalizationExtensions::Localize("intro_3"));

    // A line from outside takes the place of the queue's last page at once, but the queue reports
    // its end only later, and once.
    Callers.Run(Ask("neighbour", Say("intro_2", 1)));
    EXPECT_FALSE(Sees("ScreenMovieDialogueView/Bubble"));
    EXPECT_EQ(ends, 0);
    PlayFor(2);
    EXPECT_EQ(ends, 1);
    EXPECT_THAT(Answers, ElementsAre("neighbour normally"));
    // She has gone and come back twice, and the last entry leaves her visible.
    EXPECT_THAT(girl, ElementsAre(false, true, false, true));
}

TEST_F(DialoguesTest, OneTapEndsOnePageThoughButtonAndInputBothHearIt) {
    Callers.Run(Ask("movie", Say("intro_1,intro_2,intro_3", 30, DialogueType::MovieText)));
    AwaitLine("intro_1", 5);
    TapTheSky();
    // If the tap counted twice, the second would cut this page's typing short and intro_2 would
    // never be read in full.
    AwaitLine("intro_2", 5);
    EventsBus::Publish(HideDialogueEvent{true});
    EXPECT_TRUE(IsShowing()); // it always takes its leave
    PlayFor(0.4);
    EXPECT_THAT(Answers, ElementsAre("movie at once"));
}

TEST_F(DialoguesTest, APageHasOneSizeOfTypeFromItsFirstLetterOn) {
    The<ILocalizationService>().UpdateLanguage(LocalizationLanguage::DE);
    Callers.Run(Ask("movie", Say("level_101_1,intro_1", 10, DialogueType::MovieText)));
    std::vector<float> sizes;
    for (const char* page : {"level_101_1", "intro_1"}) {
        std::set<float> seen;
        Await(page, [&] {
            Text& line = *Find("ScreenMovieDialogueView/Line").Get<Text>();
            // Only beginnings of this very page are measured. What is left of the page before, or
            // an empty line, would add a size that does not belong here.
            if (!line.Value().empty() && LocalizationExtensions::Localize(page).starts_with(line.Value()))
                seen.insert(line.Mesh().size);
            return Says(page);
        });
        // A size chosen from the letters typed so far would change as the line grows and leave
        // several values.
        EXPECT_EQ(seen.size(), 1) << page;
        sizes.push_back(*seen.begin());
        TapTheSky();
    }
    EXPECT_LT(sizes[0], sizes[1]); // the second has room for larger type
}

TEST_F(DialoguesTest, ANameIsShownAsTypedAndTheBubbleKeepsItsSize) {
    Player().playerData.SetPlayerName("<size=500>");
    LookAt(Here, 900);
    DialogueData line = Say("android_notify_level"); // any text with a {0}
    line.RightOriented = true;
    Callers.Run(Ask("girl", line));
    PlayFor(0.5);
    Text& label = *Find("TextDialogueView/Line").Get<Text>();
    std::string shown;
    // These are the characters really drawn. A tag taken as markup would be missing from them.
    for (const TextCharacter& character : label.Mesh().characters) shown += char(character.code);
    EXPECT_THAT(shown, testing::HasSubstr(" <size=500> "));
    // The sheet is mirrored, as the next check shows, while the text keeps a positive scale and
    // stays readable.
    EXPECT_NEAR(label.Object().WorldMatrix()[0][0], 2, 0.01);
    EXPECT_LT(Find("TextDialogueView/Sheet").WorldMatrix()[0][0], 0);
}

TEST_F(DialoguesTest, ABubbleReachesAwayFromTheScreensEdge) {
    constexpr float Inside = 700, Outside = 850; // the edge is 800 from the middle
    for (float side : {-1.f, 1.f})
        for (float distance : {Inside, Outside})
            for (bool isRightOriented : {false, true}) {
                // Moving the camera the other way puts the speaker at that distance on the given
                // side. For side -1 and 700 he is left of the middle and the bubble must reach
                // right: a positive reach times -1 is negative.
                LookAt(Here - glm::vec2(side * distance, 0));
                const float reach = ReachOf(Here, isRightOriented) * side;
                // Beyond the edge the bubble reaches further outwards. The line's own orientation
                // has no say in any of the eight cases.
                EXPECT_EQ(reach > 0, distance == Outside) << side << " " << distance;
            }
    LookAt(Here + glm::vec2(0, 500));
    ReachOf(Here);
    EXPECT_LT(Find("TextDialogueView/Sheet").WorldMatrix()[1][1], 0);
    EXPECT_GT(Find("TextDialogueView/Line").WorldMatrix()[1][1], 0)
        << "and can be read when he comes into sight";
}

// A place remembers its side. Here is first turned right, then left by request, and a speaker 30
// units away starts afresh to the right. Back within 0.01 of the first place, the bubble still
// reaches left though nobody asks for it.
TEST_F(DialoguesTest, WhoGoesOnSpeakingDoesntChangeSides) {
    const glm::vec2 elsewhere = Here + glm::vec2(30, 0);
    EXPECT_GT(ReachOf(Here), 0);
    EXPECT_LT(ReachOf(Here, true), 0);
    EXPECT_GT(ReachOf(elsewhere), 0);
    EXPECT_LT(ReachOf(Here + glm::vec2(0.01f)), 0); // as exactly as anchors are placed
}

TEST_F(DialoguesTest, ACancelledQueueShowsNoMore) {
    std::stop_source stop;
    auto queue = ShowDialogueQueueCommand::ShowDialogueQueueAwaitable(
        Here, {Say("intro_1", 1), Say("intro_2", 1), Say("intro_3", 1)}, stop.get_token());
    AwaitLine("intro_2", 3);
    stop.request_stop();
    PlayFrame();
    EXPECT_TRUE(queue.IsDone());
    // A full second without any dialogue: the third line would have begun in that time.
    EXPECT_FALSE(PlayUntil(IsShowing, 1));
}

TEST_F(DialoguesTest, ASelfTimedBubbleClosesBackwardsAndCallsBackOnce) {
    auto& bubble = *Instantiate("Map/UI/Dialogues/TextDialogue", &Find("WorldSpaceUI")).Get<TextDialogue>();
    int calls = 0;
    bubble.Show(Say("intro_3", 1), [&] { ++calls; });
    // The line's second is over and closing has begun, so the body is already smaller but not yet
    // gone.
    PlayFor(1.26);
    EXPECT_TRUE(bubble.Closing());
    EXPECT_THAT(bubble.Object().Find("Root/Body")->LocalScale().x,
                testing::AllOf(testing::Gt(0), testing::Lt(0.9)));
    PlayFor(0.2);
    EXPECT_EQ(calls, 1);

    bubble.Show(Say("intro_3", 1), [&] { ++calls; });
    // Hidden by hand, the bubble must not call back, not even when the second it was given runs
    // out during the wait below.
    bubble.Hide(false, false);
    PlayFor(2);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(bubble.Object().IsActive());
}

TEST_F(DialoguesTest, ADecorationIsAvailableOnceItsPictureHasArrived) {
    const DecorationData decoration{.BuildingType = BuildingType::Home, .Index = 1};
    Callers.Run(The<IImageToSpriteTranslatorCommand>().ExecuteAwaitable<DecorationImageToSpriteTranslator>(
        {0, 0, 0}, {400, 0, 0}, {FindSprite("icon_gift"), decoration}));
    PlayFor(0.5);
    // Half of the way from 0 to 400 after 0.5 seconds. The decoration must not be available before
    // the picture has arrived and been removed.
    EXPECT_NEAR(Find("ImageObject").Position().x, 200, 15);
    EXPECT_FALSE(The<DecorationController>().IsAvailable(decoration));
    PlayFor(0.6);
    EXPECT_TRUE(The<DecorationController>().IsAvailable(decoration));
    EXPECT_EQ(Scenes::FindNamed("ImageObject"), nullptr);
}

} // namespace

} // namespace Tallow

#include "data/config/DataHolder.h"
#include "data/economy/PaymentService.h"
#include "data/economy/ScriptedStore.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/DeviceHelpers.h"
#include "framework/queues/BaseQueueRunner.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Preferences.h"
#include "platform/graphics/Window.h"
#include "platform/interface/EventSystem.h"
#include "platform/interface/InputField.h"
#include "platform/interface/Slider.h"
#include "platform/motion/Animator.h"
#include "platform/sound/AudioClip.h"
#include "platform/system/Browser.h"
#include "platform/system/NativeDialog.h"
#include "tests/app/PlayTest.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// Lid shares its place with Under and comes later, so it covers it. Frame is 200 high and so ends
// 100 below its middle, while Hanging, 60 high around -90, reaches down to -120. Stray lies at
// 150, above the frame's top at 100. Long may not wrap and spills over, and Short is cut with an
// ellipsis.
constexpr const char* Desk = R"({
    "extends": "ui/Screen",
    "children": {
        "Free": { "extends": "ui/Button", "RectTransform": { "Position": [-600, 400] } },
        "Under": { "extends": "ui/Button", "RectTransform": { "Position": [-200, 400] } },
        "Lid": { "extends": "ui/Panel", "RectTransform": { "Position": [-200, 400] } },
        "Off": { "extends": "ui/Button", "active": false },
        "Faded": { "extends": "ui/Button", "CanvasGroup": { "Alpha": 0 }, "RectTransform": { "Position": [200, 400] } },
        "Away": { "extends": "ui/Button", "RectTransform": { "Position": [3000, 0] } },
        "Locked": { "extends": "ui/Button", "CustomButton": { "Interactable": false }, "RectTransform": { "Position": [600, 400] } },
        "Edge": { "extends": "ui/Button", "RectTransform": { "Anchors": "Left" } },
        "Name": { "extends": "ui/InputField", "RectTransform": { "Position": [-500, -400] } },
        "Volume": { "extends": "ui/Slider", "RectTransform": { "Position": [500, -400] } },
        "Frame": { "RectTransform": { "Size": [200, 200] }, "children": { "Content": { "RectTransform": {}, "children": {
            "Kept": { "extends": "ui/Text", "Text": { "Value": "A" } },
            "Hanging": { "extends": "ui/Button", "RectTransform": { "Position": [0, -90], "Size": [90, 60] } },
            "Stray": { "extends": "ui/Text", "RectTransform": { "Position": [0, 150] }, "Text": { "Value": "B" } } } } } },
        "Long": { "extends": "ui/Text", "Text": { "Value": "Far too many words for a room as small as this", "Wraps": false } },
        "Short": { "extends": "ui/Text", "Text": { "Value": "Far too many words for a room as small as this", "Overflow": "Ellipsis" } },
    },
})";

struct DriverTest : PlayTest {
    // Makes the template known before the game starts, then has every button that it finds add its
    // name to Clicks. A test can so tell which clicks arrived, and in what order.
    SceneObject& StartAtDesk() {
        UseAsset("templates/DriversDesk.json", Desk);
        Start(1);
        SceneObject& desk = Instantiate("DriversDesk");
        for (Button* button : desk.GetAllInChildren<Button>())
            button->Clicked() += [this, button] { Clicks.push_back(button->Object().Name()); };
        return desk;
    }
    // Gives the message of the DriverError that the deed throws. A deed that succeeds gives a text
    // that matches none of the expected reasons, so the comparison fails. Errors of other types
    // pass through to the test.
    template <class Deed>
    std::string FailureOf(Deed deed) {
        try {
            deed();
        } catch (const DriverError& error) {
            return error.Message();
        }
        return "It was done";
    }
    std::vector<std::string> Clicks;
};

struct EndlessStep : IQueueExecutable {
    // The callback is never called, so a queue stays at this step.
    void Execute(QueueCallback) override {}
};

TEST_F(DriverTest, ATapThatNoPlayerCouldMakeFailsAndSaysWhy) {
    // The last name is ambiguous, as several buttons of the desk have a label.
    StartAtDesk();
    const std::pair<const char*, const char*> cases[] = {
        {"Under", "is covered by DriversDesk/Lid"},
        {"Off", "Off is switched off"},
        {"Faded", "faded out"},
        {"Away", "is off the screen"},
        {"Locked", "is locked"},
        {"Nobody", "no such thing"},
        {"DriversDesk/Label", "could be any of"},
    };
    for (auto [name, why] : cases) EXPECT_THAT(FailureOf([&, name = name] { Tap(name); }), HasSubstr(why));
    Tap("Free/Label");
    // Neither a touch that is cancelled nor one during which the game loses its focus may count as
    // a click, even when the finger lifts later. Clicks therefore holds just the tap on the label,
    // which reached its button.
    Press("Free");
    CancelTouch();
    Press("Free");
    LoseFocus();
    GainFocus();
    Lift();
    Scenes::FindComponent<EventSystem>()->SetEnabled(false);
    EXPECT_THAT(FailureOf([&] { Tap("Free"); }), HasSubstr("the input is switched off"));
    EXPECT_THAT(Clicks, ElementsAre("Free"));
}

TEST_F(DriverTest, TypesAndDrags) {
    StartAtDesk();
    Type("DriversDesk/Name", "Zoë");
    // The drag goes far beyond the slider's end, and the value must stop at 1.
    Drag("Volume/Knob", {1000, 0});
    EXPECT_EQ(Find("DriversDesk/Name").Get<InputField>()->Value(), "Zoë");
    EXPECT_EQ(Find("Volume").Get<Slider>()->Value(), 1);
}

TEST_F(DriverTest, APinchMovesTwoFingersApart) {
    Start(1);
    std::vector<float> gaps;
    Subscription watching = FrameLoop::On(FramePhase::Updates, [&] {
        // Frames with fewer than two fingers down say nothing about the gap and are passed over.
        if (auto fingers = Touch::Fingers(); fingers.size() == 2)
            gaps.push_back(glm::distance(fingers[0].Position, fingers[1].Position));
    });
    Pinch({640, 710}, 2);
    ASSERT_FALSE(gaps.empty());
    // The second argument of Pinch is the ratio of the last gap to the first, so 2 doubles it.
    EXPECT_FLOAT_EQ(gaps.back(), gaps.front() * 2);
    EXPECT_THAT(Touch::Fingers(), IsEmpty());
}

TEST_F(DriverTest, FollowsAHandThatTapsAndOneThatSwipes) {
    SceneObject& desk = StartAtDesk();
    SceneObject& hand = SceneObject::Create("Hand", &desk);
    RectTransform::Of(hand).SetSize({100, 100});
    hand.SetPosition(Find("Free").Position());
    // The hand rests on Free, which must be understood as a tap.
    Follow("Hand");
    EXPECT_THAT(Clicks, ElementsAre("Free"));

    // A copy of the place where the knob starts. The knob moves with the drag, and a path measured
    // from its present place would run away from the hand.
    const glm::vec3 knob = Find("Volume/Knob").Position();
    Subscription waving = FrameLoop::On(FramePhase::Updates, [&] {
        // Each second the hand glides 500 to the right and jumps back: half a second in, it is 250
        // from the start.
        hand.SetPosition(knob + glm::vec3(std::fmod(Clock::Time(), 1) * 500, 0, 0));
    });
    Follow("Hand");
    EXPECT_EQ(Find("Volume").Get<Slider>()->Value(), 1);
}

TEST_F(DriverTest, SeesWhatDoesntFitItsPlace) {
    // The notch must be there before the desk is laid out and judged, or Edge would have no unsafe
    // area to lie in.
    Device.Screen = Screens::Notched;
    // The list must match completely, so the other widgets may raise no flaw: Kept is inside its
    // frame, and Away, though off the screen, isn't reported.
    EXPECT_THAT(Sight::FlawsOf(StartAtDesk()),
                UnorderedElementsAre(HasSubstr("Long spills"), HasSubstr("Short is cut"),
                                     HasSubstr("Edge is outside the safe area"),
                                     HasSubstr("Hanging is outside its window's frame"),
                                     HasSubstr("Stray is outside its window's frame")));
}

TEST_F(DriverTest, AWaitInVainTellsTheRunningStepAndABrokenStepIsSkipped) {
    Start(1);
    auto queue = QueueRunnersFactory().Build({std::make_shared<EndlessStep>()});
    queue->Run();
    // The scene never comes, so the wait runs out. Its message must name both what was awaited and
    // the step that holds up the queue.
    EXPECT_THAT(FailureOf([&] { AwaitScene(SceneType::Map, 0.1); }),
                testing::AllOf(HasSubstr("the scene Map"), HasSubstr("Running steps: EndlessStep")));

    queue->Stop();
    // Once broken, the step that hung before is passed over. As it was the queue's sole step, the
    // queue is done as soon as it runs.
    BreakStep("EndlessStep");
    queue->Run();
    EXPECT_FALSE(queue->Running());
    EXPECT_THAT(Describe(), testing::Not(HasSubstr("EndlessStep")));
}

TEST_F(DriverTest, WhateverIsMissingIsAComplaint) {
    for (int run = 0; run < 2; ++run) { // a text is missed once in each
        Quit();
        Start(1);
        LocalizationExtensions::Localize("no_text");
        FindSprite("no_sprite");
        AudioClip::Load("no_sound");
        Scenes::FindComponent<Animator>()->Play("NoState");
        Guarded("A callback", [] { throw Exception("Uncaught"); });
        // An expected complaint that doesn't come is a complaint itself, and it stands last in the
        // list, behind those that were really made.
        Complaints.Expect("Never said");
        EXPECT_THAT(Complaints.Take(), ElementsAre(HasSubstr("no_text"), HasSubstr("no_sprite"),
                                                   HasSubstr("no_sound"), HasSubstr("NoState"),
                                                   HasSubstr("Uncaught"), HasSubstr("in vain: Never said")));
    }
}

TEST_F(DriverTest, AKillLosesWhatAQuitKeeps) {
    Start(1);
    Preferences::SetInt("quit", 1);
    // Restart ends the game in the orderly way, so "quit" is stored. "killed" is set after it and
    // has no such end to store it.
    Restart();
    Preferences::SetInt("killed", 1);
    // Empty user data replaces the player's just before the kill. After the next start the holder
    // must have real data again.
    DataHolder::Instance().SetData(DefaultUserData{});
    Kill();

    Start(1);
    EXPECT_TRUE(Preferences::HasKey("quit"));
    EXPECT_FALSE(Preferences::HasKey("killed"));
    EXPECT_FALSE(DataHolder::Instance().TryGetData<DefaultUserData>()->PlayerData.empty());
}

TEST_F(DriverTest, EachDataFolderHasItsOwnPlayer) {
    // The player is prepared in the folder used from the outset, which is "first". "second" must
    // know nothing of it and begin at level 1.
    PreparePlayer(7, [](UserDataContainer& player) { player.playerData.SetProperty("gold", 77); });
    UseDataFolder("second");
    Start();
    AwaitBoard();
    EXPECT_EQ(AppModel::Level, 1);

    UseDataFolder("first");
    Start();
    LoseLevel();
    // Losing a level leaves the player at level 7 with the 77 gold, untouched by the game played
    // in the other folder.
    EXPECT_EQ(AppModel::Level, 7);
    EXPECT_EQ(Player().playerData.GetProperty("gold"), 77);
}

TEST_F(DriverTest, DaysPassInThePlayersTimeZone) {
    Start(1); // at midnight, UTC
    const DateTime before = ServerTime::UtcNow();
    Pass(std::chrono::days(2));
    // Some frames may pass besides the two days, so the difference is rounded down to whole hours.
    EXPECT_EQ(std::chrono::floor<std::chrono::hours>(ServerTime::UtcNow() - before).count(), 48);
    EXPECT_FALSE(NotificationsHelper::CheckTimeRange(0));
    // Midnight in UTC is 09:30 in this zone, an hour at which notifications may come. 13 hours
    // later it is 22:30, which is too late again.
    SetTimeZone(std::chrono::minutes(9 * 60 + 30));
    EXPECT_TRUE(NotificationsHelper::CheckTimeRange(0));
    EXPECT_FALSE(NotificationsHelper::CheckTimeRange(13 * 3600));
}

TEST_F(DriverTest, TheStoreAnswersAsItIsTold) {
    Start(1);
    auto& payments = The<IPaymentService>();
    std::vector<bool> outcomes;
    Subscription listening = payments.OnPurchase.Subscribe(
        [&](bool isBought, const std::string&, int, const std::string&) { outcomes.push_back(isBought); });
    // The refused purchase makes the service complain, and without this line that would count
    // against the test.
    Complaints.Expect("PaymentService");
    for (StoreAnswer answer : {StoreAnswer::Refuse, StoreAnswer::Accept}) {
        Store().Script.Answer = answer;
        payments.BuyProduct(payments.PaymentConfig().Packages.front().BundleId);
        // The answer isn't there at once, so the game plays on before the script is changed for
        // the next purchase.
        PlayFor(2);
    }
    EXPECT_THAT(outcomes, ElementsAre(false, true));
}

TEST_F(DriverTest, OnlyFramesThatAreLookedAtAreDrawn) {
    Device.CanDraw = true;
    Start(1);
    // The game has started and is able to draw, yet nothing is drawn until Look asks for a
    // picture.
    EXPECT_EQ(Camera::DrawCalls(), 0);
    const Picture screen = Look();
    EXPECT_GT(Camera::DrawCalls(), 0);
    EXPECT_GT(screen.At(1000, 20).b, 100); // the sky
}

TEST_F(DriverTest, TheNativeDialogTakesAllFingersAndAnswersWhileTheGameIsLocked) {
    StartAtDesk();
    // The finger is on the button when the dialog opens, so lifting it afterwards must not click.
    // A new press while the dialog is open must not even show up as a finger.
    Press("Free");
    auto accept = [&] { Clicks.push_back("Accept"); };
    // The address has characters that a shell would act on, "&" and "$(", and must arrive
    // unchanged.
    auto openTerms = [] { Browser::Open("https://example.org/terms?a=1&b=$(2)"); };
    NativeDialog::Show("Welcome", "May we?", {{"Accept", accept}, {"Terms", openTerms, true}});
    Lift();
    Touch::Press(PointOfCell({0, 0}));
    PlayFrame();
    EXPECT_THAT(Touch::Fingers(), IsEmpty());
    Lift();

    // With the input off and time standing still, the game itself can't react, but the dialog
    // must.
    Scenes::FindComponent<EventSystem>()->SetEnabled(false);
    Clock::SetTimeScale(0);
    // Terms was added with true as its last value and leaves the dialog open, so Accept can still
    // be answered further down. Until OK closes the second dialog, the first one is covered.
    Answer("Terms");
    NativeDialog::Show("Sorry", "One more thing", {{"OK"}});
    EXPECT_THAT(FailureOf([&] { Answer("Accept"); }), HasSubstr("covered"));
    Answer("OK");
    Answer("Accept");
    EXPECT_FALSE(NativeDialog::Current());
    EXPECT_THAT(OpenedAddresses(), ElementsAre("https://example.org/terms?a=1&b=$(2)"));

    Scenes::FindComponent<EventSystem>()->SetEnabled(true);
    // Taps work again once the dialogs are gone. This is the one click from Free, as the early
    // press gave none.
    Tap("Free");
    EXPECT_THAT(Clicks, ElementsAre("Accept", "Free"));
}

TEST_F(DriverTest, TheBrowserOpensOnlyTheWebAndShippedPages) {
    UseAsset("pages/our terms.html", "<p>Be kind.</p>");
    Complaints.Expect("Not an address");
    // An option for a command line, a local file and an empty text are refused and leave no opened
    // address.
    for (const char* address : {"--version", "file:///etc/passwd", ""}) Browser::Open(address);
    Browser::OpenPage("pages/our terms.html");
    // A shipped page does open as a local file, with the blank in its name escaped.
    EXPECT_THAT(OpenedAddresses(), ElementsAre(testing::MatchesRegex("file:///.*/pages/our%20terms.html")));
}

} // namespace
} // namespace Tallow

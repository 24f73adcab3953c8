/*
 * Goes through the settings and the help window as a player would, and checks what lasts beyond a
 * restart or a closed window. Help windows opened by OpenHelp report into Heard whether a letter
 * was sent, so its contents tell how they ended. Sending is tried too early, without an answer in
 * time and with a late one, while the clock is moved past the waiting time between letters.
 */
#include "platform/interface/InputField.h"
#include "platform/system/NativeDialog.h"
#include "tests/app/account/AccountTest.h"
#include "town/gifts/daily/DailyBonusService.h"
#include "town/help/FeedbackText.h"
#include "town/help/HelpWindowData.h"

#include <SDL_keycode.h>

namespace Tallow {
namespace {

struct SettingsTest : AccountTest {
    void OpenHelp(int topic) {
        The<IOpenWindowCommand>().Execute<HelpWindowModel>(
            {[this](bool isSent) { Heard.push_back(isSent); }, topic});
        AwaitWindow<HelpWindowModel>();
    }
    void Write() {
        Type("Letter", "Die Hühner sind 100% süß");
        Tap("Send");
    }
    void ExpectAlert(const std::string& words) {
        // The alert belongs to the system dialog, not to the game's windows. It is answered here,
        // so that the test can go on with the window behind it.
        Await("the alert", [] { return NativeDialog::Current() != nullptr; });
        EXPECT_THAT(NativeDialog::Current()->Message(), testing::HasSubstr(words));
        Answer("OK");
    }

    std::vector<bool> Heard;
};

TEST_F(SettingsTest, SoundNameAndLanguageOutliveARestart) {
    Settle("first", DailyBonusService::GetActivationLevel(), 500); // before it the reminders are locked
    OpenSettings(*this);
    Tap("Sound/Switch");
    Tap("Notifications/Switch");
    PlayFor(1);
    Tap("Notifications/Switch"); // while the system may be asking him: it doesn't count
    AwaitGone("Notifications/Off");
    Tap("PlayerName");
    Type("PlayerNameWindow/Name", "Jörg");
    Tap("Confirm");
    AwaitWindow<SettingsWindowModel>();
    EXPECT_TRUE(Sees("Sound/Off"));
    EXPECT_FALSE(Sees("Notifications/Off"));
    Tap("Language/Switch");
    AwaitWindow<LocalizationWindowModel>();
    // The label leads to its row, and the row to the part that takes the tap.
    Tap(*Sight::Reading("Deutsch").at(0)->Parent()->Find("Name"));
    AwaitReload();

    // The reload has applied the language; another start shows that it was saved, together with
    // the name and the sound.
    Visit();
    OpenSettings(*this);
    EXPECT_TRUE(Reads("Einstellungen"));
    EXPECT_TRUE(Sees("Sound/Off"));
    EXPECT_FALSE(Sees("Music/Off"));
    EXPECT_THAT(Player().playerData.PlayerName(), testing::EndsWith("Jörg"));

    // Offline, signing in and deleting the account each end in a window that tells him, instead of
    // beginning.
    Sandbox().Unplug();
    PlayFor(2);
    Tap("Login");
    AwaitWindow<NoConnectionWindowModel>();
    CloseWindow();
    Tap("Information");
    Tap("Remove");
    AwaitWindow<MessageBoxWindowModel>();
}

TEST_F(SettingsTest, AMessageArrivesUnderItsTopicAndTheNextMustWait) {
    Open();
    Tap("Help");
    TapText("My progress is gone");
    PlayFor(0.5);
    Type("Email", "wren");
    EXPECT_TRUE(Sees("Borders"));
    Type("Email", "@example.org");
    Write();
    ExpectAlert("has arrived");
    AwaitNoWindow();
    const JsonValue letter = ParseJson(Files::Read(Sandbox().Folder() / "feedback.jsonl").value());
    EXPECT_EQ(letter.at("text"), "Die Hühner sind 100% süß");
    EXPECT_EQ(letter.at("category"), 4);
    EXPECT_EQ(letter.at("email"), "wren@example.org");

    OpenHelp(1);
    Write();
    ExpectAlert("in a minute");
    // Still one call: the second letter is refused on the device and never reaches the server.
    EXPECT_EQ(Sandbox().CountOf("Feedback/send"), 1);

    Pass(std::chrono::seconds(61));
    AllowServerErrors();
    // Held so long that the game gives up. The text must stay in the field, because the next
    // attempt sends it again.
    Sandbox().Hold("Feedback/send", 9);
    Tap("Send");
    ExpectAlert("didn’t get through");
    EXPECT_EQ(Find("Letter").Get<InputField>()->Value(), "Die Hühner sind 100% süß");

    Pass(std::chrono::seconds(61));
    Tap("Send");
    ExpectAlert("has arrived");
    AwaitNoWindow();
    // One entry for one window: neither the early nor the failed attempt has reported anything.
    EXPECT_THAT(Heard, testing::ElementsAre(true));
}

TEST_F(SettingsTest, ALateAnswerClosesNoOtherWindow) {
    Open();
    Sandbox().Hold("Feedback/send", 4);
    OpenHelp(1);
    Write();
    // Leaves the letter while its answer is still held. Closing then reports false, and the answer
    // arrives when another help window is open.
    PressKey(SDLK_ESCAPE);
    EXPECT_TRUE(Sees("Close")) << "the topics are back";
    CloseWindow();
    OpenHelp(99);
    ExpectAlert("has arrived");
    AwaitWindow<HelpWindowModel>();
    EXPECT_TRUE(Reads("How can we help?"));
    EXPECT_THAT(Heard, testing::ElementsAre(false));
}

TEST(FeedbackTextTest, CountsCharactersAndKnowsAddresses) {
    // More than ten characters are needed. Leading spaces count: the second message is 2 + 9 = 11.
    for (const char* message : {"12345678901", "  x45678901"})
        EXPECT_TRUE(FeedbackText::IsWorthSending(message)) << message;
    // Ten umlauts are twenty bytes in UTF-8 but still ten characters. The last message has eleven,
    // three of them white space including a tab and a line break, and is refused.
    for (const char* message : {"1234567890", "üüüüüüüüüü", " \t\n45678901"})
        EXPECT_FALSE(FeedbackText::IsWorthSending(message)) << message;
    for (const std::string& address : {std::string("a@b"), std::string(100'000, 'a') + "+`@x-y.org"})
        EXPECT_TRUE(FeedbackText::IsEmailAddress(address));
    for (const char* address :
         {"", "ab", "@b", "a@", "a@b.", "a@b..c", "a@-b", "a@b-", "a@b@c", "ä@b", "a b@c"})
        EXPECT_FALSE(FeedbackText::IsEmailAddress(address)) << address;
    // A label in a domain name may have 63 characters at most, while the long name before the @
    // above is accepted.
    EXPECT_FALSE(FeedbackText::IsEmailAddress("a@" + std::string(64, 'b')));
}

} // namespace
} // namespace Tallow

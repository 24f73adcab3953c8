/*
 * Opens the system windows over a level, presses their buttons and checks what they answer, store
 * or switch on. Open shows a window and waits for it; Says builds callbacks that write into Said,
 * so one string proves which answer came, in what order, and whether its window was still open.
 * The last test asks the notification prompt itself whether it is time to appear.
 */
#include "tests/app/PlayTest.h"

#include "analytics/notifications/NotificationController.h"
#include "platform/interface/InputField.h"
#include "town/windows/system/EnableNotificationWindow.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {
namespace {

class SystemWindowsTest : public PlayTest {
protected:
    void SetUp() override { Start(1); }
    template <class Model, class... Data>
    void Open(Data... data) {
        The<IOpenWindowCommand>().Execute<Model>(std::move(data)...);
        AwaitWindow<Model>();
    }
    /// Notes the word, and how many windows were open when it was said.
    Delegate<void()> Says(std::string word) {
        // The word is copied into the callback, which runs long after Says has returned. "yes 0; "
        // means that the window had closed before it answered, "yes 1; " that it was still open.
        return [this, word] { Said += Format("{0} {1}; ", word, OpenWindows().size()); };
    }

    std::string Said;
};

TEST_F(SystemWindowsTest, AMessageBoxClosesAndThenAnswers) {
    MessageBoxWindowModelData question{"hud_goals", "hud_moves", "hud_goals", "hud_moves",
                                       Says("yes"), Says("no"),  true,        true};
    for (const char* button : {"Yes", "No", "Close"}) {
        // The data is passed by value, so one question serves all three windows.
        Open<MessageBoxWindowModel>(question);
        Tap(std::string("MessageBoxWindow/") + button);
    }
    // The cross counts as a no, and each answer comes after its window has closed.
    EXPECT_EQ(Said, "yes 0; no 0; no 0; ");

    // No delegates are given, so the button has nothing to call and must still close the window.
    Open<MessageBoxWindowModel>(MessageBoxWindowModelData{.NeedOkButton = true});
    EXPECT_FALSE(Sees("MessageBoxWindow/No"));
    Tap("MessageBoxWindow/Yes");
    AwaitNoWindow();
}

TEST_F(SystemWindowsTest, AFarmIsChosenByTwoTapsOnIt) {
    const SyncWindowData farms{40, 2500, 3, 120, Says("cloud"), Says("device")};
    Open<SyncWindowModel>(farms);
    EXPECT_EQ(TextOf("Cloud/Gold/Count"), "2500");
    EXPECT_EQ(TextOf("Device/Level/Count"), "3");
    // Each tap goes to the other farm, so none is a second tap on the same one and nothing is
    // chosen yet. The next tap on Cloud is its second in a row.
    for (const char* farm : {"Cloud", "Device", "Cloud"}) Tap(std::string(farm) + "/Choose");
    EXPECT_EQ(Said, "");
    Tap("Cloud/Choose");
    AwaitNoWindow();

    Open<SyncWindowModel>(farms);
    EXPECT_TRUE(Sees("SyncWindow/Attention"));
    Tap("Device/Choose");
    Tap("Device/Choose");
    // Unlike the message box, this window is still open when it answers, hence the 1.
    EXPECT_EQ(Said, "cloud 1; device 1; ");
}

TEST_F(SystemWindowsTest, ANameNeedsTwoLettersToBeConfirmedAndIsStoredAnyway) {
    Player().playerData.SetPlayerName("");
    Open<UserNameWindowModel>();
    // One letter, but two bytes in UTF-8, so a check that counted bytes would let it pass.
    Type("PlayerNameWindow/Name", "Я");
    EXPECT_TRUE(Sees("TooShort"));
    CloseWindow();
    EXPECT_EQ(Player().playerData.PlayerName(), "Я");

    Open<UserNameWindowModel>();
    // Typing adds to the name already in the field, so the tag ends up behind the letter and is
    // stored as plain text.
    Type("PlayerNameWindow/Name", "<size=500>");
    Tap("PlayerNameWindow/Confirm");
    EXPECT_EQ(Player().playerData.PlayerName(), "Я<size=500>");
    EXPECT_THAT(OpenWindows(), testing::IsEmpty());

    Open<UserNameWindowModel>();
    // Sets the field directly, replacing the whole name with a blank. Closing must then keep the
    // old name.
    Find("PlayerNameWindow/Name").Get<InputField>()->SetValue(" ");
    CloseWindow();
    EXPECT_EQ(Player().playerData.PlayerName(), "Я<size=500>");
}

TEST_F(SystemWindowsTest, ThePromptSwitchesNotificationsOnOnlyIfAskedTo) {
    auto& notifications = The<NotificationController>();
    notifications.DisableNotifications();
    // Stands for one session, so that the 0 expected below is the prompt's doing.
    Player().notificationsData.UpdateData();
    Open<EnableNotificationWindowModel>(EnableNotificationWindowModelData{Says("hidden")});
    CloseWindow();
    EXPECT_EQ(Player().notificationsData.SessionCounter(), 0);
    EXPECT_FALSE(notifications.IsNotificationEnabled());
    EXPECT_EQ(Said, "hidden 0; ");

    Open<EnableNotificationWindowModel>();
    Tap("NotificationEnableWindow/Enable");
    EXPECT_TRUE(notifications.IsNotificationEnabled());
}

TEST_F(SystemWindowsTest, ThePromptComesOnlyAfterEnoughSessionsAndDays) {
    // A task that is done at once means that no prompt was opened.
    auto ask = [] {
        return ShowEnableNotificationWindow(The<NotificationController>(), The<IOpenWindowCommand>());
    };
    auto playSessions = [] {
        for (int session = 0; session < 5; ++session) Player().notificationsData.UpdateData();
    };
    The<NotificationController>().DisableNotifications();
    EXPECT_TRUE(ask().IsDone()) << "too few sessions";

    playSessions();
    // The task is kept, since it ends only when the prompt has been closed.
    Task<> asking = ask();
    AwaitWindow<EnableNotificationWindowModel>();
    EXPECT_FALSE(asking.IsDone());
    CloseWindow();
    Await("the prompt to end", [&] { return asking.IsDone(); });

    // Enough sessions again, but no days have passed since the last prompt.
    playSessions();
    EXPECT_TRUE(ask().IsDone()) << "too soon";
}

} // namespace
} // namespace Tallow

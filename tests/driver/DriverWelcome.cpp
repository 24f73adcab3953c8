/*
 * Starts the game and gets past the start-up's native dialogs to the welcome menu, then into the
 * town. The start-up is over when a window is open or the menu's animator is waiting.
 */
#include "tests/driver/Driver.h"

#include "app/Application.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/motion/Animator.h"
#include "platform/scene/Scenes.h"
#include "platform/system/NativeDialog.h"

namespace Tallow {

using LocalizationExtensions::Localize;

void Driver::Boot() {
    Note("Boot");
    Launch(Application::Boot);
    AwaitScene(SceneType::Welcome);
    PlayFrame();
}

void Driver::AwaitWelcome(double seconds) {
    auto isOver = [] {
        const SceneObject* menu = Scenes::FindNamed("WelcomeMenu");
        return !OpenWindows().empty() || (menu && menu->Get<Animator>()->State() == "Waiting");
    };
    auto isAsked = [](const char* title) {
        return NativeDialog::Current() && NativeDialog::Current()->Title() == Localize(title);
    };
    // Asked just once, without a wait, so this dialog has to be up already.
    if (isAsked("gdpr_startup_title")) Answer(Localize("gdpr_startup_accept"));
    // The second dialog may come at any time during the wait, so it ends the wait too.
    Await("the end of the start-up", [&] { return isOver() || isAsked("attention_key"); }, seconds);
    if (isAsked("attention_key")) Answer(Localize("ok_message_alert_button"));
    Await("the end of the start-up", isOver, seconds);
}

void Driver::BootIntoTown() {
    if (!_isRunning) Boot();
    AwaitWelcome();
    Tap("WelcomeMenu/Play");
    AwaitScene(SceneType::Map);
}

} // namespace Tallow

/*
 * Walks through the settings and the windows for asking and sending lives, taking pictures on the
 * way. Each page sets up the sandbox and the player before it boots into the town, then taps as a
 * player would. The steps build on each other: what one tap changes on the server or in the player
 * decides what the next window shows.
 */
#include "data/resources/PlayerProfile.h"
#include "data/state/UserDataContainer.h"
#include "tests/driver/AccountDeeds.h"
#include "tests/driver/Savings.h"
#include "tests/driver/TestSandbox.h"
#include "tests/gallery/Gallery.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

GALLERY_PAGE(Settings) {
    Sandbox();
    PreparePlayer(8);
    BootIntoTown();
    PlayThroughTown();
    OpenSettings(*this);
    Tap("Music/Switch");
    PlayFor(0.3);
    Shoot("settings");
    Tap("Help");
    AwaitWindow<HelpWindowModel>();
    Shoot("topics");
    // The index starts at zero, so this is the third topic.
    Tap(*Sight::Named("HelpItem")[2]);
    TapAt(PointOf("SandboxNote"));
    PlayFor(0.5);
    Shoot("greeting");
    Type("Email", "wren");
    Shoot("form");
    Tap("Back");
    CloseWindow();
    Tap("Information");
    Tap("Remove");
    AwaitWindow<ConfirmRemoveWindowDataModel>();
    Shoot("remove");
    Tap("Yes");
    Type("Word", "confirm");
    // Taken before the tap on Delete, which leads on to another window.
    Shoot("remove-word");
    Tap("Delete");
    AwaitWindow<ReinstallAppWindowModel>();
    Shoot("removed");
}

GALLERY_PAGE(Neighbours) {
    Complaints.Allow("_requestDailyLimit: 5, outgoingCount: 5");
    Sandbox();
    // The invitation is made due at once, its next time being 0, and the other offers are put out
    // of the way so that they don't open first.
    PreparePlayer(26, [](UserDataContainer& player) {
        player.generalData.SetFirstForceComplete(false);
        player.generalData.SetNextTimeForce(0);
        Savings::FillBox(player, 0); // nothing else is offered
        player.offers.SetCompleteDiscount(true);
    });
    BootIntoTown();
    PlayUpTo<ForceFbWindowModel>();
    Shoot("invitation");
    CloseWindow();
    Film("becomes-an-icon", 1.6);
    PlayThroughTown();
    PlayFor(1);
    Shoot("icon");
    // Model can't be deduced from the arguments, which is why the calls spell out operator() with
    // the type.
    const auto open = [&]<class Model>(const char* picture) {
        The<IOpenWindowCommand>().Execute<Model>(0);
        AwaitWindow<Model>();
        PlayFor(0.3);
        Shoot(picture);
    };
    open.operator()<AskWindowModel>("signed-out");
    Tap("Go");
    Tap("ForceView/Body");
    Tap("Connect");
    Answer("Robin");
    TakeSignInReward(*this);
    PlayFor(0.4);
    Shoot("reward");
    AwaitTown();
    OpenSettings(*this);
    Shoot("signed-in");
    CloseWindow();
    AwaitTown();
    while (!The<PlayerProfile>().NoLives()) The<PlayerProfile>().SpendLive();
    // The answer must be held before the window is asked for. One second in, the picture catches
    // the wait; the window itself comes later. The loop above has spent all lives, which the
    // picture after that shows.
    Sandbox().Hold("Life/getData", 2);
    The<IOpenWindowCommand>().Execute<AddLifesWindowModel>();
    PlayFor(1);
    Shoot("a-slow-server");
    AwaitWindow<AddLifesWindowModel>();
    PlayFor(0.3);
    Shoot("no-lives");
    CloseWindow();
    AwaitNoWindow();
    // The same model is opened for the inbox, for asking and after asking. Each tap on Go brings
    // about the next state, so the order can't be changed.
    open.operator()<AskWindowModel>("inbox");
    Tap("SelectAll");
    Tap("Go");
    Film("hearts", 1.2);
    open.operator()<AskWindowModel>("ask");
    Tap("SelectAll");
    Tap("Go");
    // The next window has the same model; one that is still closing could be taken for it.
    AwaitNoWindow();
    open.operator()<AskWindowModel>("asked");
    Tap("Go");
    AwaitNoWindow();
    open.operator()<SendWindowModel>("requests");
    Tap("Go");
    AwaitNoWindow();
    open.operator()<SendWindowModel>("send");
    CloseWindow();
    AwaitNoWindow();
    // Comes last, as the steps above need the server. The two seconds give the game time to
    // notice.
    Sandbox().Unplug();
    PlayFor(2);
    open.operator()<SendWindowModel>("offline");
}

} // namespace Tallow

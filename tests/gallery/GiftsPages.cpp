/*
 * Walks through the gifts and letters that meet a player in town and photographs their windows:
 * the daily bonus, the chest, the rating request and the update letter. The pages prepare the
 * player's data where they need to, then either play the town until the gift turns up or open its
 * window by command.
 */
#include "data/state/UserDataContainer.h"
#include "tests/gallery/Gallery.h"
#include "town/gifts/daily/DailyBonusWindow.h"
#include "town/gifts/letter/UpdateLetterWindow.h"
#include "town/gifts/rating/RateUsWindows.h"
#include "ui/windows/OpenWindowCommand.h"

using namespace Tallow;

GALLERY_PAGE(Owl) {
    PreparePlayer(9, [](UserDataContainer& player) { player.dailyBonusData.Clear(false); });
    EnterTown();
    PlayThroughTown([&] { return Sees("DailyBonusTree/Arrow"); });
    PlayFor(0.5);
    Shoot("tree");
    TapAt(PointOf("DailyBonusTree/Crown"));
    Film("comes out", "DailyBonusTree/Crown", 3);
    PlayFor(1.5);
    Shoot("is there");
    AwaitWindow<DailyBonusWindowModel>();
    Film("first day", 2.6);
    Tap("DailyBonusWindowView/Get");
    Film("coins", 1.6);
}

GALLERY_PAGE(Ladder) {
    PreparePlayer(12);
    OpenTown();
    // Counted from zero, while the pictures count from one: 4 sets the spent day to 3 and is named
    // "day 5", 6 sets it to 5 and is named "day 7".
    for (int day : {4, 6}) {
        Player().dailyBonusData.SetSpendDay(day - 1);
        Player().dailyBonusData.SetIsGettingCurrent(false);
        The<IOpenWindowCommand>().Execute<DailyBonusWindowModel>();
        PlayFor(3.2);
        Shoot(Format("day {0}", day + 1));
        Tap("DailyBonusWindowView/Get");
        Film(Format("day {0} is taken", day + 1), 1.2, 6);
    }
    // Unlike in the loop, IsGettingCurrent stays as the last Get left it.
    Player().dailyBonusData.SetSpendDay(1);
    The<IOpenWindowCommand>().Execute<DailyBonusWindowModel>();
    PlayFor(1);
    Shoot("come again");
}

GALLERY_PAGE(Chest) {
    PreparePlayer(5, [](UserDataContainer& player) { player.generalData.SetIsGettingTreasure(false); });
    EnterTown();
    PlayThroughTown([&] { return Player().generalData.ReadyTreasureTime() > 0; });
    PlayFor(4.5);
    Shoot("found");
    AwaitWindow<TreasureWindowModel>();
    Shoot("ticking");
    PlayThroughTown();
    PlayFor(3);
    LookAt({400, -560}, 560);
    Shoot("on the green");
    // Skips two hours, so that the chest's own countdown brings up the next window.
    Pass(std::chrono::hours(2));
    AwaitWindow<TreasureReadyWindowModel>();
    PlayFor(1);
    Shoot("open");
    Tap("TreasureReadyWindowView/Get");
    Film("coins", 1.5, 6);
}

GALLERY_PAGE(Stars) {
    OpenTown(21);
    The<IOpenWindowCommand>().Execute<RateUsEstimateWindowModel>();
    PlayFor(0.8);
    Shoot("asked");
    Tap("Star 3");
    PlayFor(1);
    Shoot("three");
    // Nothing here closes the window; the page counts on it leaving by itself after the star.
    AwaitNoWindow();
    The<IOpenWindowCommand>().Execute<RateUsWindowRewardModel>();
    AwaitWindow<RateUsWindowRewardModel>();
    Shoot("feedback");
}

GALLERY_PAGE(Letter) {
    PreparePlayer(5, [](UserDataContainer& player) { player.playerData.SetPlayerName("Robin"); });
    OpenTown();
    The<IOpenWindowCommand>().Execute<UpdateLetterWindowModel>();
    AwaitWindow<UpdateLetterWindowModel>();
    Shoot();
}

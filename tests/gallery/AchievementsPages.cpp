/*
 * Shows achievements from progress to reward: claiming, the scrolled list, the window for a
 * finished one and the decorations. Where a page needs a certain state, it is given to
 * PreparePlayer before OpenTown, while Claim and Done add progress in the running town. Film and
 * Shoot record what follows.
 */
#include "platform/interface/ScrollArea.h"
#include "tests/gallery/Gallery.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "town/achievements/AchievementDoneWindow.h"
#include "town/achievements/progress/BuildAchievementsController.h"
#include "town/awards/items/DecorationAwardView.h"
#include "ui/windows/OpenWindowCommand.h"

using namespace Tallow;

GALLERY_PAGE(Claim) {
    PreparePlayer(4);
    OpenTown();
    // Enough progress for two claims in a row: the first brings a decoration, the second gold.
    The<AchievementsProgressIncrementer>().Increment(7, 3500);
    The<IOpenWindowCommand>().Execute<HomeWindowModel>(7);
    Film("stars", 3.2);
    Tap("Achievement 7/Claim");
    AwaitShown("ItemsAwardScreenView");
    PlayFor(1);
    Tap("ItemsAwardScreenView");
    PlayFor(2.4);
    Shoot("decoration");
    Tap("ItemsAwardScreenView");
    Film("at home", 9);
    // The page doesn't open this window again itself; it waits for it to return after the
    // decoration has been shown in the town.
    AwaitWindow<HomeWindowModel>();
    PlayFor(3);
    Tap("Achievement 7/Claim");
    AwaitShown("ItemsAwardScreenView");
    Tap("ItemsAwardScreenView");
    PlayFor(2.4);
    Tap("ItemsAwardScreenView");
    Film("gold", 1.8);
}

GALLERY_PAGE(List) {
    PreparePlayer(12, [](UserDataContainer& player) {
        player.achievements.UpdateAchievement({6, 40, 3, 2});
        player.achievements.UpdateAchievement({1, 11, 0, 0});
        player.achievements.UpdateAchievement({7, 420, 0, -1});
    });
    OpenTown();
    // Claim passes the id 7 here; -1 matches none of the ids on these pages.
    The<IOpenWindowCommand>().Execute<HomeWindowModel>(-1);
    ScrollArea& list = *AwaitWindow<HomeWindowModel>().GetInChildren<ScrollArea>();
    for (int page = 0; page < 5; ++page) {
        // Goes from 1 to 0 in quarters: 1, 0.75, 0.5, 0.25, 0. Without the cast, page / 4 would be
        // 0 for the first four pictures.
        list.SetScrollPosition({0, 1 - float(page) / 4});
        PlayFor(0.3);
        Shoot(std::to_string(page + 1));
    }
}

GALLERY_PAGE(Done) {
    OpenTown(12);
    The<AchievementsProgressIncrementer>().Increment(1, 8);
    The<IOpenWindowCommand>().Execute<AchievementsDoneWindowModel>({1});
    PlayFor(1.5);
    Shoot();
}

GALLERY_PAGE(Decorations) {
    PreparePlayer(21, [](UserDataContainer& player) {
        // Ids run from 1 to 8, while the pictures further down are numbered from 0 to 7.
        for (int id = 1; id <= 8; ++id)
            player.achievements.AddAchievementAward(id,
                                                    {id * 100, int(AchievementAwardType::HomeDecoration)});
    });
    OpenTown();
    LookAt(BuildingType::Home, 520);
    Shoot("all eight");
    for (int index = 0; index < 8; ++index) {
        const auto picture =
            SpriteAtlasesContainer::Instance()->GetUiSprite(Format("home_decoration_{0}", index));
        SceneObject& view =
            Instantiate("Map/UI/Items/Achievements/DecorationAwardView", &Find("ScreenSpaceUI"));
        view.Get<DecorationAwardView>()->SetData({picture, index});
        // Two rows of four, centred across: x is -705, -235, 235 or 705, and y is 290 or -230.
        // Index 5 lands at (-235, -230). The integer division picks the row, so it must stay
        // whole.
        view.SetLocalPosition({index % 4 * 470 - 705, 290 - index / 4 * 520, 0});
    }
    PlayFor(0.6);
    Shoot("as awards");
}

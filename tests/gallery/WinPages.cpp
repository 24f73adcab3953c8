/*
 * Plays levels to their win and photographs what follows, and lays out the special cards on one
 * sheet. StartQuickWin opens a prepared level; the pages then wait for named steps and objects, so
 * their pictures keep to the game's own course and not to fixed times alone.
 */
#include "data/progress/AppModel.h"
#include "match3/session/win/cards/SpecialContainers.h"
#include "tests/driver/QuickWin.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {

static void StartQuickWin(Driver& driver, int level) {
    driver.PreparePlayer(level);
    driver.UseLevel(QuickWin::Map, level);
    // Set before Start, so that the level begins from the same seed in each run.
    AppModel::Seed = 7;
    driver.Start(level);
}

GALLERY_PAGE(Feast) {
    StartQuickWin(*this, 30);
    WinLevel();
    AwaitStep("EndScreen");
    Film("words", 2.3, 16);
    AwaitStep("MovesToSpecials");
    Film("blast", 3.4, 12);
    AwaitStep("Praise", 60);
    Film("award", 2.8, 16);
    AwaitShown("TapToCollect");
    PlayFor(1);
    Shoot("counted");
    TapTheSky();
    Film("purse", 1.6, 12);
}

GALLERY_PAGE(Present) {
    StartQuickWin(*this, 17);
    QuickWin::AddWorker(AppModel::ObjectsType);
    WinLevel();
    AwaitStep("ClearSpecials");
    TapTheSky();
    AwaitShown("Support/Hire");
    PlayFor(1);
    Shoot("worker");
    Tap("Support/NotNow");
    PlayFor(1);
    Shoot("building");
    TapTheSky();
    AwaitStep("GivePresent");
    Film("comes", 1.4, 8);
    AwaitShown("TapToOpen");
    TapTheSky();
    Film("opens", 2.2, 12);
    AwaitShown("TapToTake");
    Shoot("open");
}

GALLERY_PAGE(Cards) {
    using enum SpecialContainerType;
    const int barn = int(BuildingType::Barn), yard = int(BuildingType::PoultryYard);
    const std::pair<SpecialContainerType, std::vector<int>> cards[] = {
        {ExtraCoins, {8}},
        {Decoration, {yard, 1}},
        {BuildingUpgradeStep, {1, 2, yard}},
        {BuildingUpgrade, {barn}},
        {BuildingUnlockStep, {2, 5, barn}},
        {BuildingUnlock, {yard}},
        {AreaUnlockStep, {1, 3, int(BuildingType::Forest)}},
        {AreaUnlock, {int(BuildingType::Bridge)}}};
    SceneObject& sheet = Show("Match3/UI/TapToSkip");
    for (int i = 0; const auto& [type, values] : cards) {
        BaseSpecialContainer& card = SpecialContainerFactory::CreateContainer(type, sheet, values);
        // Two columns at -440 and 440, with rows 240 apart from 360 down. For i = 5, x is 1 * 880
        // - 440 = 440 and, as 5 / 2 is 2, y is 360 - 480 = -120. The eight cards fill four rows.
        card.Object().SetLocalPosition({i % 2 * 880 - 440, 360 - i / 2 * 240, 0});
        card.Tasks().Run(card.PlayAppearAwaitable());
        ++i;
    }
    PlayFor(1);
    Shoot();
}

} // namespace Tallow

/*
 * Films the story as the player meets it on reaching a level. Arrive prepares such a player and
 * enters the town, PlayThroughTown carries the page through dialogues until its condition holds,
 * and the picture or film follows at once. HasStoryEnded tells when a level has no more to tell.
 * Windows and Announcements go another way: they open the town once and call up the windows by
 * command.
 */
#include "data/state/UserDataContainer.h"
#include "data/story/BuildingSavesDataGetter.h"
#include "data/town/BuildingsContainer.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/scene/Scenes.h"
#include "tests/driver/FirstView.h"
#include "tests/gallery/Gallery.h"
#include "town/dialogues/DialogueViews.h"
#include "town/dialogues/ScreenMovieDialogueView.h"
#include "town/map/MapController.h"
#include "town/map/characters/CharacterMover.h"
#include "town/windows/buildings/BuildingWindowsData.h"
#include "ui/windows/CloseWindowCommand.h"
#include "ui/windows/HelperWindowsData.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Enters the town of a level that the player has just reached.
static void Arrive(Driver& driver, int level) {
    driver.PreparePlayer(level, [&](UserDataContainer& player) {
        // At level 1 the player is still without a name.
        if (level > 1) player.playerData.SetPlayerName("Robin");
        // The skins are brought up to the level before, so that what the new level brings is still
        // news.
        player.decorationSkinsData.Migrate(level - 1);
        // Level 6 itself keeps its lesson on skins, which FirstNight films; later levels count it
        // as learnt.
        if (level > 6) player.decorationSkinsData.FinishTutorial(1);
    });
    driver.EnterTown();
}

// Asks the controller of the map, so it may be called only once the town is there.
static bool HasStoryEnded() { return DIContainerShell::GetMainController<MapController>()->LevelEventsDone; }

GALLERY_PAGE(Opening) {
    Arrive(*this, 1);
    Film("level 1", 24);
    Arrive(*this, 2);
    PlayThroughTown(HasStoryEnded);
    PlayFor(1.5);
    Shoot("the play button");
}

GALLERY_PAGE(Builds) {
    for (int level : {4, 5, 8, 14}) {
        Arrive(*this, level);
        // Without this wait the next condition would hold at once, as no window is open yet, and
        // the film would begin too early.
        Await("the window", [] { return !OpenWindows().empty(); }); // of the build, or of something new
        PlayThroughTown([] { return OpenWindows().empty(); });
        // Levels 4 and 5 get 11 seconds, 8 and 14 get 17.
        Film(Format("level {0}", level), level < 8 ? 11 : 17);
    }
}

GALLERY_PAGE(FirstNight) {
    Arrive(*this, 6);
    AwaitWindow<NewDecorationWindowModel>();
    PlayFor(0.5);
    Shoot("new decoration");
    CloseWindow();
    // The arrows belong to the lesson on skins, so this works only for a player who has not
    // finished it.
    AwaitShown("SkinArrows/Second/Arrow");
    PlayFor(1);
    Shoot("skins");
    Tap("Skin1");
    PlayFor(1.2);
    Shoot("tried on");
    Tap("Accept");
    // Plays on up to one line of the evening, compared in its localized form, so the page does not
    // depend on the language.
    PlayThroughTown([&] { return Reads(LocalizationExtensions::Localize("evening_1_home_2")); });
    Film("night", 9);
    // Waits for the award screen to go. It must already be there when the film above ends, or the
    // condition holds at once.
    PlayThroughTown([&] { return !Sees("NewDayAwardScreenView"); });
    Film("morning", 8);
    AwaitWindow<UpgradeHouseWindowModel>();
    PlayFor(0.5);
    Shoot("the house grows");
    Tap("UpgradeHouseWindow/Ok");
    Film("rebuilt", 10);
}

/// Where the camera comes to rest by itself: whenever Hazel has moved on, or the building behind her has
/// grown.
GALLERY_PAGE(FirstViews) {
    for (int level : {1,  2,  4,  6,  8,  11, 14, 17, 20, 28, 30, 36, 39, 41, 45,  47, 50,
                      55, 57, 60, 62, 69, 71, 73, 76, 81, 85, 88, 89, 91, 97, 100, 101}) {
        // Quits between levels, so that the camera does not start from where the last level left
        // it.
        Quit();
        OpenTown(level);
        PlayFor(4); // until she is there
        // Padded to three digits, so that the pictures sort by level: 8 becomes 008 and comes
        // before 011.
        Shoot(Format("{0:000}", level));
    }
}

GALLERY_PAGE(Finale) {
    Arrive(*this, 101);
    PlayThroughTown([] { return Scenes::FindComponent<ScreenMovieDialogueView>() != nullptr; });
    Film("everybody is home", 24, 12);
    PlayThroughTown([&] { return Sees("CandleNightScreen"); });
    Film("candle night", 34, 24);
}

GALLERY_PAGE(Weathercock) {
    Arrive(*this, 13);
    PlayThroughTown(HasStoryEnded);
    PlayFor(4);
    Shoot("lesson");
    // Has to come before the tap on a bubble, as the button brings the bubbles up.
    Tap("DecorationTooltipsButton");
    PlayFor(2);
    Shoot("bubbles");
    Tap("poultryyard_decoration_1/Bubble");
    Tap("Skin2");
    PlayFor(1);
    Shoot("a paid skin");
}

GALLERY_PAGE(Wood) {
    Arrive(*this, 17);
    PlayUpTo<UnlockAreaWindowModel>();
    PlayFor(0.5);
    Shoot("window");
    CloseWindow();
    Film("cleared", 24, 16);
}

/// What the player sees and hears after a win: a picture for each line. `TALLOWMERE_LEVELS=40,41` picks
/// others.
GALLERY_PAGE(EachWin) {
    const char* wanted = std::getenv("TALLOWMERE_LEVELS");
    for (const std::string& text :
         Split(wanted ? wanted : "2,3,9,10,16,18,21,26,29,32,35,37,40,41,43,46,49,53,55,59", ',')) {
        const int level = ParseInt(text);
        Quit();
        Arrive(*this, level);
        const auto speaks = [] { return Scenes::FindComponent<BaseDialogueView>() != nullptr; };
        // One pass for each spoken line; the loop is left only through the break below.
        for (int line = 1;; ++line) {
            // Stops at the next line or at the end of the story, whichever comes first. Without
            // the second condition the last pass would wait for a line that never comes.
            PlayThroughTown([&] { return speaks() || HasStoryEnded(); });
            // Asks about the speaker and not about the story, so a line still open when the story
            // has ended gets its picture too.
            if (!speaks()) break;
            PlayFor(0.8); // until the bubble is open
            Shoot(Format("{0:000} {1}", level, line));
            // The bubble must go before the next pass, or the same line would be photographed
            // twice.
            PlayThroughTown([&] { return !speaks(); });
        }
    }
}

GALLERY_PAGE(Windows) {
    OpenTown(9);
    TapBuilding(BuildingType::Home);
    AwaitWindow<HomeWindowModel>();
    PlayFor(0.5);
    Shoot("home");
    CloseWindow();
    AwaitNoWindow();
    using enum BuildingType;
    // Opened with buildings chosen here, so the town can stay at an early level.
    The<IOpenWindowCommand>().Execute<UnlockAreaWindowModel>(
        {.BuildingType = Bridge, .BuildingTypes = {Fruitgarden, Apiary, HoneyShop}});
    PlayFor(3.2);
    Shoot("the far bank");
}

/// Every stage that the story announces.
GALLERY_PAGE(Announcements) {
    using enum BuildingType;
    OpenTown(9);
    auto& buildings = The<BuildingsContainer>();
    const auto story = DIContainerShell::Container().Resolve<BuildingSavesDataGetter>();
    // Puts the building at the stage, opens its window, takes the picture and closes it again. The
    // stage is written into the live data first, so the window finds it there when it opens.
    const auto shoot = [&](BuildingType building, int stage, const auto& open) {
        buildings.GetBuildingData(building)->Level = stage;
        open();
        PlayFor(3.2);
        Shoot(Format("{0} {1}", EnumName(building), stage));
        The<ICloseWindowCommand>().Execute();
        // The next window is opened only when this one has gone, so that no two are in a picture.
        AwaitNoWindow();
    };
    for (BuildingType building : {Gardenbed, PoultryYard, Livestock, Mill, Fruitgarden, Apiary, HoneyShop})
        for (int stage = 1; stage <= story->GetMaxLevel(building); ++stage)
            shoot(building, stage, [&] {
                // Stage 1 is announced as a new building, every later one as an upgrade.
                const char* text = stage > 1 ? "upgrade_building_description" : "new_building_description";
                The<IOpenWindowCommand>().Execute<NewBuildingWindowModel>(
                    {EnumName(building), text, stage > 1});
            });
    // Here the picture is named after the support building and its stage is the one set, while the
    // window is told which building is helped. Stage 1 builds it and stage 2 upgrades it.
    for (BuildingType helped : {Gardenbed, PoultryYard, Livestock, Mill, Fruitgarden})
        for (int stage : {1, 2})
            shoot(buildings.GetSupportBuildingDataForBuilding(helped)->Type, stage, [&] {
                The<IOpenWindowCommand>().Execute<SupportWorkerWindowModel>(
                    {.WorkerInfo = {helped},
                     .BuildMode = true,
                     .OkButtonText = stage > 1 ? "upgrade_now" : "build_x2",
                     .IsUpdate = stage > 1});
            });
}

} // namespace Tallow

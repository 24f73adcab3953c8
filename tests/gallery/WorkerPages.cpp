/*
 * Shows the town's helpers, workers and amulets, on the map and in their windows. The pages write
 * the needed state into containers and controllers, have the view shown after that, and find the
 * object by its name to aim the camera. HelpedBuildings drives three of the four pages, so a
 * building added there turns up in each of those.
 */
#include "data/progress/Match3Progression.h"
#include "tests/gallery/Gallery.h"
#include "town/amulets/AmuletsController.h"
#include "town/map/buildings/BuildingBuilder.h"
#include "town/map/camera/CameraMovementController.h"
#include "town/workers/WorkersController.h"
#include "town/workers/bonuses/BonusesGenerator.h"
#include "town/workers/views/WorkerViews.h"
#include "town/workers/windows/WorkerWindowsData.h"
#include "ui/windows/CloseWindowCommand.h"
#include "ui/windows/HelperWindowsData.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

static constexpr BuildingType HelpedBuildings[] = {BuildingType::Gardenbed, BuildingType::PoultryYard,
                                                   BuildingType::Livestock, BuildingType::Mill,
                                                   BuildingType::Fruitgarden};

// Aims 100 units further along y than the object stands, then lets the game run so that the camera
// has arrived before the picture.
static void LookAtHelper(Driver& driver, glm::vec2 place) {
    driver.LookAt(place + glm::vec2(0, 100), 370);
    driver.PlayFor(1);
}

GALLERY_PAGE(WorkersAtWork) {
    OpenTown(21);
    for (BuildingType building :
         {BuildingType::Hay, BuildingType::Mill, BuildingType::Silo, BuildingType::Fruitstock}) {
        The<BuildingsContainer>().GetBuildingData(building)->Level = 1;
        // The level is written into the data first, since the view is then updated to match it.
        The<BuildingBuilder>().SilentUpdateBuildingView(building);
    }
    for (BuildingType building : HelpedBuildings)
        for (WorkerType type : EnumValues<WorkerType>()) {
            const WorkerInfo slot{building, type};
            // The fruit garden is passed over for this type here and in HelperWindows, which makes
            // four generators for five buildings.
            if (building == BuildingType::Fruitgarden && type == WorkerType::BonusGenerator) continue;
            auto& workers = The<WorkersController>();
            // A player of this level may have the worker already, so one is added only where it is
            // missing.
            if (!workers.HasWorker(slot)) workers.AddWorker(building, type);
            workers.ShowWorker(building, type);
            workers.ActivateWorker(slot, false);
            PlayFor(6);
            // The call at(0) throws if nothing of that name is found. This ends the page and puts
            // a line into the report, while the pictures taken so far are kept.
            LookAtHelper(*this, Sight::Named(slot.GetKey()).at(0)->Position());
            Shoot(slot.GetKey());
        }
    // Five hours give the generator time for the bonus whose bubble is tapped below.
    Pass(std::chrono::hours(5));
    LookAtHelper(*this, Sight::Named("PoultryYard_BonusGenerator").at(0)->Position());
    PlayFor(1);
    Shoot("bonus");
    TapAt(PointOf("PoultryYard_BonusGenerator/GeneratedBonusByWorkerView/Bubble"));
    PlayFor(2);
    Shoot("taken");
}

GALLERY_PAGE(AmuletsInTown) {
    OpenTown(21);
    for (BuildingType building : HelpedBuildings) {
        auto& amulets = The<AmuletsController>();
        if (!The<AmuletsContainer>().GetModel(building)) amulets.OpenAmulet(building, {});
        const std::string name = "amulet_" + ToLower(EnumName(building));
        amulets.ShowAmulet(building);
        LookAtHelper(*this, Sight::Named(name).at(0)->Position());
        Shoot(name + "_asleep");
        The<AmuletsContainer>().OnAmuletActivated(building);
        // The activation goes into the container, so the amulet has to be shown a second time for
        // the view to follow.
        amulets.ShowAmulet(building);
        PlayFor(0.5);
        Shoot(name);
    }
}

GALLERY_PAGE(HelperWindows) {
    OpenTown(16);
    auto& windows = The<IOpenWindowCommand>();
    // Takes the picture, closes the window and returns only when none is open. In this page each
    // windows.Execute is followed by this call before the next one.
    const auto shoot = [&](const std::string& name) {
        PlayFor(1.3);
        Shoot(name);
        The<ICloseWindowCommand>().Execute();
        AwaitNoWindow();
    };
    const WorkerInfo trainer{BuildingType::PoultryYard, WorkerType::BonusGenerator};
    windows.Execute<BonusGeneratorWindowModel>({.WorkerInfo = trainer});
    shoot("generator_free");
    // Must come after "generator_free", which shows the trainer before its first use; the loop
    // below opens the same worker's window again, now as one already used.
    Player().workersData.AddWorkerUsed(trainer.GetId());
    for (BuildingType building : HelpedBuildings) {
        windows.Execute<SupportWorkerWindowModel>({.WorkerInfo = {building}});
        shoot("support_" + EnumName(building));
        windows.Execute<ActivateAmuletWindowModel>({.Type = building});
        shoot("amulet_" + EnumName(building));
        if (building == BuildingType::Fruitgarden) continue;
        windows.Execute<BonusGeneratorWindowModel>({.WorkerInfo = {building, WorkerType::BonusGenerator}});
        shoot("generator_" + EnumName(building));
    }
    windows.Execute<SupportWorkerWindowModel>(
        {.WorkerInfo = {BuildingType::Gardenbed}, .BuildMode = true, .OkButtonText = "build_x2"});
    shoot("build");
    The<WorkersController>().ActivateWorker(trainer, true);
    windows.Execute<BonusGeneratorWindowModel>({.WorkerInfo = trainer,
                                                .WorkerActive = true,
                                                .OfferState = BonusGeneratorOfferState::ActiveSale,
                                                .OfferPrice = 400});
    shoot("generator_sale");
    The<FreeSupportWorkersContainer>().Add(500, WorkerInfo::FromId(500));
    windows.Execute<SupportWorkerWindowModel>({.WorkerInfo = WorkerInfo::FromId(500),
                                               .OkButtonText = "advantage_activate_key",
                                               .CloseButtonDisabled = true});
    shoot("support_free");
}

GALLERY_PAGE(AfterThreeLosses) {
    for (const auto& [level, name] : {std::pair(15, "amulet"), {18, "bonus"}}) {
        PreparePlayer(level);
        OpenTown(level);
        StartLevelFromTown();
        SetBonusStock(BonusType::Broom, 1);
        // Two attempts are written into the progress, so that the one loss played here is the
        // third.
        The<Match3ProgressionWrapper>().UpdateLevelAttempts(2);
        LoseLevel();
        Tap("PurchaseMovesWindow/Leave");
        PlayFor(2);
        Shoot(name);
    }
}

} // namespace Tallow

/*
 * Paints the town for the gallery, from single buildings and skins to whole views, upgrades and
 * tooltips. A page opens a town of some level, brings it into the wanted state through WholeTown
 * or the controllers, lets the game run with PlayFor and then takes its pictures with Shoot or
 * Film. Pages that show several levels quit one town before they open the next. Picture names are
 * put together from the loops' values, which keeps them apart within a page.
 */
#include "data/resources/DecorSkinsContainer.h"
#include "tests/driver/WholeTown.h"
#include "tests/gallery/Gallery.h"
#include "ui/tooltips/TooltipController.h"

namespace Tallow {

GALLERY_PAGE(Stages) {
    OpenTown(1);
    // Stages count from 0 up to and including the last, so a building whose LastStageOf is 3 gives
    // four pictures, ending in _0 to _3.
    for (BuildingType type : WholeTown::Buildings())
        for (int stage = 0; stage <= WholeTown::LastStageOf(type); ++stage) {
            WholeTown::ShowStage(type, stage);
            LookAt(type);
            PlayFor(1);
            Shoot(Format("{0}_{1}", EnumName(type), stage));
        }
}

GALLERY_PAGE(Skins) {
    OpenTown(1);
    WholeTown::Build();
    PlayFor(1); // until the HUD is in
    for (BuildingType type : WholeTown::Buildings())
        for (auto* root : WholeTown::StageOf(type).Object().GetAllInChildren<DecorationRoot>()) {
            const DecorationData decoration{type, root->Index};
            const auto* skins = DecorSkinsContainer::Instance()->GetDecorSkinsByKey(decoration.GetKey());
            // A decoration without a list of skins is passed over before the camera moves.
            if (!skins) continue;
            LookAt(root->Object().Position(), 370);
            for (const auto& [skin, price] : *skins) {
                The<DecorationController>().ChangeSkinImmediate(decoration, skin, false, false);
                Shoot(Format("{0}_{1}", decoration.GetKey(), skin));
            }
        }
}

GALLERY_PAGE(Views) {
    constexpr int Whole = 21;
    for (int level : {1, 11, 17, Whole}) {
        Quit();
        OpenTown(level);
        if (level == Whole) WholeTown::Build();
        for (float zoom : {370.f, 450.f, 1000.f}) {
            LookAt(zoom < 1000 ? glm::vec2(-140, 140) : glm::vec2(0, 200), zoom);
            PlayFor(2);
            Shoot(Format("{0}_at_{1}", level == Whole ? "built" : Format("{0:00}", level), zoom));
        }
    }
}

/// The valley from one chapter of the story to the next: west and east of the river.
GALLERY_PAGE(Growth) {
    for (int level : {1, 20, 40, 60, 80, 100}) {
        Quit();
        OpenTown(level);
        for (const auto& [side, x] : {std::pair("west", -900), {"east", 1200}}) {
            LookAt({x, 100}, 1000);
            PlayFor(1);
            Shoot(Format("{0:000}_{1}", level, side));
        }
    }
}

GALLERY_PAGE(Upgrades) {
    OpenTown(1);
    for (auto [type, stage] :
         {std::pair(BuildingType::Gardenbed, 2), {BuildingType::Home, 3}, {BuildingType::Home, 4}}) {
        // The building is first put one stage lower: for Home and 4 it stands at 3, and Raise has
        // a single step to play.
        WholeTown::ShowStage(type, stage - 1);
        LookAt(type);
        // The task is kept in a variable while both films follow it; AwaitTown comes only after
        // them.
        Task<> show = WholeTown::Raise(type, stage);
        PlayFor(1); // the camera's time
        Film(Format("{0}_{1}", EnumName(type), stage), 2.4);
        Film(Format("{0}_{1}_fireworks", EnumName(type), stage), 4.8);
        AwaitTown();
        PlayFor(5); // until the sky is clear
    }
}

GALLERY_PAGE(Hints) {
    OpenTown(9);
    for (BuildingType type : {BuildingType::PoultryYard, BuildingType::Mill}) {
        TapBuilding(type);
        PlayFor(0.6);
        Shoot(EnumName(type));
        PlayFor(3);
    }
    Quit();
    OpenTown(15);
    The<DecorationController>().ShowDecorationTooltips(false);
    PlayFor(3);
    // Held until the page ends, so that the arrow is still there when "bubbles" is taken.
    const Subscription arrow =
        The<DecorationController>().ShowLoadingArrow(The<CameraMovementController>().Position());
    The<TooltipController>().Show(UiTooltip{{-560, 200, 0}, "Two bombs, placed before your first move."},
                                  TooltipRoot::Interface);
    The<TooltipController>().Show(CashVaultTooltip{{.Position = {600, 200, 0}, .FinishValue = 900}},
                                  TooltipRoot::Interface);
    PlayFor(0.25);
    Shoot("bubbles");
}

} // namespace Tallow

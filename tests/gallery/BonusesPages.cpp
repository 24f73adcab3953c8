/*
 * Adds one page for each bonus in a table, and one more page with the offer window. A bonus page
 * plays a small level with a stock of one, so a single run can show the bonus aimed, then used,
 * then for sale. The scenes in the table say where to tap, which cells to film and for how long.
 */
#include "match3/session/bonuses/BuyBonusWindowModelData.h"
#include "tests/gallery/Gallery.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {
namespace {

using QuillEngine::BonusType;

/// A bonus on its small level: aimed, used, and then bought.
struct BonusPage : GalleryPage {
    struct Scene {
        BonusType Bonus;
        QuillEngine::Index2D Target, First, Last; // the cells that are filmed
        double Seconds;
    };
    explicit BonusPage(Scene scene) : _scene(scene) {}

    void Paint() override {
        constexpr int LevelWithAllButtons = 13;
        auto [bonus, target, first, last, seconds] = _scene;
        UseLevel(MapOf("bonuses/" + EnumName(bonus)), LevelWithAllButtons);
        Start(LevelWithAllButtons);
        SetBonusStock(bonus, 1);
        PlayFor(0.6);
        ChooseBonus(bonus);
        PlayFor(0.5);
        Shoot("aimed");
        TapAt(PointOfCell(target));
        // The area starts at its lower left corner, while cell rows count downwards, so the corner
        // takes x from the first cell and y from the last. For the basket that is cell (-2, 8),
        // with (10, 0) opposite.
        glm::vec2 least = PointOfCell({first.x, last.y}), size = PointOfCell({last.x, first.y}) - least;
        FilmArea("used", {least.x, least.y, size.x, size.y}, seconds);
        PlayFor(2);
        AwaitBoard();
        // The stock is spent by now, so the same button opens the shop instead of aiming.
        Tap(ButtonOf(bonus));
        AwaitWindow<BuyBonusWindowModel>();
        Shoot("sold");
    }

private:
    Scene _scene;
};

// The scene is captured by value, because the list is gone when the page is made.
const bool areBonusPagesAdded = [] {
    for (BonusPage::Scene scene : std::initializer_list<BonusPage::Scene>{
             {BonusType::Basket, {5, 4}, {-2, 0}, {10, 8}, 1},
             {BonusType::Rooster, {4, 4}, {2, 0}, {6, 8}, 1.7},
             {BonusType::Broom, {5, 5}, {3, 2}, {7, 7}, 1.1},
             {BonusType::Tractor, {5, 4}, {0, 2}, {11, 5}, 3.3},
             {BonusType::Racoon, {5, 4}, {2, 2}, {8, 8}, 1.6},
             {BonusType::OvenGlove, {5, 5}, {2, 2}, {9, 8}, 2.2},
             {BonusType::Beehive, {4, 4}, {2, 0}, {14, 8}, 1.4},
             {BonusType::Hammer, {5, 4}, {4, 1}, {8, 5}, 0.7},
             {BonusType::Sledgehammer, {5, 4}, {3, 0}, {9, 6}, 1},
         })
        GalleryPage::Add(EnumName(scene.Bonus), [scene] { return std::make_unique<BonusPage>(scene); });
    return true;
}();

} // namespace

GALLERY_PAGE(Padlocks) {
    Start(4);
    Tap(ButtonOf(BonusType::Sledgehammer));
    PlayFor(0.6);
    Shoot();
    The<IOpenWindowCommand>().Execute<BuyBonusOfferWindowModel>({BonusType::Basket, {}});
    AwaitWindow<BuyBonusOfferWindowModel>();
    Shoot("offer");
}

} // namespace Tallow

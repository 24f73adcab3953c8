/*
 * Plays small levels made for one mechanic or a few, and films the board while their animations
 * run. A page usually calls Begin, which loads the map and starts the level, then PlayOnUntil,
 * which makes moves until an animation or condition turns up, and then films the cells concerned.
 * Where play would not bring the moment soon enough, a page changes slots, sends commands or
 * publishes events itself. The pages register themselves through MECHANICS_PAGE.
 */
#include "data/progress/AppModel.h"
#include "engine/rules/AutoPlayer.h"
#include "engine/rules/Rule.h"
#include "framework/events/EventsBus.h"
#include "match3/board/motion/EffectsManager.h"
#include "match3/session/hud/RainbowBonus.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/Scenes.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {
namespace {

using QuillEngine::Requests::ChangeSlotCommand;

/// Plays the small level of a mechanic, and films it at the moments that matter.
struct MechanicsPage : GalleryPage {
    // The chips are appended to the text of the map, so they must be written as a further section
    // of it. The 99 moves leave PlayOnUntil plenty to spend before the level runs out.
    void Begin(const std::string& mechanic, const std::string& chips = {}) {
        constexpr int LevelWithMeter = 13;
        UseLevel(MapOf(mechanic) + chips, LevelWithMeter);
        Start(LevelWithMeter);
        Session().SendCommand(QuillEngine::Requests::SetMovesCommand{99});
        PlayFor(1);
        Shoot();
    }
    /// Moves on until a rig's clip, an animator's state or an object of that name is seen.
    void PlayOnUntil(const std::string& name) {
        // A clip counts only while its time is short of its duration: one that has ended but is
        // still on its track would otherwise be taken for the moment to film.
        auto isSeen = [&] {
            for (auto* figure : Scenes::FindComponents<Skeleton>())
                if (auto* track = figure->Track();
                    track && track->Clip == name && track->Time < track->Duration)
                    return true;
            return Scenes::FindNamed(name) ||
                   std::ranges::count(Scenes::FindComponents<Animator>(), name, &Animator::State) > 0;
        };
        PlayOnUntil(name, isSeen);
    }
    // Asks again and again through Await and makes a move in between, so the condition must be
    // cheap and must not change the board.
    void PlayOnUntil(const std::string& what, const std::function<bool()>& condition) {
        Await(
            what,
            [&] {
                // Asked before a move is made, so a moment that has already come is not played
                // away.
                if (condition()) return true;
                // A move waits for a playable, quiet board. When the AutoPlayer finds none,
                // nothing is played and the next call asks again.
                if (IsPlayable() && IsQuiet(Board()))
                    if (auto move = QuillEngine::AutoPlayer(Board()).Choose()) Play(*move);
                return false;
            },
            300);
    }
    /// The cells between two corners.
    void FilmCells(const std::string& name, Index2D first, Index2D last, double seconds, int pictures = 12) {
        // Rows are counted downwards while points grow upwards, so the lower left corner joins the
        // first column to the last row. For {2, 2} and {9, 7} the least point is that of cell {2,
        // 7}, the greatest that of {9, 2}.
        glm::vec2 least = PointOfCell({first.x, last.y}), most = PointOfCell({last.x, first.y});
        // Seven tenths of the distance between neighbouring cells, added on each side. With cells
        // 100 apart, columns 2 to 9 are 700 apart and the picture becomes 700 + 2 * 70 = 840 wide.
        float rim = (PointOfCell({1, 0}).x - PointOfCell({0, 0}).x) * 0.7f;
        FilmArea(name, {least.x - rim, least.y - rim, most.x - least.x + 2 * rim, most.y - least.y + 2 * rim},
                 seconds, pictures);
    }
    // Puts a slot of the type into the cell and plays it there. The wait comes first, so that the
    // slot is not changed while the board is still moving.
    void SetOff(SlotType type, Index2D index) {
        AwaitBoard();
        Session().SendCommand(ChangeSlotCommand{type, index, true});
        PlayFor(0.5);
        // The move begins and ends in the same cell, so the slot goes off without changing places
        // with a neighbour.
        Play({index, index});
    }
};

// Declares the page, registers it from the initialiser of a constant, before any page is painted,
// and ends with the head of Paint, so the braces after the macro are its body. The name must be a
// plain identifier, as it becomes part of two others.
#define MECHANICS_PAGE(Name)                                                                                 \
    struct Name##Page : MechanicsPage {                                                                      \
        void Paint() override;                                                                               \
    };                                                                                                       \
    const bool isAdded##Name = GalleryPage::Add(#Name, [] { return std::make_unique<Name##Page>(); });       \
    void Name##Page::Paint()

MECHANICS_PAGE(Everything) { Begin("everything"); }

MECHANICS_PAGE(Belts) {
    std::string chips = "chips\n . . . . . . . . . . . .\n";
    // Rows 1 to 6 are alike; row 7 reads ". . * *+1 *+2 * * * * * . .". With the empty rows before
    // and after, that makes nine rows of twelve cells.
    for (int row = 1; row < 8; ++row)
        chips += Format(" . . * *{0} *{1} * * * * * . .\n", row == 7 ? "+1" : "", row == 7 ? "+2" : "");
    chips += " . . . . . . . . . . . .\n";
    Begin("belts", chips);
    const auto run = [] { return Material::Load("belt")->GetFloat("_Position"); };
    for (const char* leaving : {"step", "thin ice", "thick ice"}) {
        // The position is read anew for each pass, when the lambda is made, so each film waits for
        // a further move of the belts and not for the one already filmed.
        PlayOnUntil("the belts", [&, before = run()] { return run() > before; });
        FilmCells(leaving, {2, 2}, {9, 7}, 0.4, 9);
        AwaitBoard();
    }
}

MECHANICS_PAGE(Boxes) {
    Begin("boxes");
    // Cell {1, 6} of this map must hold the generator from the start. It is watched through its
    // ClipPlayer, which the search by name does not look at.
    SceneObject& generator = Session().GameField().CellViews()[{1, 6}]->TryGetChild(false)->Transform();
    PlayOnUntil("a new box", [&] { return generator.Get<ClipPlayer>()->IsPlaying(); });
    FilmCells("push", {1, 6}, {9, 7}, 0.4, 6);
}

MECHANICS_PAGE(Apples) {
    Begin("apples");
    PlayOnUntil("02_sack_in");
    FilmCells("walk", {3, 6}, {5, 7}, 1.6, 18);
    PlayOnUntil("ApplesFlyLeft");
    FilmCells("tree", {6, 5}, {8, 6}, 1.3);
}

MECHANICS_PAGE(Stove) {
    Begin("stove");
    PlayOnUntil("stove_lvl_2");
    FilmCells("warms", {5, 5}, {6, 6}, 0.5, 6);
    PlayOnUntil("back_to_1");
    FilmCells("throws", {2, 1}, {9, 7}, 1.1);
}

MECHANICS_PAGE(Flowerbeds) {
    Begin("flowerbeds");
    PlayOnUntil("04");
    FilmCells("blooms", {3, 5}, {7, 7}, 1.5);
}

MECHANICS_PAGE(Lianas) {
    Begin("lianas");
    PlayOnUntil("close");
    FilmCells("switch", {4, 4}, {7, 5}, 0.5, 9);
}

MECHANICS_PAGE(Honey) {
    Begin("honey");
    PlayOnUntil("HoneyFlight");
    Film("comb", 1.1, 9);
}

MECHANICS_PAGE(Water) {
    Begin("water");
    PlayOnUntil("01_water");
    FilmCells("spreads", {3, 5}, {8, 7}, 0.7, 9);
}

MECHANICS_PAGE(Wheat) {
    Begin("wheat");
    PlayOnUntil("animation");
    FilmCells("grows", {3, 1}, {7, 5}, 0.7, 6);
}

MECHANICS_PAGE(Animals) {
    Begin("everything");
    // Rigs and their clips, filmed apart from the board. The names are looked up as they stand, so
    // "03_dissappear" and the space in "jump out" must stay as in the rigs.
    const std::pair<const char*, std::vector<const char*>> figures[] = {
        {"Pig", {"01_appear", "02_idle", "03_dissappear"}},
        {"Mole", {"jump out", "idle", "jump in"}},
        {"Snail", {"00_idle", "03_hide", "04_disappear"}},
        {"Mouse", {"idle_1", "idle_2", "escape"}},
        {"WaterFlower", {"02_move"}},
        {"Mitten", {"animation"}}};
    for (const auto& [rig, clips] : figures)
        for (const char* clip : clips) FilmClip(ShowRig(std::string("Board/") + rig), clip);
}

MECHANICS_PAGE(Meter) {
    Begin("everything");
    SetOff(SlotType::Barrel, {5, 3});
    Film("blast", 0.9);
    // The events of a removed cross are published without a cross on the board, each start with
    // its completion, until the meter passes 0.8. It stops short of full, so that the filling up
    // itself is still to come when the second barrel goes off.
    while (The<RainbowBonus>().Filling() < 0.8f) {
        EventsBus::Publish(CrossRemovedStarted{});
        EventsBus::Publish(CrossRemovedCompleted{});
    }
    AwaitBoard();
    PlayFor(1.5);
    Shoot("filled");
    SetOff(SlotType::Barrel, {5, 3});
    PlayOnUntil("Full");
    Film("corks", The<RainbowBonus>(), 0.8, 8);
    PlayOnUntil("RainbowFlight");
    Film("throws", 1.2, 9);
}

MECHANICS_PAGE(FinalBlast) {
    Begin("milk");
    // Set by hand, because the level has not been won and the final blast is sent as a command.
    Session().GameField().InFinalFlow = true;
    Session().SendCommand(
        QuillEngine::Requests::ActivateFinalBlastCommand{5, SlotType::Petard, SlotType::Bomb});
    Film("throws", 1.2, 6);
    AwaitBoard();
    Session().SendCommand(QuillEngine::Requests::ActivateCrossBoostersCommand{});
    Film("coins", 0.9, 6);
}

MECHANICS_PAGE(Effects) {
    Begin("moles");
    // Taken once as a value, so the effects and the remains all appear at the same spot.
    glm::vec3 place = Session().GameField().CellViews()[{5, 3}]->Transform().Position();
    using enum EffectsType;
    for (EffectsType type : {Dynamite, Shovel, Sledgehammer, Water2Disappear}) {
        EffectsManager::PlayEffect(type, place);
        FilmCells(EnumName(type), {3, 1}, {7, 5}, 0.45, 6);
        PlayFor(1);
    }
    for (const char* remains : {"Piggy", "Milk", "Chick", "BoxEmpty"}) {
        SceneObject& copy = Instantiate(std::string("Match3/Effects/") + remains);
        copy.SetPosition(place);
        FilmCells(remains, {4, 2}, {6, 3}, 0.6, 6);
        // Removed before the next one is made, or the remains would lie on top of each other in
        // the later films.
        copy.Destroy();
    }
}

} // namespace
} // namespace Tallow

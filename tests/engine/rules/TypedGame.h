#pragma once
#include "platform/core/Text.h"
#include "tests/engine/rules/Screen.h"

#include <gmock/gmock.h>

namespace Tallow::QuillEngine {

/// A small level from its maps, with "|" between the rows. Without a map of the cells they are all plain, and
/// a hole where the chips have a ".". `head` has lines of a level text, which come in place of the usual
/// ones.
inline QuillConfig Typed(std::string chips, std::string cells = "", std::string head = "",
                         std::string where = "") {
    if (cells.empty())
        for (auto& sign : Split(chips, ' '))
            cells += sign == "|" ? "| " : sign == "." ? "_ " : sign.empty() ? "" : ". ";
    std::ranges::replace(chips, '|', '\n');
    std::ranges::replace(cells, '|', '\n');
    if (head.find("Collect") == head.npos) head += "\nCollectColor White 99";
    if (head.find("Colours") == head.npos) head += "\nColours Red Blue Green Purple Yellow Bilberry";
    auto level = ReadLevelText("MoveLimit 10\nBuildingType None\n" + head + "\ncells\n" + cells + R"(
        where
          v  Entry Slots
          r  Rope 1
          g  Grass 1
          d  Ground 1
          u  Basket
          m  Mouse Top
          w  Mouse Bottom
        )" + where + "\nchips\n" +
                               chips);
    level.Seed = 1;
    return level;
}

/// A game on such a level. New chips are purple, yellow and bilberry in turn.
class TypedGame : public Game {
public:
    explicit TypedGame(QuillConfig level) : Game(std::move(level), MakeRefill()) { Told(); }

    /// The commands since the last look.
    std::vector<std::string> Told() { return TakeTranscript(engine.Commands()); }
    /// The chips in one line.
    std::string Picture() const { return InOneLine(Chips()); }
    static std::string InOneLine(std::string rows) {
        rows.pop_back();
        std::ranges::replace(rows, '\n', '|');
        return rows;
    }

private:
    static std::shared_ptr<Player> MakeRefill() {
        auto player = std::make_shared<Player>();
        player->ColorPolicy = [next = 0](int) mutable {
            return SlotColor(int(SlotColor::Purple) + next++ % 3);
        };
        return player;
    }
};

} // namespace Tallow::QuillEngine

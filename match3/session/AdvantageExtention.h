#pragma once
#include "engine/model/Enumerations.h"

#include <optional>

namespace Tallow::AdvantageExtention {

/// The cells that an advantage acts on: a board without them has no use for it. None for one that
/// does nothing on a board.
inline std::optional<QuillEngine::CellType> GetCellType(QuillEngine::AdvantageType advantage) {
    using enum QuillEngine::AdvantageType;
    switch (advantage) {
    case Pumpkin: return QuillEngine::CellType::Grass;
    case Peacock: return QuillEngine::CellType::Rope;
    case Deer: return QuillEngine::CellType::Straw;
    case Hawk: return QuillEngine::CellType::Mouse;
    case Sakura: return QuillEngine::CellType::Liana;
    default: return {};
    }
}

} // namespace Tallow::AdvantageExtention

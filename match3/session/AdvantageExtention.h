#pragma once
#include "engine/model/Enumerations.h"
#include "platform/core/Json.h"
#include "platform/core/Text.h"

namespace Tallow::AdvantageExtention {

/// The cells that an advantage acts on: a board without them has no use for it.
inline QuillEngine::CellType GetCellType(QuillEngine::AdvantageType advantage) {
    using enum QuillEngine::AdvantageType;
    switch (advantage) {
    case Pumpkin: return QuillEngine::CellType::Grass;
    case Peacock: return QuillEngine::CellType::Rope;
    case Deer: return QuillEngine::CellType::Straw;
    case Hawk: return QuillEngine::CellType::Mouse;
    case Sakura: return QuillEngine::CellType::Liana;
    default: throw ArgumentError(Format("Can't get cellType for advantage {0}", EnumName(advantage)));
    }
}

} // namespace Tallow::AdvantageExtention

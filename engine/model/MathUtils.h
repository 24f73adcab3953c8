#pragma once
#include "engine/model/Index2D.h"

#include <initializer_list>

/// Small questions about numbers and places.
namespace Tallow::QuillEngine::MathUtils {

/// The end doesn't belong to the range.
constexpr bool InRange(int value, int from, int to) { return from <= value && value < to; }
constexpr bool InRangeX(Index2D index, Index2D from, Index2D to) { return InRange(index.x, from.x, to.x); }
constexpr bool InRangeY(Index2D index, Index2D from, Index2D to) { return InRange(index.y, from.y, to.y); }

constexpr bool IsEven(int number) { return (number & 1) == 0; }

/// 0 when there are none.
constexpr int Min(std::initializer_list<int> numbers) { return numbers.size() ? std::min(numbers) : 0; }

} // namespace Tallow::QuillEngine::MathUtils

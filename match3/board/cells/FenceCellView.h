#pragma once
#include "match3/board/cells/BaseCellView.h"

namespace Tallow {

/// Fences on the sides of a cell, each a child named after its side.
class FenceCellView : public BaseCellView, public IFenceCell {
public:
    void SetDirection(QuillEngine::FenceDirection sides) override;
};

} // namespace Tallow

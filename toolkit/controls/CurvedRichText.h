#pragma once
#include "platform/interface/Text.h"

namespace Tallow {

/// A text that can change without the layout around it being put right.
class CurvedRichText : public Text {
public:
    bool IgnoreLayoutDirty() const { return _ignoreLayoutDirty; }
    void SetIgnoreLayoutDirty(bool ignores) { _ignoreLayoutDirty = ignores; }

protected:
    void LayoutChanged() override;

private:
    Field<bool> _ignoreLayoutDirty{this, "IgnoreLayoutDirty"};
};

} // namespace Tallow

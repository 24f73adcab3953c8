/*
 * Holds back the base class's `LayoutChanged` while the flag is set.
 */
#include "toolkit/controls/CurvedRichText.h"

namespace Tallow {

REGISTER_COMPONENT(CurvedRichText);

void CurvedRichText::LayoutChanged() {
    if (!_ignoreLayoutDirty) Text::LayoutChanged();
}

} // namespace Tallow

/*
 * Writes the count with a plus sign, so 3 reads as "+3".
 */
#include "economy/icons/CountableMapItem.h"

#include "platform/core/Text.h"

namespace Tallow {

void CountableMapItem::SetCount(int count) { _countText->SetValue(Format("+{0}", count)); }

} // namespace Tallow

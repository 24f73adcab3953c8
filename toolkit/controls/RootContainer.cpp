/*
 * Registers the plain container, which adds nothing to its base.
 */
#include "toolkit/controls/RootContainer.h"

namespace Tallow {

REGISTER_COMPONENT(BaseRootContainer);

} // namespace Tallow

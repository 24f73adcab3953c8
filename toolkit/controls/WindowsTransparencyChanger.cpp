#include "platform/scene/Component.h"

namespace Tallow {

/// A mark that templates may carry; it does nothing.
class WindowsTransparencyChanger : public Component {};

REGISTER_COMPONENT(WindowsTransparencyChanger);

} // namespace Tallow

#include "toolkit/input/PointerListener.h"

#include "platform/interface/Touch.h"

namespace Tallow {

REGISTER_COMPONENT(PointerListener);

void PointerListener::Tell(const Event<>& event) {
    if (Touch::Fingers().size() <= 1) event.Raise();
}

} // namespace Tallow

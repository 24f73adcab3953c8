#include "match3/works/WorksRegisteration.h"

#include "match3/works/WorksFactory.h"

namespace Tallow {

void WorksRegisteration::Register() {
    static bool isRegistered = false;
    if (std::exchange(isRegistered, true)) return;
    using namespace QuillEngine;
    using WorksFactory::Register;
}

} // namespace Tallow

#pragma once
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// The place of the town's screenshots in its tree. They are taken on demand, so it has nothing to run.
class ScreenShotController : public BaseController {
    void OnInitialize() override {}
    void OnStart() override {}
    void OnStop() override {}
    void OnDispose() override {}
};

} // namespace Tallow

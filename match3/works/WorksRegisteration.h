#pragma once

namespace Tallow {

/// Says which work plays which command of the engine.
namespace WorksRegisteration {

/// Once, at start-up; again changes nothing.
void Register();

} // namespace WorksRegisteration
} // namespace Tallow

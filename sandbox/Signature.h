#pragma once
#include "sandbox/Basics.h"

namespace Sandbox {

/// The signature that an envelope must carry when it is sent to "version/controller/action".
std::string SignatureOf(const json::object& envelope, const std::string& path);

} // namespace Sandbox

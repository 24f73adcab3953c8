#pragma once

namespace Tallow {

/// What the invitation to sign in is opened with.
struct ForceWindowModelData {
    int Price = 0;       // the gold that it promises
    int NotNowTime = 0;  // seconds
    int DiscardTime = 0; // days
};

} // namespace Tallow

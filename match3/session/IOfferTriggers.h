#pragma once

namespace Tallow {

/// Whoever starts offers by how levels end. This one starts none.
class IOfferTriggers {
public:
    virtual ~IOfferTriggers() = default;
    /// A level was won, lost or given up.
    virtual void CheckStartBundleTriggers(bool success, int level) {}
};

} // namespace Tallow

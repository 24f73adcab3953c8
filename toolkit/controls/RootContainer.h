#pragma once
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// A place in a scene that takes what features make: tooltips, screens, flying things. The container knows
/// each by a name.
class IRootContainer : public Component {
public:
    SceneObject& Root() const { return Object(); }
    /// Puts the item into its middle, in its scale.
    virtual void Insert(SceneObject& item) { item.PutIntoRootAndReset(&Root()); }
};

class BaseRootContainer : public IRootContainer {};

} // namespace Tallow

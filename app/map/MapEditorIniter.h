#pragma once
#include "platform/scene/Component.h"

namespace Tallow {

/// Stands first in the town's scene. When that is opened with no game around it, it puts the scene to sleep
/// and takes the developer's way into the town.
class MapEditorIniter : public Component {
public:
    void OnCreated() override;
};

} // namespace Tallow

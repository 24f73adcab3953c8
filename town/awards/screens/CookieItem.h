#pragma once
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// The fortune cookie's sounds, for its clips to call.
class CookieItem : public Component {
public:
    void PlayCookieItemAppearSound();
    void PlayCookieItemDisappearSound();
};

} // namespace Tallow

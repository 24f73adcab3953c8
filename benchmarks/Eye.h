#pragma once
#include "platform/graphics/Camera.h"
#include "platform/graphics/DrawList.h"
#include "platform/graphics/textures/Texture.h"

namespace Tallow {

/// Asks for each picture that the cameras see, as painting them does.
inline void LookAround(DrawList& list) {
    for (const Camera* camera : Camera::AllEnabled()) {
        camera->Collect(list);
        for (const auto& batch : list.Batches())
            if (batch.paint.texture) batch.paint.texture->Id();
    }
}

} // namespace Tallow

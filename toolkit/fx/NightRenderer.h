#pragma once
#include "platform/core/Task.h"
#include "platform/graphics/textures/Texture.h"
#include "platform/interface/Image.h"

namespace Tallow {

/// Night is to fall over the town, or day to come back.
struct SetNightEvent {
    bool Value = false;
};

/// Shows a picture of the town by night, lit by a second picture of its lights. A fade ends the one before.
class NightRenderer : public Component {
public:
    void Render(std::shared_ptr<Texture> world, std::shared_ptr<Texture> light);
    Task<> ShowAwaitable();
    Task<> HideAwaitable();

    void OnCreated() override { Object().SetActive(false); }

private:
    Task<> FadeTo(float transparency);

    Field<Handle<Image>> _image{this, "Image"};
    Field<float> _fadeDuration{this, "FadeDuration", 1};
};

} // namespace Tallow

#pragma once
#include "platform/graphics/textures/Texture.h"
#include "platform/interface/Image.h"

namespace Tallow {

/// The base of what lays a grab over its parent, through a material of its own.
class FXRenderer : public Component {
public:
    void Render(std::shared_ptr<Texture> texture);
    virtual Tallow::Material& Material() const = 0;
    virtual void Hide() = 0;

protected:
    virtual void OnRender(const std::shared_ptr<Texture>& texture) = 0;
};

/// Shades all of a level but what was grabbed.
class HighlightingRenderer : public FXRenderer {
public:
    Tallow::Material& Material() const override { return _image->OwnMaterial(); }
    void Hide() override { FadeTo(0); }

protected:
    void OnRender(const std::shared_ptr<Texture>& texture) override;

private:
    void FadeTo(float transparency);

    Field<Handle<Image>> _image{this, "Image"};
    Field<float> _fadeDuration{this, "FadeDuration", 0.3f};
};

} // namespace Tallow

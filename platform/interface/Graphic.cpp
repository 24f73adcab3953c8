/*
 * Holds what a graphic is drawn with: a material is shared until OwnMaterial clones it, and the
 * rectangle is looked up once and then kept.
 */
#include "platform/interface/Graphic.h"

namespace Tallow {

void Graphic::SetMaterial(std::shared_ptr<Tallow::Material> material) {
    _material = std::move(material);
    // The next OwnMaterial must clone again, or it would change a shared one.
    _ownsMaterial = false;
}

Material& Graphic::OwnMaterial() {
    if (!_ownsMaterial) {
        _material = (*_material ? *_material : DefaultMaterial())->Clone();
        _ownsMaterial = true;
    }
    return **_material;
}

std::shared_ptr<Material> Graphic::DefaultMaterial() const { return Tallow::Material::Load("sprite"); }

RectTransform& Graphic::Rectangle() const {
    if (!_rectangle) _rectangle = &RectTransform::Of(Object());
    return *_rectangle;
}

void Graphic::LayoutChanged() { Layout::Changed(Rectangle()); }

} // namespace Tallow

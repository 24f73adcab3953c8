#pragma once
#include "platform/interface/Image.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// The picture that stands for a thing during its flight.
class ImagePickUpItemView : public Component {
public:
    /// In the sprite's own size.
    void SetData(std::shared_ptr<const Sprite> sprite);
    void Show() { Object().SetActive(true); }
    void Dipose() { Object().SetActive(false); }

private:
    Field<Handle<Image>> _image{this, "Image"};
};

/// Keeps the view that all flights of a scene share. It stays as the last one left it.
class PickUpItemViewsContainer {
public:
    /// The root counts only when the view is made.
    ImagePickUpItemView& Get(SceneObject& root, std::shared_ptr<const Sprite> sprite);

private:
    Handle<ImagePickUpItemView> _view;
};

} // namespace Tallow

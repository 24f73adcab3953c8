/*
 * Creates the flight picture on first use, then gives the same view a new sprite at each request.
 */
#include "toolkit/flights/PickUpItemViews.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(ImagePickUpItemView);

void ImagePickUpItemView::SetData(std::shared_ptr<const Sprite> sprite) {
    _image->SetSprite(std::move(sprite));
    // Must follow the sprite, whose size it takes.
    _image->SetNativeSize();
}

ImagePickUpItemView& PickUpItemViewsContainer::Get(SceneObject& root, std::shared_ptr<const Sprite> sprite) {
    if (!_view)
        _view = &EngineExtensions::InstantiateFromResources<ImagePickUpItemView>(
            &root, "Map/UI/Items/ImagePickUpItem");
    // This also changes the picture of a flight still using the view.
    _view->SetData(std::move(sprite));
    return *_view;
}

} // namespace Tallow

#include "platform/interface/Canvas.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Lets the `Skeleton` on its object be a part of the canvas around it: drawn just above that, and fading
/// with it.
class SkeletonInCanvas : public Component {
public:
    void OnLateUpdate() override {
        Skeleton* skeleton = Object().Get<Skeleton>();
        const Canvas* canvas = Object().GetInParents<Canvas>();
        if (!skeleton || !canvas) return;
        skeleton->SetEnabled(canvas->IsEnabled());
        skeleton->SetSortingLayer(canvas->SortingLayer());
        skeleton->SetSortingOrder(canvas->SortingOrder() + 1);
        if (const auto* group = Object().GetInParents<CanvasGroup>()) skeleton->SetAlpha(group->TotalAlpha());
    }
};

REGISTER_COMPONENT(SkeletonInCanvas);

} // namespace Tallow

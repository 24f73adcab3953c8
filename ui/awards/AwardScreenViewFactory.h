#pragma once
#include "platform/scene/Template.h"
#include "ui/awards/BaseAwardScreenView.h"

namespace Tallow {

/// Makes award screens, each from the template of its class's name in "Map/UI/Awards/", on top of the scene's
/// interface.
class AwardScreenViewFactory : public IDependent {
public:
    /// A new one, ready for its data and `ShowAsync`.
    template <std::derived_from<BaseAwardScreenView> T>
    T& Build() {
        T& screen = PartOfCopy<T>(Make(TypeName<T>()));
        Prepare(screen);
        return screen;
    }

    void OnInjected() override;

private:
    SceneObject& Make(const std::string& name);
    static void Prepare(BaseAwardScreenView& screen);

    Handle<SceneObject> _root;
};

} // namespace Tallow

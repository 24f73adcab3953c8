#pragma once
#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

/// What comes out of a gift box.
class BaseAwardView : public Component {
public:
    virtual void ShowAsync() = 0;
    /// Sends it to the player; ends when the screen may go.
    virtual Task<> DisposeAwaitable() = 0;
};

template <class TData>
class BaseAwardViewWithData : public BaseAwardView {
public:
    virtual void SetData(const TData& data) = 0;
};

/// Makes such views, each from the template of its class's name.
struct AwardViewFactory {
    template <class TView, class TData>
    static TView& Build(SceneObject& parent, const TData& data) {
        auto& view = EngineExtensions::InstantiateFromResources<TView>(&parent, "Map/UI/Items/Achievements/" +
                                                                                    TypeName<TView>());
        view.SetData(data);
        return view;
    }
};

} // namespace Tallow

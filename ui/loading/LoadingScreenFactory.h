#pragma once
#include "ui/loading/LoadingScreenModels.h"

#include <typeindex>

namespace Tallow {

/// Makes loading screens: a new model each time, for the one view of its kind. A view is made at its first
/// use, from the template of its class's name.
class LoadingScreenFactory : public IDependent {
public:
    template <class TModel, class TView>
    std::shared_ptr<TModel> Build() {
        auto model = std::make_shared<TModel>();
        model->LinkView(ViewOf(typeid(TView)));
        return model;
    }
    template <class TModel, class TView, class TData>
    std::shared_ptr<TModel> BuildWithData(TData data) {
        auto model = Build<TModel, TView>();
        model->SetData(std::move(data));
        return model;
    }

private:
    BaseLoadingScreenView& ViewOf(const std::type_info& kind);

    Dependency<LoadingScreenViewsRoot> Root{this};
    std::map<std::type_index, Handle<BaseLoadingScreenView>> views;
};

} // namespace Tallow

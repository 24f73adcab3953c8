#pragma once
#include "ui/windows/IWindowModel.h"

#include <map>

namespace Tallow {

/// Makes the models of the catalogue, once the app has said how. One that it hasn't is logged, and none.
class WindowModelsFactory {
public:
    template <class Model>
    void Register() {
        using Data = typename WindowOf<Model>::Data;
        if constexpr (!std::is_void_v<Data>)
            static_assert(std::is_base_of_v<IWindowModelWithData<Data>, Model>, "its row names other data");
        _makers[WindowOf<Model>::Name] = {
            []() -> std::shared_ptr<IWindowModel> { return std::make_shared<Model>(); },
            Model::View::TemplatePath};
    }

    /// Its data, if it takes any, stays at the default.
    template <class Model>
    std::shared_ptr<IWindowModel> Build() const {
        auto model = Make(WindowOf<Model>::Name);
        if (model) model->Init();
        return model;
    }
    template <class Model, class Data = typename WindowOf<Model>::Data>
    std::shared_ptr<IWindowModel> Build(std::type_identity_t<Data> data) const {
        auto model = Make(WindowOf<Model>::Name);
        if (!model) return nullptr;
        dynamic_cast<IWindowModelWithData<Data>&>(*model).SetData(std::move(data));
        model->Init();
        return model;
    }

    /// The template of a window's view; none for a window that can't be made.
    const char* TemplateOf(std::string_view window) const;

private:
    struct Maker {
        std::shared_ptr<IWindowModel> (*Make)();
        const char* TemplatePath;
    };

    std::shared_ptr<IWindowModel> Make(std::string_view window) const;

    std::map<std::string_view, Maker> _makers;
};

} // namespace Tallow

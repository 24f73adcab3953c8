#pragma once
#include "platform/scene/Template.h"
#include "ui/tooltips/TooltipViews.h"

#include <typeindex>

namespace Tallow {

/// Whether a tooltip stands in the town and moves with it, or on the screen.
enum class TooltipRoot { World, Interface };

/// Shows tooltips. A model is a record that names its view's template and works out what that shows:
///
///     Tooltips->Show(StartLevelWindowTooltip{item.Position(), text}, TooltipRoot::Interface);
class TooltipController {
public:
    /// With `replaceOldOne` the last one of the same model is hidden.
    template <class Model>
    Handle<ITooltipView> Show(const Model& model, TooltipRoot root, bool replaceOldOne = false) {
        const auto data = model.Result();
        auto& view =
            PartOfCopy<ITooltipViewWithData<std::remove_const_t<decltype(data)>>>(Build(Model::View, root));
        view.SetData(data);
        Replace(typeid(Model), view, replaceOldOne);
        view.Show();
        return &view;
    }

private:
    static SceneObject& Build(std::string_view path, TooltipRoot root);
    void Replace(std::type_index model, ITooltipView& view, bool hidesOldOne);

    std::map<std::type_index, Handle<ITooltipView>> _lastActivatedTooltips;
};

struct UiTooltip {
    static constexpr auto View = "Map/UI/Tooltips/UITooltip";
    glm::vec3 Position;
    std::string Text;

    TooltipData Result() const { return {Position, Text, 2}; }
};

struct StartLevelWindowTooltip : UiTooltip {
    static constexpr auto View = "Map/UI/Tooltips/StartLevelWindowTooltip";
};

struct CashVaultTooltip : CashVaultTooltipData {
    static constexpr auto View = "Map/UI/Tooltips/CashVaultTooltip";
    CashVaultTooltipData Result() const { return *this; }
};

} // namespace Tallow

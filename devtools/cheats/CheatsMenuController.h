#pragma once
#include "platform/core/OrderedMap.h"
#include "platform/interface/Button.h"
#include "platform/scene/Singletons.h"
#include "platform/scene/Template.h"

namespace Tallow {

/// The tester's menu: a tree of buttons along the paths of `Cheats::Items()`. It outlives the scenes, and is
/// out of sight during a level. Players have none.
class CheatsMenuController : public SingleScript<CheatsMenuController> {
public:
    void OnCreated() override;

private:
    /// A button: with children it leads to them, else it does something.
    struct OneItem {
        std::string Name;
        std::vector<OneItem> Children;
        void (*Method)() = nullptr;
    };
    static constexpr const char* BackButton = "<<";

    void Add(std::string_view path, void (*method)());
    void Show(const std::vector<OneItem>& items);
    void ShowButton(const std::string& name);
    SceneObject& CreateButton(const std::string& name);
    void OnButtonClick(const std::string& name);

    Field<Handle<SceneObject>> _itemsContainer{this, "ItemsContainer"};
    Field<TemplateOf<Button>> _button{this, "Button"};

    std::vector<OneItem> _allItems;
    const std::vector<OneItem>* _currentItems = &_allItems;
    OrderedMap<std::string, Handle<SceneObject>> _buttonsStorage; // one for all items of that name
    Subscription _sceneChanges;
};

} // namespace Tallow

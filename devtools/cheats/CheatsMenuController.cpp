/*
 * Turns the flat list of paths into a tree once, then shows one list of that tree at a time. A
 * click either opens the item's children or runs its method. The tree has to be complete before
 * the first Show, because _currentItems points into it and later growth could move the items.
 */
#include "devtools/cheats/CheatsMenuController.h"

#include "devtools/cheats/Cheats.h"

namespace Tallow {

REGISTER_COMPONENT(CheatsMenuController);

void CheatsMenuController::OnCreated() {
    if (!DebugBuild::IsOn()) return Object().Destroy();
    if (!InitInstance(true)) return;
    for (const auto& item : Cheats::Items()) Add(item.MenuItem, item.Method);
    Show(_allItems);
    _sceneChanges = Scenes::ActiveChanged.Subscribe(
        [this](Scene&, Scene& scene) { Object().SetActive(scene.Name() != EnumName(SceneType::Match3)); });
}

// Walks down from the root, reusing items that earlier paths made. The pointer to the list stays
// good, because only the list it points at grows before the step down.
void CheatsMenuController::Add(std::string_view path, void (*method)()) {
    std::vector<OneItem>* items = &_allItems;
    OneItem* item = nullptr;
    for (std::string& name : Split(path, '/')) {
        const auto known = std::ranges::find(*items, name, &OneItem::Name);
        item = known == items->end() ? &items->emplace_back(OneItem{std::move(name)}) : &*known;
        items = &item->Children;
    }
    item->Method = method;
}

void CheatsMenuController::Show(const std::vector<OneItem>& items) {
    _currentItems = &items;
    for (const auto& [name, button] : _buttonsStorage) button->SetActive(false);
    for (const OneItem& item : items) ShowButton(item.Name);
    if (&items != &_allItems) ShowButton(BackButton);
}

/// Below those that are shown already.
void CheatsMenuController::ShowButton(const std::string& name) {
    // The map gives an empty handle for a new name, so a button is made on first use and reused by
    // any later list with that name.
    Handle<SceneObject>& button = _buttonsStorage[name];
    if (!button) button = &CreateButton(name);
    button->SetActive(true);
    button->SetSiblingIndex(std::numeric_limits<int>::max());
}

SceneObject& CheatsMenuController::CreateButton(const std::string& name) {
    Button& button = _button->Instantiate(*_itemsContainer);
    button.Object().GetInChildren<Text>()->SetValue(name);
    button.Clicked() += [this, name] { OnButtonClick(name); };
    return button.Object();
}

/// Whatever an operation throws is the click's error.
void CheatsMenuController::OnButtonClick(const std::string& name) {
    // Leads to the top from any depth, not one step up.
    if (name == BackButton) return Show(_allItems);
    const auto item = std::ranges::find(*_currentItems, name, &OneItem::Name);
    if (item == _currentItems->end()) return;
    item->Children.empty() ? item->Method() : Show(item->Children);
}

} // namespace Tallow

#pragma once
#include "devtools/checkpoints/ICheckpointSynchronizer.h"
#include "platform/interface/Image.h"
#include "platform/interface/InputField.h"
#include "toolkit/controls/ItemsActivator.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// A row of the list.
class CheckpointItem : public Component, public IActivatableWithData<Checkpoint> {
public:
    Event<const Checkpoint&> OnCheckpointClick;

    void SetData(Checkpoint data) override;
    void SetActive(bool isActive) override { Object().SetActive(isActive); }
    void OnCreated() override;

private:
    Field<Handle<Text>> title{this, "Title"};
    Field<Handle<Image>> image{this, "Image"};
    Field<Handle<CustomButton>> button{this, "Button"};
    Checkpoint _checkpoint;
};

/// For testers: the scene's checkpoints, a way to any level, and one to the very beginning.
class CheckpointsWindowView : public BaseWindowView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/CheckpointsWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    CheckpointItem& InstantiateItem();
    /// What is no number is logged, and nothing happens.
    void MoveToLevel();

    Field<Handle<SceneObject>> itemsRoot{this, "Items"};
    Field<Handle<CustomButton>> resetSavesButton{this, "Reset"}, moveToLevelButton{this, "Move"};
    Field<Handle<InputField>> inputField{this, "Level"};
    Dependency<ICheckpointSynchronizer> CheckpointSynchronizer{this};
    ItemsActivator::Items<CheckpointItem> items;
};

class CheckpointsWindowModel : public BaseWindowModel<CheckpointsWindowView> {};

} // namespace Tallow

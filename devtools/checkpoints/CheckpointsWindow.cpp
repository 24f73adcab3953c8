#include "devtools/checkpoints/CheckpointsWindow.h"

#include "framework/helpers/CommonExtensions.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(CheckpointItem);
REGISTER_COMPONENT(CheckpointsWindowView);

void CheckpointItem::OnCreated() {
    button->AddListener([this] { OnCheckpointClick.Raise(_checkpoint); });
}

void CheckpointItem::SetData(Checkpoint data) {
    _checkpoint = std::move(data);
    title->SetValue(_checkpoint.Info.Title);
    image->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(_checkpoint.Info.SpriteName));
}

void CheckpointsWindowView::OnAwake() {
    resetSavesButton->AddListener([this] { CheckpointSynchronizer->Reset(); });
    moveToLevelButton->AddListener(Bind(this, &CheckpointsWindowView::MoveToLevel));
}

void CheckpointsWindowView::OnShow() {
    BaseWindowView::OnShow();
    ItemsActivator::SetDataAndActivate(&**itemsRoot, items, CheckpointSynchronizer->Checkpoints(),
                                       [this]() -> CheckpointItem& { return InstantiateItem(); });
}

CheckpointItem& CheckpointsWindowView::InstantiateItem() {
    auto& item = PartOfCopy<CheckpointItem>(Instantiate("Map/UI/Items/CheckpointItem", &**itemsRoot));
    item.OnCheckpointClick +=
        [this](const Checkpoint& checkpoint) { CheckpointSynchronizer->LoadCheckpoint(checkpoint); };
    return item;
}

void CheckpointsWindowView::MoveToLevel() try {
    CheckpointSynchronizer->MoveToLevel(CommonExtensions::ToInt(inputField->Value()));
} catch (const FormatError& error) {
    Log().Error("Can't move to that level: " + error.Message());
}

} // namespace Tallow

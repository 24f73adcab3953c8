/*
 * Fills the goals root with one view instance per goal, once, and gives a goal item its picture
 * and number.
 */
#include "match3/session/start/GoalsPanel.h"

namespace Tallow {

REGISTER_COMPONENT(GoalsPanel);
REGISTER_COMPONENT(GoalItem);

void GoalsPanel::Init(const std::vector<GoalViewData>& goals) {
    if (std::exchange(_inited, true)) return;
    for (const GoalViewData& goal : goals) _infoView->Instantiate(&**_goalsRoot).Init(goal);
}

void GoalItem::Init(std::shared_ptr<const Sprite> sprite, std::string count) {
    _image->SetSprite(std::move(sprite));
    // Takes its size from the sprite, so the sprite must be set first.
    _image->SetNativeSize();
    _count->SetValue(std::move(count));
}

} // namespace Tallow

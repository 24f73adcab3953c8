#pragma once

#include "match3/session/hud/GoalInfoView.h"
#include "platform/scene/Template.h"

namespace Tallow {

/// The goals of a level in a window, side by side.
class GoalsPanel : public Component {
public:
    /// Only the first call counts: a scene has one level to come.
    void Init(const std::vector<GoalViewData>& goals);

private:
    Field<Handle<SceneObject>> _goalsRoot{this, "GoalsRoot"};
    Field<TemplateOf<GoalInfoView>> _infoView{this, "InfoView"};
    bool _inited = false;
};

/// A picture with a number.
class GoalItem : public Component {
public:
    void Init(std::shared_ptr<const Sprite> sprite, std::string count);
    void Activate() { Object().SetActive(true); }

private:
    Field<Handle<Image>> _image{this, "Image"};
    Field<Handle<Text>> _count{this, "Count"};
};

} // namespace Tallow

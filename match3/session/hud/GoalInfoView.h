#pragma once
#include "match3/session/hud/GoalsViewDataProvider.h"
#include "platform/interface/Image.h"
#include "platform/interface/Layout.h"
#include "platform/interface/Text.h"
#include "platform/motion/ClipPlayer.h"

namespace Tallow {

/// What a change has left free on one side of a layout closes softly.
void CloseRoom(LayoutGroup& layout, float Edges::* side, float room);

/// One goal on the panel: its icon and what is left of it. What flies to the icon is counted when it starts,
/// and shown when it arrives.
class GoalInfoView : public Component {
public:
    /// The goal was reached.
    Event<> OnCompleted;

    void Init(const GoalViewData& goal);
    int Count() const { return _count; }
    bool IsCompleted() const { return _count == 0; }
    bool IsGrowing() const { return _isGrowing; }
    const std::shared_ptr<const Sprite>& GoalSprite() const { return _sprite; }
    glm::vec3 IconPosition() const { return goalIcon->Object().Position(); }

    /// Counts one; shows it at once with `update`.
    void Decrement(bool update);
    /// A flying object has arrived.
    void IterateGoal();
    /// The level has made one more.
    void Increment();

private:
    void ShowCount(int count, bool animate);
    void MakeRoomForTick();

    Field<Handle<Image>> goalIcon{this, "GoalIcon"};
    Field<Handle<Text>> goalCountText{this, "GoalCountText"};
    Field<Handle<SceneObject>> doneGoalIcon{this, "DoneGoalIcon"};
    Field<Handle<ClipPlayer>> doneAnimation{this, "DoneAnimation"};
    Field<std::shared_ptr<const Clip>> collectClip{this, "GoalCollect"}, doneClip{this, "GoalViewDone"};

    int _count = 0, _animatedCount = 0;
    QuillEngine::GameMode _gameMode{};
    std::shared_ptr<const Sprite> _sprite;
    bool _isGrowing = false;
};

} // namespace Tallow

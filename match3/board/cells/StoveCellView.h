#pragma once
#include "match3/board/cells/FigureCellView.h"
#include "platform/core/Delegate.h"

#include <deque>

namespace Tallow {

/// A quarter of a stove; the upper left one shows it all. It heats up step by step, and its figure is the
/// tray of cookies in it.
class StoveCellView : public FigureCellView {
public:
    static constexpr int MaxState = 3;

    bool IsReady() const { return root->IsActive(); }
    void SetIsReady(bool isReady) { root->SetActive(isReady); }

    /// The hits that it still needs: `MaxState` is cold, 0 is hot.
    int State() const { return _state; }
    /// Heats it, and shows each state on the way in turn. It never cools by this.
    void ToState(int value);
    /// Ends with the step that is being shown.
    Task<> Wait() const;
    /// It is cold again; as soon as it has been seen hot, it throws.
    void Reset();
    glm::vec3 GetCookiePosition(size_t index) const;

    /// The cookies leave the tray.
    Event<> OnThrow;

    // Called by its clips
    void Throw() { OnThrow.Raise(); }
    void PlayAnimationState00() { Tasks().Run(Figure().Play("00")); }
    void PlayAnimationState01() { Tasks().Run(Figure().Play("01")); }
    void PlayAnimationState02() { Tasks().Run(Figure().Play("02")); }
    void PlayAnimationState03() { Tasks().Run(Figure().Play("03")); }

private:
    Task<> ShowStates();

    Field<Handle<SceneObject>> root{this, "Root"};
    Field<std::vector<Handle<SceneObject>>> transforms{this, "Anchors"};
    int _state = MaxState;
    std::deque<int> _stateOrder;
    std::optional<Completion<>> _step;
};

} // namespace Tallow

#pragma once
#include "engine/model/Records.h"
#include "platform/graphics/Sprite.h"

namespace Tallow {

/// A goal of the level, with its icon.
struct GoalViewData {
    QuillEngine::GameMode GameMode{};
    int Id = 0;
    std::shared_ptr<const Tallow::Sprite> Sprite;
    int Count = 0;
};

/// The goals as the goal panel shows them.
class IGoalsViewDataProvider {
public:
    virtual ~IGoalsViewDataProvider() = default;
    virtual void Init(const std::vector<QuillEngine::GoalData>& goals) = 0;
    virtual const std::vector<GoalViewData>& Data() const = 0;
};

/// The goals that the engine has reported for the running level.
class Match3GoalsViewDataProvider : public IGoalsViewDataProvider {
public:
    void Init(const std::vector<QuillEngine::GoalData>& goals) override;
    const std::vector<GoalViewData>& Data() const override { return _data; }

private:
    std::vector<GoalViewData> _data;
};

} // namespace Tallow

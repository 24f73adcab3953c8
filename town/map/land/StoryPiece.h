#pragma once
#include "data/progress/MapProgression.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Lets its object stand only from one level of the story to another, but for some pauses. The town is put
/// together anew at each visit, so nothing of it is saved. What doesn't stand never wakes.
class StoryPiece : public Component, public IDependent {
public:
    bool StandsAt(int level) const;
    void OnCreated() override;

private:
    Dependency<MapProgressionWrapper> Story{this};
    Field<int> _first{this, "First", 1}, _last{this, "Last", std::numeric_limits<int>::max()};
    Field<std::vector<glm::vec2>> _pauses{this, "Pauses"}; // first and last level of each
};

} // namespace Tallow

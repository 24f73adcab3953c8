#pragma once

#include "data/progress/Match3Progression.h"

namespace Tallow {

/// Chooses the level that a start window is opened for, and remembers it.
class Match3LevelSelecter : public IDependent {
public:
    int SelectedLevel() const { return _selectedLevel; }
    int Select() { return _selectedLevel = Progression->GetLastLevel(); }

private:
    Dependency<Match3ProgressionWrapper> Progression{this};
    int _selectedLevel = 0;
};

} // namespace Tallow

#pragma once
#include "toolkit/shapes/CustomShape.h"

namespace Tallow {

/// A small creature that goes round the closed path of its parent for ever, head first and sorted by its
/// place. Its picture looks to the right, and hangs below it.
class Wanderer : public Component {
public:
    void OnCreated() override;
    void OnUpdate() override;

private:
    Field<float> _speed{this, "Speed", 40};
    /// How far along the path it is.
    Field<float> _ahead{this, "Ahead"};
    std::vector<glm::vec2> _line;
    size_t _stretch = 0;
};

} // namespace Tallow

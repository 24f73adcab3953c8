#pragma once
#include "town/map/transitions/LevelUpObjects.h"

namespace Tallow {

/// Numbers the pieces below it from `FirstOrder` on, as they stand in the template.
class LinearOrderSetter : public Component {
public:
    void Apply() const;

protected:
    virtual void Arrange(std::vector<IShaderLevelUpObject*>& objects) const {}

private:
    Field<float> _firstOrder{this, "FirstOrder"};
    Field<bool> _appearAtTheEnd{this, "AppearAtTheEnd"};
};

/// Numbers them round about its object, beginning with the first: a fence goes up post by post.
class CircleOrderSetter : public LinearOrderSetter {
private:
    void Arrange(std::vector<IShaderLevelUpObject*>& objects) const override;

    Field<bool> _clockwise{this, "Clockwise"};
};

} // namespace Tallow

#pragma once
#include "data/resources/PlayerProfile.h"
#include "platform/scene/Component.h"
#include "platform/scene/Field.h"

namespace Tallow {

enum class TestTimerType { Add = 0, Remove = 1 };
BOOST_DESCRIBE_ENUM(TestTimerType, Add, Remove)

/// Makes the button on its object give lives, or take one: to try out how they come back.
class TestTimers : public Component, public IDependent {
public:
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    void OnCreated() override;

private:
    void OnClick();

    Field<TestTimerType> _type{this, "TestTimerType"};
    Field<int> _count{this, "Count"};
};

} // namespace Tallow

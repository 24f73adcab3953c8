#pragma once
#include <boost/describe.hpp>

namespace Tallow {

enum class CharacterType { Girl, AnotherGirl };
BOOST_DESCRIBE_ENUM(CharacterType, Girl, AnotherGirl)

enum class ShowCharacterAnimationType { Simple, Walking };

/// Asks a character of the town to appear, or to vanish.
struct ShowCharacterEvent {
    Tallow::CharacterType CharacterType = Tallow::CharacterType::Girl;
    ShowCharacterAnimationType Type = ShowCharacterAnimationType::Simple;
    bool Value = false;
};

} // namespace Tallow

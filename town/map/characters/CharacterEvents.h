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

struct CharacterClickEvent {
    Tallow::CharacterType CharacterType = Tallow::CharacterType::Girl;
};

/// Around an animation that interrupts what the girl does by herself. One that loops has no end.
struct CharacterThirdTimeAnimationStart {};
struct CharacterThirdTimeAnimationEnd {};

/// A hidden girl is not to appear just because the level events are done.
struct WithoutShowCharacterEvent {};

/// The story has said all that it has to say at this visit.
struct DialogueCompletionEvent {};

} // namespace Tallow

#pragma once
#include "data/state/UserDataContainer.h"

/// The past of a player who hasn't got one: a guest at some level, or a script's.
namespace Tallow::StoryPast {

/// The lessons that the boards before that level give.
std::vector<int> LessonsBefore(int level);
/// What the story has given and taught one who has come to that level, and seen what the town shows there.
void Give(UserDataContainer& player, int level);
/// He has had what greets each player once or once a day: the chest, the question for stars, the owl's
/// present and the invitation to sign in.
void SettleGreetings(UserDataContainer& player);

} // namespace Tallow::StoryPast

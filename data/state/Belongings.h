#pragma once

namespace Tallow {

class UserDataContainer;

/// Whether the player has and has reached the same in a copy of his own town, so that there is nothing to
/// choose between them. Lives come and go by themselves, and each visit leaves marks: neither counts. What
/// runs out may last longer in his own.
bool HoldTheSame(const UserDataContainer& own, const UserDataContainer& copy);

} // namespace Tallow

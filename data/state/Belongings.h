#pragma once

namespace Tallow {

class UserDataContainer;

/// Whether the player has and has reached the same in two states of his town, so that there is nothing to
/// choose between them. Lives come and go by themselves, and each visit leaves marks: neither counts.
bool HoldTheSame(const UserDataContainer& one, const UserDataContainer& other);

} // namespace Tallow

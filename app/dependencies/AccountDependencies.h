#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// Signing in, the choice of a profile, and the friends: for the whole run.
void BuildAccount(Container& container);
/// For each scene in which the lives window opens.
void BuildFriendsInbox(Container& container);
/// The town's invitation to sign in, and its reward; after the story.
void BuildSignInEvents(Container& container);

} // namespace Tallow

#pragma once

namespace Tallow {

/// An award screen has left, whichever it was.
struct AwardScreenHideEvent {};

/// An award begins to be handed over.
struct AwardGivingEvent {};
/// The player has it.
struct AwardGivenEvent {};
/// A claim has ended with nothing handed over.
struct AwardEmptyEvent {};
/// The player is done with the achievements for now.
struct AwardCallNextEvent {};
/// The home window was closed on an award that is still to be claimed.
struct AwardCloseEvent {};

/// A gift's screen has faded far enough for the next one.
struct CustomHideItemsAwardScreenEvent {};
/// A gift's screen went away before the player took what was in it.
struct AchievementRewardNotReceivedEvent {};

} // namespace Tallow

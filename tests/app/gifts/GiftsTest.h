#pragma once
#include "data/resources/PlayerProfile.h"
#include "tests/app/PlayTest.h"
#include "tests/app/analytics/AnalyticsLines.h"

namespace Tallow {

/// A player in the town, with one of its gifts still to come.
struct GiftsTest : PlayTest {
    void Prepare(int level, const std::function<void(UserDataContainer&)>& change) {
        PreparePlayer(level, [](UserDataContainer& player) { player.playerData.SetPlayerName("Robin"); });
        OpenTown(); // what the level tells only once is behind him
        PreparePlayer(level, change);
    }
    /// Plays until the town is free, and tells whether that window was among what it showed.
    template <class Model>
    bool Meets() {
        bool isMet = false;
        PlayThroughTown([&] {
            isMet = isMet || std::ranges::count(OpenWindows(), WindowOf<Model>::Name) > 0;
            return IsTownFree() && OpenWindows().empty();
        });
        return isMet;
    }
    /// The second tap comes after the button's own deafness.
    void TapTwice(const Thing& button) {
        const glm::vec2 point = PointOf(AwaitShown(button));
        Tap(button);
        PlayFor(0.62);
        TapAt(point);
    }
};

} // namespace Tallow

/*
 * Checks that each win, from the second level to the last, changes something in the area the
 * player sees first. The town is opened once at the last level, and the story pieces under the
 * environment and the buildings are collected. For each level a piece that comes or goes inside
 * the area is enough; failing that, one of the level's events must take place there.
 */
#include "tests/app/PlayTest.h"
#include "tests/driver/FirstView.h"
#include "town/map/buildings/BuildingsRoot.h"
#include "town/map/environment/EnvironmentController.h"
#include "town/map/land/StoryPiece.h"

namespace Tallow {

struct EachWinTest : PlayTest {
    /// Whether an event of the level builds something there, or brings somebody.
    static bool IsEnlivenedAt(int level, const Rect& area) {
        return std::ranges::any_of(LevelEventDatasContainer::GetEventData(level), [&](const auto& event) {
            // A dialogue or an upgrade does not count as something new to see, wherever it takes
            // place.
            if (event.Type == LevelEventType::Dialogue || event.Type == LevelEventType::Upgrade) return false;
            const auto place = FirstView::Of(event);
            return place && area.Contains(place->CameraPosition.ToVector2());
        });
    }

    static bool ComesOrGoes(const StoryPiece& piece, int level) {
        // True when the piece stands at just one of the two levels, so a piece that stays or stays
        // away is no change.
        return piece.StandsAt(level) != piece.StandsAt(level - 1);
    }
};

TEST_F(EachWinTest, ChangesWhatThePlayerSeesFirst) {
    const int end = LevelEventDatasContainer::LastLevel();
    OpenTown(end);
    auto pieces = The<EnvironmentController>().Object().GetAllInChildren<StoryPiece>();
    std::ranges::copy(The<BuildingsRoot>().Object().GetAllInChildren<StoryPiece>(), back_inserter(pieces));
    // Starts at 2 because each level is compared with the one before it.
    for (int level = 2; level <= end; ++level) {
        const Rect area = FirstView::AreaOf(FirstView::Of(level));
        const bool changes = std::ranges::any_of(pieces, [&](const StoryPiece* piece) {
            return ComesOrGoes(*piece, level) && area.Contains(piece->Object().Position());
        });
        EXPECT_TRUE(changes || IsEnlivenedAt(level, area))
            << "The win before level " << level
            << " leaves nothing to see. Let something come or go at that level in "
            << "assets/templates/Map/Land/StoryPieces.json, near " << area.Center().x << ", "
            << area.Center().y;
    }
}

} // namespace Tallow

#pragma once
#include "data/economy/PaymentConfig.h"
#include "data/story/LevelEventData.h"
#include "match3/session/PlayerWithProgress.h"
#include "match3/session/awards/AwardsModificators.h"

namespace Tallow {

/// A chip that the player brings into a level, and its place if that is fixed.
struct BoosterPackageIndexData {
    QuillEngine::SlotType SlotType{};
    std::optional<QuillEngine::Index2D> Index;
};

/// What a level is started with.
struct LevelStart {
    int Level = 1;
    BuildingType Building = BuildingType::None;
    Tallow::LevelType LevelType = Tallow::LevelType::Default;
    std::shared_ptr<IAwardsModificator> AwardsModificator = std::make_shared<EmptyAwardsModificator>();
    OrderedMap<PackageType, std::vector<BoosterPackageIndexData>> Boosters;
    /// The amulet of the building clears its cells before the first move.
    bool WithAdvantage = false;
    /// None unless a recorded game is shown.
    std::shared_ptr<PlayerWithProgress> Player;

    /// The bare level, at the building and as hard as the town's story says.
    static LevelStart Of(int level);
};

} // namespace Tallow

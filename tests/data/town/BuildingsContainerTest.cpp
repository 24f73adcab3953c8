/*
 * Checks how saved building levels and the town's own defaults are brought together, and that
 * lookups by different ways share one record.
 */
#include "data/town/BuildingsContainer.h"

#include "framework/container/Container.h"

#include <gtest/gtest.h>

namespace Tallow {

TEST(BuildingsContainer, KeepsWhateverHasComeFurther) {
    Container container;
    container.RegisterSingleton<BuildingsSaver>();
    container.RegisterSingleton<BuildingsContainer>();
    auto saver = container.Resolve<BuildingsSaver>();
    // Saved before the town is resolved and initialised, so that Init finds it.
    saver->SaveBuildingLevel(BuildingType::Well, {true, 2});
    saver->SaveBuildingLevel(BuildingType::Home, {false, 0});
    auto town = container.Resolve<BuildingsContainer>();
    town->Init();

    // Home is unlocked although the save says otherwise: a save can't take back what the town
    // starts with.
    EXPECT_TRUE(town->GetBuildingData(BuildingType::Home)->Unlocked);
    EXPECT_FALSE(town->GetBuildingData(BuildingType::Hay)->Unlocked);
    EXPECT_TRUE(town->GetBuildingData(BuildingType::Well)->Unlocked);
    // Gardenbed's support building is the Well, so this raises the saved 2 to 3. Home has none and
    // throws.
    ++town->GetSupportBuildingDataForBuilding(BuildingType::Gardenbed)->Level;
    EXPECT_EQ(town->GetBuildingLevel(BuildingType::Well), 3) << "one record for all who ask";
    EXPECT_EQ(town->GetBuildingLevel(BuildingType::None), 0);
    EXPECT_THROW(town->GetSupportBuildingDataForBuilding(BuildingType::Home), NotFoundError);
}

} // namespace Tallow

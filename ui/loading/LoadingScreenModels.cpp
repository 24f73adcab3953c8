/*
 * Turns what the caller passes into what the view can show: a key into its localized text, a
 * building into a picture.
 */
#include "ui/loading/LoadingScreenModels.h"

#include "framework/container/DIContainerShell.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Random.h"

namespace Tallow {

void LoadingScreenModelWithText::SetData(std::string key) {
    view->SetData(LocalizationExtensions::Localize(key));
}

void LoadingScreenModelWithBanner::SetData(BuildingType building) {
    DIContainerShell::BuildUp(*this);
    std::optional<AssetReference> image;
    // A draw of 0.3 asks for the building's picture, one of 0.8 leaves the default. For the
    // kitchen nothing is drawn, and the default serves only if no picture is found.
    if (building == BuildingType::Kitchen || Random::Looks().NextDouble() <= 0.5)
        image = Banners->GetImageFromSetting(building, Buildings->GetBuildingLevel(building));
    view->SetData(image ? image : Banners->GetDefault());
}

} // namespace Tallow

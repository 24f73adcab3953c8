/*
 * Registers the three bonus controls by their paths in the scene, and a provider that gathers them
 * into one list.
 */
#include "app/dependencies/BonusDependencies.h"

#include "match3/session/bonuses/BonusControls.h"
#include "match3/session/bonuses/UnlockedBonusesProvider.h"

namespace Tallow {

void BuildBonuses(Container& container) {
    // The closing slash matters, as the rest is simply appended: "Hammers/Hammer" becomes
    // "ScreenSpaceUI/SafeArea/HUD/RightPanelUI/Hammers/Hammer".
    const std::string panel = "ScreenSpaceUI/SafeArea/HUD/RightPanelUI/";
    container.RegisterSceneObject<BonusesControl>(panel + "BonusContent");
    container.RegisterSceneObject<HammerBonusControl>(panel + "Hammers/Hammer");
    container.RegisterSceneObject<SledgehammerBonusControl>(panel + "Hammers/Sledgehammer");
    container.RegisterSingleton<UnlockedBonusesProvider>();
    // The controls are resolved when this factory runs, not at registration. The list keeps this
    // order: bonus content, hammer, sledgehammer.
    container.RegisterSingleton<BonusesProvider>([&container] {
        return std::make_shared<BonusesProvider>(std::vector<Handle<IBonus>>{
            container.Resolve<BonusesControl>().Get(), container.Resolve<HammerBonusControl>().Get(),
            container.Resolve<SledgehammerBonusControl>().Get()});
    });
}

} // namespace Tallow

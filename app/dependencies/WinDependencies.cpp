/*
 * Registers what follows a win: the end screen, found by its path in the scene, the vault screen,
 * which has a template as well, and the singletons behind them. Nothing is resolved here.
 */
#include "app/dependencies/WinDependencies.h"

#include "match3/session/win/WinSequence.h"
#include "match3/session/win/cards/SpecialContainerBuilder.h"

namespace Tallow {

void BuildWin(Container& container) {
    container.RegisterSceneObject<Match3EndScreen>("ScreenSpaceUI/Match3EndScreen");
    container.RegisterLazyTemplateObject<CashVaultScreen>(
        "ScreenSpaceUI/CashVaultScreen", "Match3/UI/CashVaultScreen", std::numeric_limits<int>::max());
    container.RegisterSingleton<Match3AwardsApplyer>();
    container.RegisterSingleton<FinalController>();
    container.RegisterSingleton<SpecialContainerBuilder>();
    container.RegisterSingleton<WinSequence>();
}

} // namespace Tallow

/*
 * Moves to the level scene behind a loading screen. The screen's event goes out before the load
 * starts, and its counterpart one frame after the load ends, so that the scene is active by then.
 */
#include "match3/session/LoadMatch3SceneCommand.h"

#include "framework/events/EventsBus.h"
#include "framework/scenes/SceneLoader.h"
#include "match3/session/Match3Initer.h"
#include "platform/core/Waits.h"

namespace Tallow {

Task<> LoadMatch3SceneCommand::Execute(int level, BuildingType building) const {
    auto initer = std::make_shared<Match3Initer>(level, building);
    EventsBus::Publish(LoadingScreenEvent{true});
    co_await SceneLoader::Instance()->LoadSceneAsync(SceneType::Match3, std::move(initer));
    co_await NextFrame(); // the scene is active from now on
    EventsBus::Publish(LoadingScreenEvent{false});
}

} // namespace Tallow

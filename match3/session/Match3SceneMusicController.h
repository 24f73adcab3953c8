#pragma once
#include "match3/session/LevelEvents.h"
#include "match3/session/M3GameDetails.h"
#include "toolkit/audio/music/SceneMusicControllers.h"

namespace Tallow {

/// A level's music, tenser on a hard one. It ends with a win, and rests after a loss until moves are bought.
class Match3SceneMusicController : public SceneMusicController<Match3SceneClips> {
public:
    /// The kitchen has tunes of its own.
    static Match3SceneClips TracksOf(BuildingType building);

private:
    void OnStart() override;
    void OnStop() override;
    void PlayingBackgrounds() override;

    Dependency<Tallow::M3GameDetails> M3GameDetails{this};
    Subscription _ends, _purchases;
};

} // namespace Tallow

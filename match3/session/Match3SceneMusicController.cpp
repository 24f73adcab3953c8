/*
 * Plays a level's music and follows its course. TracksOf picks the clips by building,
 * PlayingBackgrounds chooses among them by level type, and the subscriptions made in OnStart react
 * to the level's end and to bought moves.
 */
#include "match3/session/Match3SceneMusicController.h"

namespace Tallow {

Match3SceneClips Match3SceneMusicController::TracksOf(BuildingType building) {
    const auto music = DIContainerShell::Container().Resolve<MusicTracksContainer>();
    return building == BuildingType::Kitchen ? music->CookingEventMatch3Tracks() : music->Match3Tracks();
}

void Match3SceneMusicController::OnStart() {
    SceneMusicController::OnStart();
    _ends = EventsBus::Listen<LevelFinishedEvent>([this](const LevelFinishedEvent& end) {
        // Anything but a win only pauses, so that Continue can resume the track if moves are
        // bought.
        end.FinishType == LevelFinishedEvent::Win ? player.FadeOut() : player.Pause();
    });
    _purchases =
        EventsBus::Listen<OnMovesBoughtEvent>([this](const OnMovesBoughtEvent&) { player.Continue(); });
}

void Match3SceneMusicController::OnStop() {
    SceneMusicController::OnStop();
    _ends.End();
    _purchases.End();
}

void Match3SceneMusicController::PlayingBackgrounds() {
    // Every level type other than Default gets the Hard clips.
    const bool isUsual = M3GameDetails->LevelType() == LevelType::Default;
    player.Play<PlayMusicClipCommand>(isUsual ? Data().Default : Data().Hard, TrackPlayer::GoOn);
}

} // namespace Tallow

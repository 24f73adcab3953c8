#pragma once
#include "framework/container/DIContainerShell.h"
#include "framework/controllers/BaseController.h"
#include "toolkit/audio/music/MusicTracksContainer.h"
#include "toolkit/audio/music/TrackPlayer.h"

namespace Tallow {

/// Keeps a sound of a scene going: at once in its own scene, in any other from the end of a loading screen.
template <class TData>
class SceneMusicController : public BaseControllerWithData<TData> {
protected:
    virtual void PlayingBackgrounds() = 0;

    void OnInitialize() override {
        DIContainerShell::BuildUp(*this);
        DIContainerShell::BuildUp(player);
    }
    void OnStart() override {
        if (SceneLoader::Instance()->CurrentSceneType == this->Data().SceneType) return PlayingBackgrounds();
        _loadingScreens = EventsBus::Listen<LoadingScreenEvent>([this](const LoadingScreenEvent& screen) {
            if (!screen.Show) PlayingBackgrounds();
        });
    }
    void OnStop() override {
        player.Stop();
        _loadingScreens.End();
    }
    void OnDispose() override {}

    TrackPlayer player;

private:
    Subscription _loadingScreens;
};

class RandomSceneMusicController : public SceneMusicController<SceneMusicData> {
    void PlayingBackgrounds() override { player.Play<PlayMusicClipCommand>(Data().Clips, TrackPlayer::GoOn); }
};

/// True lets the town's tune fade and rest, for a show that has its own; false lets it go on.
struct RestTownTuneEvent {
    bool Value = false;
};

class MapSceneMusicController : public SceneMusicController<SceneMusicData> {
    void PlayingBackgrounds() override {
        player.Play<PlayMusicClipCommand>(Data().Clips, TrackPlayer::GiveUp);
    }
    void OnStart() override {
        SceneMusicController::OnStart();
        _rests = EventsBus::Listen<RestTownTuneEvent>(
            [this](const RestTownTuneEvent& event) { event.Value ? player.Pause() : player.Continue(); });
    }
    void OnStop() override {
        _rests.End();
        SceneMusicController::OnStop();
    }

    Subscription _rests;
};

class MapSceneRiverSoundController : public SceneMusicController<SceneMusicData> {
    void PlayingBackgrounds() override { player.Play<PlayRiverCommand>(Data().Clips, TrackPlayer::GiveUp); }
};

class MapSceneWaterfallSoundController : public SceneMusicController<SceneMusicData> {
    void PlayingBackgrounds() override {
        player.Play<PlayWaterfallCommand>(Data().Clips, TrackPlayer::GiveUp);
    }
};

} // namespace Tallow

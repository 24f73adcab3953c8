#pragma once
#include "framework/scenes/SceneType.h"
#include "platform/core/Json.h"

namespace Tallow {

/// Sounds by their paths: a tune is in memory only while it plays.
using Tracks = std::vector<std::string>;

/// The tunes of a scene, or the sound of its surroundings.
struct SceneMusicData {
    Tallow::SceneType SceneType = Tallow::SceneType::None;
    Tracks Clips;
};

struct Match3SceneClips : SceneMusicData {
    Tracks Default, Hard;
};

/// What is heard where. No list may be empty.
struct MusicTracksContainer {
    Tracks mapTracks, mapWaterfall, mapRiver, match3Tracks, match3HardTracks, welcomeBackgroundTracks,
        cookingEventTracks, cookingEventMatch3Tracks, cookingEventMatch3HardTracks;

    SceneMusicData MapTracks() const { return {SceneType::Map, mapTracks}; }
    SceneMusicData MapWaterfall() const { return {SceneType::Map, mapWaterfall}; }
    SceneMusicData MapRiver() const { return {SceneType::Map, mapRiver}; }
    SceneMusicData WelcomeBackgroundTracks() const { return {SceneType::Welcome, welcomeBackgroundTracks}; }
    SceneMusicData CookingEventBackgroundTracks() const {
        return {SceneType::CookingEvent, cookingEventTracks};
    }
    Match3SceneClips Match3Tracks() const {
        return {{SceneType::Match3, match3Tracks}, match3Tracks, match3HardTracks};
    }
    Match3SceneClips CookingEventMatch3Tracks() const {
        return {{SceneType::Match3, cookingEventMatch3Tracks},
                cookingEventMatch3Tracks,
                cookingEventMatch3HardTracks};
    }
};
BOOST_DESCRIBE_STRUCT(MusicTracksContainer, (),
                      (mapTracks, mapWaterfall, mapRiver, match3Tracks, match3HardTracks,
                       welcomeBackgroundTracks, cookingEventTracks, cookingEventMatch3Tracks,
                       cookingEventMatch3HardTracks))

} // namespace Tallow

/*
 * Plays a night show over the town and puts the town back afterwards. OnCreated hides the workers
 * and prepares music and colours; WatchAwaitable then closes the curtain, starts the clip behind
 * it and waits for its end or for the skip button. Meanwhile OnLateUpdate carries the values that
 * the clip moves to the camera, the daylight and the lights. The end of the watch leaves the night
 * standing: OnDestroyed undoes it, so the owner has to destroy the screen.
 */
#include "town/events/shows/CandleNightScreen.h"

#include "framework/container/DIContainerShell.h"
#include "platform/scene/Method.h"
#include "platform/scene/Scenes.h"
#include "toolkit/audio/music/SceneMusicControllers.h"
#include "toolkit/fx/FXBuffer.h"
#include "town/map/effects/Salutes.h"
#include "town/map/effects/SimpleEffects.h"

namespace Tallow {

REGISTER_COMPONENT(CandleNightScreen);
REGISTER_METHOD(CandleNightScreen, LaunchFirework);

void CandleNightScreen::OnCreated() {
    DIContainerShell::BuildUp(*this);
    DIContainerShell::BuildUp(_music);
    _skip->AddListener([this] { _isSkipped = true; });
    _colours = FromAsset<SalutePatternSettings>("Settings/AmuletSalutePatternSettings.json").RandomColors;
    for (const auto& worker : Workers->Container())
        if (worker) worker->Hide();
    EventsBus::Publish(RestTownTuneEvent{true});
}

Task<> CandleNightScreen::WatchAwaitable() {
    co_await DrawCurtain(1).Over();
    Begin();
    // Not awaited, so the opening curtain already shows the running clip. Begin has to come before
    // it, while the town is fully covered, or the change to night would be seen.
    DrawCurtain(0);
    co_await Until([this] { return _isSkipped || !_show->IsPlaying(); });
    if (_isSkipped) co_await CutToTheEnd();
    _music.FadeOut();
}

void CandleNightScreen::Begin() {
    ShowCharacters(false);
    _cast = &_friends->Instantiate();
    for (auto* light : Scenes::FindComponents<SpriteRenderer>())
        if (light->Object().Layer() == FXSettings::GrabFXLayer) _lights.emplace_back(light)->SetAlpha(0);
    // _lights keeps every light that was put out, for LightAll to restore, while the copy in _dark
    // shrinks as the camera lights them.
    _dark = _lights;
    _night = TownCamera->Object().GetInChildren<DayNightFinalRenderer>();
    _night->SetEnabled(true);
    _show->Play();
    _music.Play<PlayMusicClipCommand>({*_tune}, TrackPlayer::GiveUp);
}

Task<> CandleNightScreen::CutToTheEnd() {
    co_await DrawCurtain(1).Over();
    // The clip is rushed to its end, not stopped, so that the fields it moves come to their last
    // values. The fireworks it calls for on the way are dropped by LaunchFirework, since
    // _isSkipped is set.
    _show->SetSpeed(1000);
    co_await Until([this] { return !_show->IsPlaying(); });
    LightAll();
    co_await DrawCurtain(0).Over();
}

Tween CandleNightScreen::DrawCurtain(float alpha) {
    // A skip may come while the curtain is still opening; without this the old fade and the new
    // one would both write its alpha.
    Tween::KillAll(**_curtain);
    return Tween::Fade(**_curtain, alpha, 0.3f);
}

void CandleNightScreen::OnDestroyed() {
    EventsBus::Publish(RestTownTuneEvent{false});
    LightAll();
    // The screen may go before Begin has run, so what Begin sets is checked here.
    if (_night) _night->SetEnabled(false);
    if (_cast) _cast->Destroy();
    if (TownCamera) ShowCharacters(true);
    for (const auto& worker : Workers->Container())
        if (worker) worker->Show();
}

void CandleNightScreen::ShowCharacters(bool areShown) {
    Camera& camera = *TownCamera->Object().GetInChildren<Camera>();
    constexpr uint32_t characters = 1u << FXSettings::CharactersLayer;
    camera.SetCullingMask(areShown ? camera.CullingMask() | characters : camera.CullingMask() & ~characters);
}

void CandleNightScreen::OnLateUpdate() {
    if (!TownCamera || !_night) return;
    TownCamera->LookAt(_eye, _zoom);
    _night->SetDaylight(_daylight);
    LightUpAround(TownCamera->Position(), _reach);
}

// A light leaves _dark as its fade starts, so the fade isn't begun again in each frame. With a
// reach of 100, one at a distance of 80 lights up and one at 120 waits. Lights that are gone are
// dropped too.
void CandleNightScreen::LightUpAround(glm::vec2 place, float reach) {
    std::erase_if(_dark, [&](const Handle<SpriteRenderer>& light) {
        if (!light) return true;
        if (glm::distance(light->Bounds().Center(), place) > reach) return false;
        Tween::Fade(*light, 1, 1.6f).SetEase(Ease::Linear);
        return true;
    });
}

void CandleNightScreen::LightAll() {
    for (const auto& light : _lights) {
        if (!light) continue;
        // A fade that is still running would overwrite the full alpha set below.
        Tween::KillAll(*light);
        light->SetAlpha(1);
    }
}

void CandleNightScreen::LaunchFirework() {
    if (_isSkipped) return;
    // The fractions of their multiples spread evenly, however many there are. The first place is such that
    // the last ones, seen from near, keep off the two people.
    const int index = _fireworks++;
    const float across = std::fmod(0.3f + index * 0.618f, 1.f), up = std::fmod(index * 0.382f, 1.f);
    // Sideways this gives -1.2 to 1.2 and upwards 0.15 to 0.8, both in units of the zoom. Firework
    // 0 has across 0.3 and up 0, so the offset is (-0.48, 0.15); at zoom 450 that is 216 to the
    // left and 67.5 up.
    const glm::vec2 offset((2 * across - 1) * 1.2f, 0.15f + 0.65f * up);
    const float zoom = TownCamera->Zoom();
    auto& firework = SimpleEffectsFactory::Build<NightSaluteEffect>(
        glm::vec3(glm::vec2(TownCamera->Position()) + offset * zoom, 0));
    firework.Object().SetLocalScale(glm::vec3(zoom / 600));
    // Steps through the pairs and begins again: with six colours, fireworks 0 to 3 start at 0, 2,
    // 4 and 0. The list has to hold whole pairs, at least one, for the colour after it to exist.
    const size_t colour = 2 * index % _colours.size();
    firework.SetIndex(index);
    firework.SetColors(_colours[colour], _colours[colour + 1]);
}

} // namespace Tallow

/*
 * Dissolves the words of a win from one side to the other and sends coins from the moving edge to
 * the goal panel. `RunAwaitable` divides the sum among the expected coins and races the show
 * against a tap. `_coinsToAdd` holds what the panel hasn't received yet; landing coins and the tap
 * both draw on it, so the panel gets the full sum either way.
 */
#include "match3/session/win/Match3EndScreen.h"

#include "framework/helpers/EngineExtensions.h"
#include "match3/session/InputUtils.h"
#include "platform/core/Clock.h"
#include "platform/core/Waits.h"
#include "platform/graphics/Material.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(TextEffect);
REGISTER_COMPONENT(Match3EndScreen);

glm::vec3 TextEffect::Disappear(float progress) {
    constexpr float Fringe = 140; // the edge is ragged
    Text& text = *Object().Get<Text>();
    const float width = std::min(text.Wanted(0).Preferred, RectTransform::Of(Object()).Size().x) + Fringe;
    // The edge runs from half the width left of the object's origin to half right of it: a text of
    // 360 that fits its rectangle gives a width of 500, so it moves from -250 to 250.
    const glm::vec3 edge = Object().LocalToWorld({width * (progress - 0.5f), 0, 0});
    text.OwnMaterial().SetFloat("_DisappearMaskPosition", edge.x);
    return edge;
}

Task<> Match3EndScreen::RunAwaitable(int count) {
    // At least one, as the next line divides by it. A duration of 2 and an interval of 0.25 give 8
    // coins; a sum of 20 then makes 2 for each, and the last one brings the remaining 6.
    _countIterations = std::max(int(_disappearDuration / _coinSpawnInterval), 1);
    _addedCoin = count / _countIterations;
    _coinsToAdd = count;

    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::GoalDonePanelAppear);
    Task<> show = MeltIntoCoins();
    co_await Seconds(0.25); // a tap that comes sooner was meant for the board
    constexpr size_t Tap = 1;
    if (co_await FirstOf(std::move(show), Until(InputUtils::IsTapped)) != Tap) co_return;
    // Pays only what hasn't landed yet. Coins still in the air then find `_coinsToAdd` at 0 and
    // add nothing.
    AddCoins(_coinsToAdd);
    co_await EngineExtensions::PlayAwaitable(_animator.Value.Get(), "Hide");
}

Task<> Match3EndScreen::MeltIntoCoins() {
    co_await EngineExtensions::PlayAwaitable(_animator.Value.Get(), "Show");
    co_await EngineExtensions::PlayAwaitable(_animator.Value.Get(), "Shine");
    co_await CoinsAwaitable();
    co_await EngineExtensions::PlayAwaitable(_animator.Value.Get(), "Hide");
    // The last coins are still flying when the words are gone, and the sum is complete only once
    // they land.
    co_await Until([this] { return _coinsCatched == _coinsSpawned; });
}

Task<> Match3EndScreen::CoinsAwaitable() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::TextToCoins);
    _sparkle->SetActive(true);
    // Starts one coin a frame at most, so long frames can leave fewer coins than were planned.
    for (float time = 0; !_isDissolved; co_await NextFrame()) {
        time += float(Clock::DeltaTime());
        _isDissolved = time >= _disappearDuration;
        const glm::vec3 edge = _textEffect->Disappear(std::min(time / _disappearDuration, 1.f));
        _sparkle->SetPosition(edge);
        // A coin always starts in the last frame: it brings what long frames have left over.
        if (_isDissolved || time / _coinSpawnInterval > float(_coinsSpawned)) SpawnCoin(edge);
    }
}

void Match3EndScreen::SpawnCoin(const glm::vec3& from) {
    ++_coinsSpawned;
    _coinEffectTemplate->Instantiate(&Object()).CollectAsync(from, GoalsView->CoinGoalPosition(),
                                                             Bind(this, &Match3EndScreen::OnCoinArrived));
}

void Match3EndScreen::OnCoinArrived() {
    ++_coinsCatched;
    // The planned number may never be reached, so a coin is also the last if the words are gone
    // and no other is in flight.
    const bool isLast = _coinsCatched >= _countIterations || (_isDissolved && _coinsCatched == _coinsSpawned);
    AddCoins(isLast ? _coinsToAdd : std::min(_addedCoin, _coinsToAdd));
}

void Match3EndScreen::AddCoins(int count) {
    GoalsView->SwitchToCoin();
    _coinsToAdd -= count;
    GoalsView->OnCoinCollected(count);
}

} // namespace Tallow

#pragma once
#include "match3/session/hud/GoalsView.h"
#include "match3/session/screens/BaseMatch3Screen.h"
#include "platform/motion/Animator.h"
#include "ui/hud/CollectCoinsCommand.h"

namespace Tallow {

/// Lets the text of its object crumble away from left to right. Its material has "_DisappearMaskPosition".
class TextEffect : public Component {
public:
    /// From 0 to 1; tells where the edge is, in the world.
    glm::vec3 Disappear(float progress);
};

/// The words of a win, which melt into coins for the goal panel.
class Match3EndScreen : public BaseMatch3Screen {
public:
    /// Ends when the screen is gone and the panel shows so many coins. Once the words are there, a tap gives
    /// all coins at once.
    Task<> RunAwaitable(int count);

private:
    Task<> MeltIntoCoins();
    Task<> CoinsAwaitable();
    void SpawnCoin(const glm::vec3& from);
    void OnCoinArrived();
    void AddCoins(int count);

    Dependency<Tallow::GoalsView> GoalsView{this};
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<float> _disappearDuration{this, "DisappearDuration", 1},
        _coinSpawnInterval{this, "CoinSpawnInterval", 0.1f};
    Field<Handle<TextEffect>> _textEffect{this, "TextEffect"};
    Field<Handle<SceneObject>> _sparkle{this, "Sparkle"}; // rides on the edge
    Field<TemplateOf<CoinEffect>> _coinEffectTemplate{this, "CoinEffectTemplate"};

    int _coinsSpawned = 0, _coinsCatched = 0;
    int _countIterations = 0, _addedCoin = 0, _coinsToAdd = 0;
    bool _isDissolved = false;
};

} // namespace Tallow

/*
 * Declares the object that runs a level's scene and the root on which it hangs the level's
 * controllers. The scene's callbacks share the start data, the controller tree and the running
 * tasks. The dependencies are resolved in OnAwake, so the constructor must not use them.
 */
#pragma once
#include "data/town/AmuletsContainer.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/scenes/ISceneIniter.h"
#include "match3/board/FieldSizeController.h"
#include "match3/session/GameBack.h"
#include "match3/session/GameStateListener.h"
#include "match3/session/LevelStart.h"
#include "match3/session/M3GameDetails.h"
#include "match3/session/bonuses/UnlockedBonusesProvider.h"
#include "match3/session/hud/RainbowBonus.h"
#include "match3/session/offers/SituationalOfferService.h"
#include "match3/session/screens/AdvantageEffectView.h"
#include "match3/session/screens/Match3StartScreen.h"
#include "match3/session/screens/WinnersEventScreens.h"
#include "match3/session/tutorial/TutorialController.h"

namespace Tallow {

/// The root of a level's controllers.
class Match3Controller : public BaseController {
    // The root does no work of its own in these four; it is there to carry the controllers added
    // to it.
    void OnInitialize() override {}
    void OnStart() override {}
    void OnStop() override {}
    void OnDispose() override {}
};

/// Builds a level in its scene with the board locked, lets the player in once it is seen, and runs it.
class Match3Initer : public ISceneIniter, public Trackable, public IDependent {
public:
    // Already passes level and building to AppModel, before the scene awakes.
    explicit Match3Initer(LevelStart start);

    void OnAwake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;
    void OnApplicationFocus(bool hasFocus) override;
    // Null until OnAwake has built the controllers.
    BaseController* Controller() override { return _controller.get(); }

private:
    Dependency<Tallow::GameStateListener> GameStateListener{this};
    Dependency<Tallow::M3GameDetails> M3GameDetails{this};
    Dependency<Tallow::GameBack> GameBack{this};
    Dependency<CreateControllerCommand> CreateController{this};
    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    Dependency<Tallow::BonusesControl> BonusesControl{this};
    Dependency<UnlockedBonusesProvider> UnlockedBonuses{this};
    Dependency<Tallow::RainbowBonus> RainbowBonus{this};
    Dependency<LoyaltyFlagsController> Loyalty{this};
    Dependency<Tallow::FieldSizeController> FieldSizeController{this};
    Dependency<Tallow::TutorialController> TutorialController{this};
    Dependency<LevelAnalytics> Analytics{this};
    Dependency<Match3StartScreen> StartScreen{this};
    Dependency<Match3WinnersEventStartPanel> MedalBanner{this};
    Dependency<AdvantageEffectView> AdvantageEffect{this};
    Dependency<SituationalOfferService> SituationalOffers{this};
    Dependency<Tallow::AmuletsContainer> AmuletsContainer{this};

    void Initialize();
    // Only creates and adds the controllers. Initialize starts them later, once field size,
    // background and amulets are set up.
    void BuildControllers();
    // A task, because the start screen and the effects last longer than a frame. It unlocks the
    // board even when one of its steps throws.
    Task<> StartMatch3();
    /// At once, for a recorded game may play itself from the first frame on.
    void ApplyRecordedAdvantage();
    // Returns at once without boosters; otherwise it waits 0.2 seconds after the command before
    // the next step may begin.
    Task<> PutBoosters();
    // Does nothing in a recorded game, for a building without an advantage, or when the board
    // lacks the cells in question.
    Task<> ApplyAdvantage();

    // Kept after the setup, since the start sequence still reads boosters, building and player
    // from it.
    LevelStart _start;
    std::shared_ptr<Match3Controller> _controller;
    // Holds StartMatch3 while it waits, so that OnDestroy can clear it.
    TaskScope _tasks;
};

} // namespace Tallow

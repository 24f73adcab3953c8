/*
 * Builds the board engine for a level, joins it to the board in the scene and drives it frame by
 * frame. Init prepares the chips, finds the board, makes a touch control for it, builds the engine
 * with that and hands the engine's commands back to the board. Update does nothing until Start has
 * run, and Dispose stops it again. Requests to the engine go through SendCommand, which logs them.
 */
#include "match3/session/GameController.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/ColorPolicyConfig.h"
#include "data/progress/AppModel.h"
#include "engine/rules/Rule.h"
#include "framework/core/TestRunnerManager.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/slots/SlotsReplacer.h"
#include "match3/session/ScriptedPolicies.h"
#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Scenes.h"

namespace Tallow {

static constexpr size_t TweensOfALevel = 250;
/// Never a span of time: the same touches would make another game on another machine.
static constexpr int MostUpdatesOfAFrame = 30;

void GameController::Init(std::shared_ptr<PlayerWithProgress> player) {
    PrepareChips();
    SceneObject* field = Scenes::FindTagged("FieldView");
    _field = field ? field->Get<IGameWorkedGameFieldView>() : nullptr;
    if (!_field) throw NotFoundError("The scene has no board");
    if (TestRunnerManager::Instance().IsActive)
        _touchControl = std::make_shared<TestTouchControl>(*_field);
    else
        _touchControl = std::make_shared<DefaultTouchControl>(*_field);
    // Passed as a copy, not moved, since the player is still needed below for its progress.
    MakeEngine(player);
    _field->SetCommandProvider(_engine->Commands());
    _help = _field->OnShowHelp.Subscribe([this] { SendCommand(QuillEngine::Requests::HelpCommand{}); });
    if (player) _tasks.Run(EnterPlayerMode(player->Progress));
}

void GameController::PrepareChips() {
    auto stored = DataHolder::Instance().TryGetData<BuildingViewData>(AppModel::ObjectsType);
    if (!stored) throw NotFoundError("Can't load building colors");
    // A copy, so that Apply can write its sprites into Views without changing the stored data.
    BuildingViewData building = *stored;
    SlotsReplacer::Apply(building, BuildingsContainer->GetBuildingLevel(AppModel::ObjectsType));
    auto build = [this](SlotType type) -> BaseSlotView& { return SlotsFactory->CreateSlotView(type); };
    for (const auto& provider : *Providers) provider->Init(building.Views, build);
}

std::vector<std::uint8_t> GameController::GetCurrentLevelData() const {
    return LevelProvider->GetLevelData({AppModel::Level, Progression->Scope()});
}

void GameController::MakeEngine(std::shared_ptr<QuillEngine::Player> player) {
    QuillEngine::QuillConfig config;
    config.Level = AppModel::Level;
    config.Seed = AppModel::Seed;
    config.Data = GetCurrentLevelData();
    config.Settings = *DataHolder::Instance().TryGetData<QuillEngine::QuillSettings>();

    auto scripts = DataHolder::Instance().TryGetData<ColorPolicyConfig>();
    // Scripts are found by the level's number alone, so a kitchen level must not pick up the
    // script of the same number. Where one applies, the engine gets the colour policy in place of
    // the player.
    if (const auto* colors = scripts->TryGet(AppModel::Level);
        colors && AppModel::ObjectsType != BuildingType::Kitchen)
        _engine = std::make_unique<QuillEngine::Engine>(config, _touchControl, CustomColorPolicy(*colors));
    else
        _engine = std::make_unique<QuillEngine::Engine>(config, _touchControl, std::move(player));
}

/// Whoever watches a recorded game gets a moment before it begins.
Task<> GameController::EnterPlayerMode(float speed) {
    // Tells Dispose to set the time scale back to 1.
    _isPlayerMode = true;
    Clock::SetTimeScale(speed);
    _field->Pause();
    co_await RealMilliseconds(2000);
    _field->Resume();
}

void GameController::Start() {
    Tween::Reserve(TweensOfALevel);
    _engine->Start();
    _isStarted = true;
    PreparingGeneratorCheat();
}

void GameController::PreparingGeneratorCheat() {
    PlayerData& player = UserDataContainer->playerData;
    const auto& cheat = _engine->Config().Settings.GeneratorCheat;
    int attempts = player.GetProperty(GamePropertyNames::LastLevelAttempt);
    int sinceLast = attempts - player.GetProperty(GamePropertyNames::LastCheatTime);
    // With a range of 3 to 6, two tries since the last cheat are never enough, six always are, and
    // four are when the draw is 3 or 4.
    if (sinceLast < cheat.TryCountTo && sinceLast < Random().Next(cheat.TryCountFrom, cheat.TryCountTo))
        return;
    SendCommand(QuillEngine::Requests::SetGeneratorCheatCommand{true});
    // The next count starts from this try.
    player.SetProperty(GamePropertyNames::LastCheatTime, attempts);
}

void GameController::Update() {
    if (!_isStarted) return;
    // The first of at most 30 updates in a frame, and the only one that brings time; the loop adds
    // up to 29 while the board is filling, and what is left waits for the next frame. The time is
    // unscaled, so the speed set for a recorded game doesn't change it.
    _engine->Update(Clock::UnscaledDeltaTime());
    // A fall is shown once it has been worked out, and until then the board has holes.
    for (int made = 1; made < MostUpdatesOfAFrame && _engine->State().contexts.game.isFilling(); ++made)
        _engine->Update(0);
}

void GameController::SendCommand(const QuillEngine::RequestCommand& command) {
    auto name = [](const auto& request) { return TypeName(typeid(request)); };
    Log().Info(Format("Send {0} to engine", std::visit(name, command)));
    _engine->SendCommand(command);
}

bool GameController::WithdrawBonus() {
    const auto& game = _engine->State().contexts.game;
    // Only a highlighted bonus that hasn't been applied yet can be withdrawn; otherwise nothing is
    // sent.
    if (!game.hasHighlightIndexes() || game.highlightIndexes().appliedAt) return false;
    SendCommand(QuillEngine::Requests::UseBonusCommand{game.highlightIndexes().bonusType});
    return true;
}

bool GameController::IsBoardAtRest() const {
    // While the engine works out a fall, the screen has nothing to play and isn't locked.
    return !_field->IsLocked() && !_field->InFinalFlow && IsQuiet(_engine->State());
}

bool GameController::HasCellOnField(CellType type) const {
    return GameFieldExtension::HasTopLayer(*_field, type);
}

JsonValue GameController::ReportedState() const {
    return _engine ? WriteJson(GameSessionLogger()) : JsonValue();
}

// Can follow an Init that threw, since the board and the engine are checked before use. Update is
// shut off first, the tasks are cleared before the board that they would resume is disposed of,
// and the engine ends last.
void GameController::Dispose() {
    _isStarted = false;
    _tasks.Clear();
    if (_isPlayerMode) Clock::SetTimeScale(1);
    _help.End();
    if (_field) _field->Dispose();
    if (_engine) Guarded("The end of the board engine", [this] { _engine->Dispose(); });
}

} // namespace Tallow

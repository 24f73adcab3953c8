#include "match3/session/GameController.h"

#include "data/config/BoardConfigs.h"
#include "data/config/DataHolder.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Random.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Scenes.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"GameController">;
static constexpr size_t TweensOfALevel = 250;

void GameController::Init(std::shared_ptr<QuillEngine::Player> player) {
    SceneObject* field = Scenes::FindTagged("FieldView");
    _field = field ? field->Get<IGameWorkedGameFieldView>() : nullptr;
    if (!_field) throw NotFoundError("The scene has no board");
    PrepareChips();
    _touchControl = std::make_shared<DefaultTouchControl>(*_field);
    MakeEngine(std::move(player));
    _field->SetCommandProvider(_engine->Commands());
    _help = _field->OnShowHelp.Subscribe([this] { SendCommand(QuillEngine::Requests::HelpCommand{}); });
}

void GameController::PrepareChips() {
    auto building = DataHolder::Instance().TryGetData<BuildingViewData>(AppModel::ObjectsType);
    if (!building) return Log().Error("Can't load building colors");
    for (const auto& provider : *Providers) provider->Init(building->Views, [this](SlotType type) -> BaseSlotView& { return SlotsFactory->CreateSlotView(type); });
}

void GameController::MakeEngine(std::shared_ptr<QuillEngine::Player> player) {
    QuillEngine::QuillConfig config;
    config.Level = AppModel::Level;
    config.Data = LevelProvider->GetCurrentLevelData();
    if (auto settings = DataHolder::Instance().TryGetData<QuillEngine::QuillSettings>()) config.Settings = *settings;

    auto scripts = DataHolder::Instance().TryGetData<ColorPolicyConfig>();
    const std::vector<SlotColor>* colors = scripts ? scripts->TryGet(AppModel::Level) : nullptr;
    if (colors) {
        auto next = [colors = *colors, place = size_t(0)](auto&&...) mutable {
            return place < colors.size() ? std::optional(colors[place++]) : std::nullopt;
        };
        _engine = std::make_unique<QuillEngine::Engine>(std::move(config), _touchControl, std::move(next));
    } else {
        _engine = std::make_unique<QuillEngine::Engine>(std::move(config), _touchControl, std::move(player));
    }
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
    if (sinceLast <= 0 || sinceLast < Random().Next(cheat.TryCountFrom, cheat.TryCountTo)) return;
    SendCommand(QuillEngine::Requests::SetGeneratorCheatCommand{true});
    player.SetProperty(GamePropertyNames::LastCheatTime, attempts);
}

void GameController::Update() {
    if (_isStarted) _engine->Update();
}

void GameController::SendCommand(const QuillEngine::RequestCommand& command) {
    std::visit([](const auto& request) { Log().Info(Format("Send {0} to engine", TypeName(typeid(request)))); }, command);
    _engine->SendCommand(command);
}

void GameController::Dispose() {
    _isStarted = false;
    _touchControl = nullptr;
    _help.End();
    if (_field) _field->Dispose();
    if (_engine) Guarded("The end of the board engine", [this] { _engine->Dispose(); });
}

} // namespace Tallow

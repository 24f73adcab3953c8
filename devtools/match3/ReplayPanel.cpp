#include "devtools/match3/ReplayPanel.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/ColorPolicyConfig.h"
#include "devtools/match3/ReplayFile.h"
#include "engine/session/Replay.h"

namespace Tallow {

REGISTER_COMPONENT(ReplayPanel);

void ReplayPanel::Offer(const QuillEngine::GameSessionLogger& log) {
    const bool isOfKitchen = IsOfKitchen(log);
    _start = {.Level = log.Level,
              .Building = isOfKitchen ? BuildingType::Kitchen : LevelStart::Of(log.Level).Building,
              .WithAdvantage = log.WithAdvantage};
    _title->SetValue(Format("Level {0}, {1} moves", log.Level, log.Moves.size()));
    if (!isOfKitchen && DataHolder::Instance().TryGetData<ColorPolicyConfig>()->TryGet(log.Level))
        return _note->SetValue("Its colours are scripted: it can only be played anew.");
    _start.Player = std::make_shared<PlayerWithProgress>();
    static_cast<QuillEngine::Player&>(*_start.Player) = *QuillEngine::CreateReplay(log);
}

void ReplayPanel::OnStarted() {
    _speed->Changed() += Bind(this, &ReplayPanel::ShowSpeed);
    _play->Clicked() += Bind(this, &ReplayPanel::Play);
    ShowSpeed(_speed->Value());
}

void ReplayPanel::ShowSpeed(float speed) {
    _speedText->SetValue(Format("Speed {0:0.0}", speed));
    if (_start.Player) _start.Player->Progress = speed;
}

void ReplayPanel::Play() {
    _play->SetInteractable(false);
    if (_start.Player) _start.Player->IsAutomatic = _isAutomatic->IsOn();
    Played.Raise(_start);
}

} // namespace Tallow

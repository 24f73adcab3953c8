#pragma once
#include "match3/session/LevelStart.h"
#include "platform/interface/Button.h"
#include "platform/interface/Slider.h"
#include "platform/interface/Text.h"

namespace Tallow {

/// Offers a recorded game in the developer's scene: at which speed, and by itself or step by step.
class ReplayPanel : public Component {
public:
    /// Told once, with the game as it was set up.
    Event<const LevelStart&> Played;

    void Offer(const QuillEngine::GameSessionLogger& log);
    void OnStarted() override;

private:
    void ShowSpeed(float speed);
    void Play();

    Field<Handle<Text>> _title{this, "Title"}, _note{this, "Note"}, _speedText{this, "SpeedText"};
    Field<Handle<Slider>> _speed{this, "Speed"};
    Field<Handle<Toggle>> _isAutomatic{this, "Automatic"};
    Field<Handle<Button>> _play{this, "Play"};
    LevelStart _start;
};

} // namespace Tallow

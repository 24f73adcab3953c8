#pragma once
#include "platform/interface/Button.h"
#include "platform/interface/InputField.h"

namespace Tallow {

/// The console on the screen: a line to type into, and the answers above it.
class DebugConsoleView : public Component {
public:
    void OnCreated() override;

private:
    void Toggle();
    void Execute(const std::string& line);
    void Answer(std::string line);

    Field<Handle<Button>> _openButton{this, "OpenButton"};
    Field<Handle<SceneObject>> _panel{this, "Panel"};
    Field<Handle<InputField>> _line{this, "Line"};
    Field<Handle<Text>> _answers{this, "Answers"};
    std::vector<std::string> _lines; // the newest, as many as there is room for
};

} // namespace Tallow

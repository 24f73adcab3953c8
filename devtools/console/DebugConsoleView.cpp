#include "devtools/console/DebugConsoleView.h"

#include "devtools/console/DebugConsole.h"

namespace Tallow {

REGISTER_COMPONENT(DebugConsoleView);

void DebugConsoleView::OnCreated() {
    _openButton->Clicked() += [this] { Toggle(); };
    _line->Entered() += [this](const std::string& line) { Execute(line); };
}

void DebugConsoleView::Toggle() {
    _panel->SetActive(!_panel->IsActive());
    if (!_panel->IsActive()) return;
    if (_lines.empty())
        for (std::string& command : DebugConsole::Instance()->Describe()) Answer(std::move(command));
    _line->Activate();
}

void DebugConsoleView::Execute(const std::string& line) {
    if (Trim(line).empty()) return;
    Answer("> " + line);
    Answer(DebugConsole::Instance()->Execute(line));
    _line->SetValue("");
    _line->Activate();
}

void DebugConsoleView::Answer(std::string line) {
    constexpr size_t Most = 10;
    if (_lines.size() == Most) _lines.erase(_lines.begin());
    _lines.push_back(std::move(line));
    _answers->SetValue(Join(_lines, "\n"));
}

} // namespace Tallow

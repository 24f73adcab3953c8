#include "platform/interface/InputField.h"

#include "platform/core/Clock.h"
#include "platform/graphics/Window.h"

#include <SDL_events.h>

namespace Tallow {

REGISTER_COMPONENT(InputField);

namespace {

bool IsInsideCharacter(char byte) { return (byte & 0xc0) == 0x80; }

size_t CountCharacters(std::string_view text) {
    return size_t(
        std::count_if(text.begin(), text.end(), [](char byte) { return !IsInsideCharacter(byte); }));
}

/// The first so many characters.
std::string_view Beginning(std::string_view text, size_t count) {
    size_t end = 0;
    while (end < text.size() && (count > 0 || IsInsideCharacter(text[end])))
        count -= !IsInsideCharacter(text[end++]);
    return text.substr(0, end);
}

} // namespace

void InputField::OnCreated() {
    Control::OnCreated();
    _place = _value->size();
    ShowValue();
}

void InputField::OnFieldsSet() {
    Control::OnFieldsSet();
    _place = std::min(_place, _value->size());
    ShowValue();
}

void InputField::SetValue(std::string value) {
    if (_limit > 0) value = Beginning(value, size_t(*_limit));
    _place = value.size();
    if (*_value == value) return;
    _value = std::move(value);
    ShowValue();
    _changed.Raise(*_value);
}

void InputField::ShowValue() {
    if (*_text) (*_text)->SetValue(*_value);
    if (*_placeholder) (*_placeholder)->SetActive(_value->empty() && !IsActive());
    if (RectTransform* caret = *_caret) caret->Object().SetActive(IsActive());
    _blink = 0;
}

void InputField::Activate() {
    if (IsActive() || !IsUsable()) return;
    if (_active) _active->Deactivate();
    _active = this;
    _place = _value->size();
    _keyboard = Window::Input().Subscribe(Bind(this, &InputField::Read));
    SDL_StartTextInput();
    ShowValue();
}

void InputField::Deactivate() {
    if (!IsActive()) return;
    _active = nullptr;
    _keyboard.End();
    SDL_StopTextInput();
    ShowValue();
    _ended.Raise(*_value);
}

void InputField::LeaveUnlessOn(const SceneObject* pressed) {
    if (!_active || pressed == &_active->Object() || (pressed && pressed->IsBelow(_active->Object()))) return;
    _active->Deactivate();
}

void InputField::OnPointerClick(const PointerEvent& event) { Activate(); }

void InputField::OnDisabled() {
    Control::OnDisabled();
    Deactivate();
}

void InputField::Read(const SDL_Event& event) {
    if (event.type == SDL_TEXTINPUT) return Insert(event.text.text);
    if (event.type != SDL_KEYDOWN) return;
    switch (event.key.keysym.sym) {
    case SDLK_BACKSPACE: {
        const size_t end = _place;
        MoveCaret(-1);
        std::string value = *_value;
        value.erase(_place, end - _place);
        const size_t place = _place;
        SetValue(std::move(value));
        _place = place;
        break;
    }
    case SDLK_RETURN:
    case SDLK_KP_ENTER: _hasLines ? Insert("\n") : Deactivate(); break;
    case SDLK_LEFT: MoveCaret(-1); break;
    case SDLK_RIGHT: MoveCaret(1); break;
    case SDLK_HOME: _place = 0; break;
    case SDLK_END: _place = _value->size(); break;
    }
}

void InputField::Insert(std::string_view text) {
    if (_limit > 0)
        text = Beginning(text, size_t(*_limit) - std::min(CountCharacters(*_value), size_t(*_limit)));
    std::string value = *_value;
    value.insert(_place, text);
    const size_t place = _place + text.size();
    SetValue(std::move(value));
    _place = place;
}

/// By a whole character.
void InputField::MoveCaret(int direction) {
    const std::string& value = *_value;
    if (direction < 0 && _place > 0) {
        do --_place;
        while (_place > 0 && IsInsideCharacter(value[_place]));
    } else if (direction > 0 && _place < value.size()) {
        do ++_place;
        while (_place < value.size() && IsInsideCharacter(value[_place]));
    }
    _blink = 0;
}

void InputField::OnUpdate() {
    RectTransform* caret = *_caret;
    if (!IsActive() || !caret || !*_text) return;
    _blink += Clock::UnscaledDeltaTime();
    caret->Object().SetActive(std::fmod(_blink, 1.f) < 0.6f);
    // Before the character that it stands at, or after the last one.
    const TextMesh& mesh = (*_text)->Mesh();
    glm::vec2 place((*_text)->Rectangle().Area().Center());
    for (const TextCharacter& character : mesh.characters) {
        const bool isBefore = character.textIndex >= int(_place);
        place = {isBefore ? character.left : character.right, character.baseline};
        if (isBefore) break;
    }
    caret->Object().SetPosition((*_text)->Object().LocalToWorld({place, 0}));
}

} // namespace Tallow

/*
 * Edits UTF-8 text with the keyboard. Activate makes one field the active one and subscribes Read
 * to the window's input; Read turns events into Insert, Erase and MoveCaret, and the first two end
 * in Change, which stores the value, shows it and raises the event. The caret is a byte offset,
 * moved by whole characters. While the field is active, OnUpdate scrolls the text and places the
 * caret.
 */
#include "platform/interface/InputField.h"

#include "platform/core/Clock.h"
#include "platform/graphics/Window.h"

#include <SDL_events.h>

namespace Tallow {

REGISTER_COMPONENT(InputField);

namespace {

// In UTF-8 the bytes after a character's first have the form 10xxxxxx, so é, C3 A9, counts once.
bool IsInsideCharacter(char byte) { return (byte & 0xc0) == 0x80; }

size_t CountCharacters(std::string_view text) {
    return size_t(
        std::count_if(text.begin(), text.end(), [](char byte) { return !IsInsideCharacter(byte); }));
}

/// The first so many characters.
std::string_view Beginning(std::string_view text, size_t count) {
    size_t end = 0;
    // At a count of 0 it still takes the rest of the last character: one character of "éa" is two
    // bytes.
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

size_t InputField::Length() const { return CountCharacters(*_value); }

void InputField::SetValue(std::string value) {
    if (_limit > 0) value = Beginning(value, size_t(*_limit));
    // Read before the move, after which the string's content is unspecified.
    const size_t end = value.size();
    Change(std::move(value), end);
}

/// The caret is set before anybody hears of it, since a listener may set another value.
void InputField::Change(std::string value, size_t place) {
    _place = place;
    if (*_value == value) return;
    _value = std::move(value);
    ShowValue();
    _changed.Raise(*_value);
}

void InputField::ShowValue() {
    if (*_text) (*_text)->SetValue(*_value);
    if (*_placeholder) (*_placeholder)->SetActive(_value->empty());
    if (RectTransform* caret = *_caret) caret->Object().SetActive(IsActive());
    _blink = 0;
}

void InputField::Activate() {
    if (IsActive() || !IsUsable()) return;
    // The other field must finish first: its Deactivate clears `_active` and stops text input,
    // which would undo what follows.
    if (_active) _active->Deactivate();
    _active = this;
    _place = _value->size();
    _keyboard = Window::Input().Subscribe(Bind(this, &InputField::Read));
    SDL_StartTextInput();
    ShowValue();
    _began.Raise();
}

void InputField::Deactivate() {
    if (!IsActive()) return;
    // Cleared before anybody hears of it, so a listener of `Ended` finds the field inactive and
    // may activate one; calling this again does nothing.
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
    case SDLK_BACKSPACE: Erase(-1); break;
    case SDLK_DELETE: Erase(1); break;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: _hasLines ? Insert("\n") : Enter(); break;
    case SDLK_LEFT: MoveCaret(-1); break;
    case SDLK_RIGHT: MoveCaret(1); break;
    case SDLK_HOME: _place = 0; break;
    case SDLK_END: _place = _value->size(); break;
    }
}

void InputField::Enter() {
    Deactivate();
    _entered.Raise(*_value);
}

void InputField::Insert(std::string_view text) {
    // The smaller count keeps the subtraction from wrapping when the value is already over the
    // limit. With 8 of 10 characters there, two more get in.
    if (_limit > 0)
        text = Beginning(text, size_t(*_limit) - std::min(CountCharacters(*_value), size_t(*_limit)));
    Change(std::string(*_value).insert(_place, text), _place + text.size());
}

/// The character before the caret, or after it.
void InputField::Erase(int direction) {
    const size_t before = _place;
    // The caret's step marks what goes. At either end it stays put, so nothing is cut and Change
    // tells nobody.
    MoveCaret(direction);
    const size_t first = std::min(before, _place), last = std::max(before, _place);
    Change(std::string(*_value).erase(first, last - first), first);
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

/// In the text's own coordinates: before the character that it stands at, or after the last one.
glm::vec2 InputField::CaretPlace() const {
    Text& text = **_text;
    const Rect& area = text.Rectangle().Area();
    const float ascent = 0.35f * text.Size(); // from the middle of a line to its base
    // At a text size of 20 the ascent is 7: a single line's base lies 7 below the middle, the
    // first of several 21 below the top.
    glm::vec2 place(area.x, (_hasLines ? area.Top() - 2 * ascent : area.Center().y) - ascent);
    for (const TextCharacter& character : text.Mesh().characters) {
        const bool isBefore = character.textIndex >= int(_place);
        place = {isBefore ? character.left : character.right, character.baseline};
        if (isBefore) break;
        if (character.code == '\n') place = {area.x, place.y - 4 * ascent};
    }
    return place;
}

/// Moves the text as little as it takes to bring the caret into the text's rectangle.
void InputField::Scroll(glm::vec2 caret) {
    Text& text = **_text;
    const Rect& area = text.Rectangle().Area();
    const glm::vec2 hidden = glm::max(text.Mesh().textSize - area.Size(), glm::vec2(0));
    glm::vec2 shift = _shift;
    // Brings the caret in from the right, then from the left, which wins: with an area from 0 to
    // 100 and the caret at 130 the shift becomes -30.
    shift.x = std::max(std::min(shift.x, area.Max().x - caret.x), area.x - caret.x);
    shift.y =
        std::max(std::min(shift.y, area.Top() - text.Size() - caret.y), area.y + text.Size() / 3 - caret.y);
    shift = {hidden.x > 0 ? std::min(shift.x, 0.f) : 0, _hasLines ? std::clamp(shift.y, 0.f, hidden.y) : 0};
    // After text is erased it slides back, so that no more than needed is hidden on the left.
    shift.x = std::max(shift.x, std::min(-hidden.x, area.Max().x - caret.x));
    if (shift == _shift) return;
    text.Rectangle().SetPosition(text.Rectangle().Position() + shift - _shift);
    _shift = shift;
}

void InputField::OnUpdate() {
    if (!IsActive() || !*_text) return;
    const glm::vec2 place = CaretPlace();
    // Moves the text before the caret is set in the world; `place` stays good, as it is in the
    // text's own coordinates.
    Scroll(place);
    RectTransform* caret = *_caret;
    if (!caret) return;
    _blink += Clock::UnscaledDeltaTime();
    caret->Object().SetActive(std::fmod(_blink, 1.f) < 0.6f);
    caret->Object().SetPosition((*_text)->Object().LocalToWorld({place, 0}));
}

} // namespace Tallow

#pragma once
#include "platform/interface/Control.h"
#include "platform/interface/Text.h"

union SDL_Event;

namespace Tallow {

/// A line, or several, that the player types into. One field at a time has the keyboard.
class InputField : public Control, public IClickHandler {
public:
    const std::string& Value() const { return *_value; }
    /// In characters, not bytes.
    size_t Length() const;
    /// Cut off at the greatest length; raises `Changed` if it is another one.
    void SetValue(std::string value);
    Event<const std::string&>& Changed() { return _changed; }
    /// It has taken the keyboard.
    Event<>& Began() { return _began; }
    /// The player is done with it: pressed enter in a single line, or left it.
    Event<const std::string&>& Ended() { return _ended; }
    /// It was enter; told last.
    Event<const std::string&>& Entered() { return _entered; }

    /// Takes the keyboard; it opens on a phone.
    void Activate();
    void Deactivate();
    bool IsActive() const { return _active == this; }
    /// A press outside of the field that has the keyboard ends it.
    static void LeaveUnlessOn(const SceneObject* pressed);

    void OnPointerClick(const PointerEvent& event) override;
    void OnCreated() override;
    void OnDisabled() override;
    void OnUpdate() override;
    void OnFieldsSet() override;

private:
    void Read(const SDL_Event& event);
    void Enter();
    void Insert(std::string_view text);
    void Erase(int direction);
    void Change(std::string value, size_t place);
    void MoveCaret(int direction);
    glm::vec2 CaretPlace() const;
    void Scroll(glm::vec2 caret);
    void ShowValue();

    Field<std::string> _value{this, "Value"};
    Field<Handle<Text>> _text{this, "Text"};
    Field<Handle<SceneObject>> _placeholder{this, "Placeholder", Optional}; // seen while it is empty
    Field<Handle<RectTransform>> _caret{this, "Caret", Optional};
    Field<int> _limit{this, "Limit"}; // characters; 0: none
    Field<bool> _hasLines{this, "HasLines"};

    size_t _place = 0;  // of the caret, in bytes
    glm::vec2 _shift{}; // of a text that is too long
    float _blink = 0;
    Subscription _keyboard;
    Event<> _began;
    Event<const std::string&> _changed, _ended, _entered;
    static inline Handle<InputField> _active;
};

} // namespace Tallow

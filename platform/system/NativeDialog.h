#pragma once
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/scene/Template.h"

namespace Tallow {

struct Finger;

struct NativeDialogButton {
    std::string Label;
    /// Called once the dialog has closed; may be empty.
    std::function<void()> OnPressed;
    bool KeepsOpen = false;
};

/// The system's own question to the player, above everything and through all changes of scenes. It needs
/// nothing of the game and answers however that has locked its input: while one is open, all fingers are its.
/// Of several the newest answers.
///
///     NativeDialog::Show(title, message, {{"Accept", accept}, {"Terms", openTerms, true}});
class NativeDialog : public Component {
public:
    /// With one to three buttons. The first is the main one: it is green, and stands at the right. A template
    /// that extends the plain one may add a picture.
    static NativeDialog& Show(std::string title, std::string message, std::vector<NativeDialogButton> buttons,
                              std::string_view templatePath = "NativeDialog");
    /// The one that answers, or none.
    static NativeDialog* Current();

    const std::string& Title() const { return _title->Value(); }
    const std::string& Message() const { return _message->Value(); }
    /// Without an answer.
    void Close() { Object().Destroy(); }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    void AddButton(NativeDialogButton button, bool isMain);
    void FitButtons();
    void FitMessage();
    void Appear(float seconds);
    void Follow(const Finger& finger);
    Button* ButtonAt(glm::vec2 screenPoint) const;

    Field<Handle<Text>> _title{this, "Title"};
    Field<Handle<Text>> _message{this, "Message"};
    Field<Handle<RectTransform>> _sheet{this, "Sheet"};
    Field<Handle<CanvasGroup>> _fade{this, "Fade"};
    Field<Handle<SceneObject>> _buttons{this, "Buttons"};
    Field<TemplateOf<Button>> _mainButton{this, "MainButton"};
    Field<TemplateOf<Button>> _otherButton{this, "OtherButton"};

    float _age = 0;
    Handle<Button> _pressed;
};

} // namespace Tallow

/*
 * Puts up modal dialogs made from a template, and gives the newest all touches until it is gone.
 * Show fills a copy, fits its sheet to buttons and message, and sets the first frame of its
 * entrance. From then on OnUpdate moves the entrance along and passes touches to Follow. The
 * shared state is the list of open dialogs: OnEnabled appends to it, OnDisabled removes from it,
 * and its last entry is the one that answers.
 */
#include "platform/system/NativeDialog.h"

#include "platform/core/Clock.h"
#include "platform/interface/InputField.h"
#include "platform/interface/Touch.h"
#include "platform/motion/Curve.h"

namespace Tallow {

REGISTER_COMPONENT(NativeDialog);

namespace {

std::vector<NativeDialog*>& OpenDialogs() {
    // Never freed, so that a dialog disabled while the program's statics are being destroyed still
    // finds the list.
    static auto& dialogs = *new std::vector<NativeDialog*>;
    return dialogs;
}

} // namespace

NativeDialog& NativeDialog::Show(std::string title, std::string message,
                                 std::vector<NativeDialogButton> buttons, std::string_view templatePath) {
    if (buttons.empty() || buttons.size() > 3) throw ArgumentError("buttons");
    auto& dialog = PartOfCopy<NativeDialog>(Instantiate(templatePath));
    dialog.Object().KeepAcrossScenes();
    dialog._title->SetValue(std::move(title));
    dialog._message->SetValue(std::move(message));
    // Added from last to first, so that the main button becomes the last child of the row. The
    // test comes before the decrement, so the unsigned index is never used after wrapping.
    for (size_t i = buttons.size(); i-- > 0;) dialog.AddButton(std::move(buttons[i]), i == 0);
    // The buttons may widen the sheet, so the message is measured only after them.
    dialog.FitButtons();
    dialog.FitMessage();
    dialog.Appear(0);
    return dialog;
}

NativeDialog* NativeDialog::Current() { return OpenDialogs().empty() ? nullptr : OpenDialogs().back(); }

void NativeDialog::AddButton(NativeDialogButton button, bool isMain) {
    Button& shown = (isMain ? _mainButton : _otherButton)->Instantiate(*_buttons);
    shown.Object().GetInChildren<Text>()->SetValue(button.Label);
    shown.Clicked() += [this, button = std::move(button)] {
        if (!button.KeepsOpen) Close();
        if (button.OnPressed) button.OnPressed();
    };
}

/// All are as wide as the longest label asks for, and the sheet makes room for them as far as it can.
void NativeDialog::FitButtons() {
    constexpr float WidestSheet = 1700;
    const auto buttons = _buttons->Children();
    const float count = float(buttons.size()), gaps = _buttons->Get<LinearLayout>()->Spacing() * (count - 1);
    const float frame = _sheet->Size().x - RectTransform::Of(**_buttons).Size().x;
    // Starting from 0, short labels leave the template's width as it is; only the limit below can
    // make a button narrower.
    float lacking = 0;
    for (const Text* label : _buttons->GetAllInChildren<Text>())
        lacking = std::max(lacking, label->Wanted(0).Preferred - label->Rectangle().Size().x);
    // With two buttons of 400, a gap of 40, a frame of 100 and a label lacking 500, 900 is wanted
    // but (1700 - 100 - 40) / 2 = 780 is given, and the sheet becomes 1700 wide.
    const float width =
        std::min(RectTransform::Of(*buttons[0]).Size().x + lacking, (WidestSheet - frame - gaps) / count);
    for (SceneObject* button : buttons) RectTransform::Of(*button).SetWidth(width);
    _sheet->SetWidth(std::max(_sheet->Size().x, width * count + gaps + frame));
}

/// The sheet grows with its message as far as any screen allows; then the letters shrink.
void NativeDialog::FitMessage() {
    constexpr float Tallest = 940;
    const float lacking = _message->Wanted(1).Preferred - _message->Rectangle().Size().y;
    _sheet->SetHeight(std::min(_sheet->Size().y + std::max(lacking, 0.f), Tallest));
}

void NativeDialog::Appear(float seconds) {
    constexpr float Duration = 0.25f, FirstScale = 0.8f;
    _age += seconds;
    // Held at 1, so every later frame sets the same final look. OutBack overshoots on its way: the
    // sheet grows a little past full size and settles back.
    const float share = std::min(_age / Duration, 1.f);
    _fade->SetAlpha(Eased(Ease::OutQuad, share));
    _sheet->Object().SetLocalScale(glm::vec3(glm::mix(FirstScale, 1.f, Eased(Ease::OutBack, share))));
}

void NativeDialog::OnEnabled() {
    // Asked before this dialog joins the list, so the answer is the one underneath, not this one.
    if (NativeDialog* below = Current())
        Object().Get<Canvas>()->SetSortingOrder(below->Object().Get<Canvas>()->SortingOrder() + 1);
    OpenDialogs().push_back(this);
    InputField::LeaveUnlessOn(nullptr);
    Touch::SetWithheld(true);
}

void NativeDialog::OnDisabled() {
    std::erase(OpenDialogs(), this);
    Touch::SetWithheld(!OpenDialogs().empty());
}

void NativeDialog::OnUpdate() {
    Appear(Clock::UnscaledDeltaTime()); // the game may stand still
    if (Current() == this && !Touch::Withheld().empty()) Follow(Touch::Withheld().front());
}

void NativeDialog::Follow(const Finger& finger) {
    // A touch that begins beside the buttons clears what was pressed before.
    if (finger.Phase == TouchPhase::Began && (_pressed = ButtonAt(finger.Position)))
        _pressed->OnPointerDown({});
    if (finger.Phase < TouchPhase::Ended || !_pressed) return;
    // Forgotten before the button is told, since a click may close the dialog. A touch that is
    // cancelled, or lifted elsewhere, releases the button without a click.
    Button& button = *std::exchange(_pressed, nullptr);
    button.OnPointerUp({});
    if (finger.Phase == TouchPhase::Ended && ButtonAt(finger.Position) == &button) button.OnPointerClick({});
}

Button* NativeDialog::ButtonAt(glm::vec2 screenPoint) const {
    std::vector<PointerHit> hits;
    Object().Get<Canvas>()->FindHits(screenPoint, hits);
    // Only the first hit counts; one on a label leads up to its button.
    return hits.empty() ? nullptr : hits.front().Object->GetInParents<Button>();
}

} // namespace Tallow

/*
 * Puts translated texts into text components at their start and again at each change of language.
 * The plain component takes its key from the authored text and must remember it, since the
 * translation overwrites it; the other has its key in a field and may pass the translation through
 * a function that fills in values.
 */
#include "framework/localization/AutoLocalizer.h"
#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationService.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(AutoLocalizer);
REGISTER_COMPONENT(UiLocale);

using LocalizationExtensions::Localize;

void AutoLocalizer::OnCreated() {
    // The bound method is virtual, so UiLocale gets the event through its own override without
    // subscribing again.
    EventsBus::Subscribe<ChangeCurrentLanguageEvent>(Bind(this, &AutoLocalizer::OnLanguageChanged));
}

Text& AutoLocalizer::Target() {
    if (!*_text) _text = Object().Get<Text>();
    if (!*_text) throw InvalidOperationError(Object().Path() + " has no text to localise");
    return **_text;
}

void AutoLocalizer::OnStarted() {
    _oldKey = Target().Value();
    Localize(Target());
}

void AutoLocalizer::OnLanguageChanged() {
    if (_oldKey) SetText(Localize(*_oldKey));
}

void UiLocale::OnChecked(std::vector<std::string>& mistakes) {
    if (!_key->empty() && LocalizationContainer::Lacks(*_key))
        mistakes.push_back("There is no text " + *_key);
}

void UiLocale::OnStarted() {
    // With values set before the start, the text has already been shown.
    if (!_fill) Show();
}

void UiLocale::UpdateKey(std::string key) {
    _key = std::move(key);
    // Must go before the text is shown, or the old key's values would be filled into the new text.
    _fill = nullptr;
    Show();
}

void UiLocale::Show() {
    std::string text = Localize(*_key);
    SetText(_fill ? _fill(text) : text);
}

void UiLocale::OnLanguageChanged() {
    QLog::LoggerOf<"UiLocale">().Info(*_key + " : " + Localize(*_key));
    Show();
}

} // namespace Tallow

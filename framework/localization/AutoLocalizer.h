#pragma once
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Text.h"
#include "platform/interface/Text.h"

namespace Tallow {

/// Shows a text in the player's language, also when that changes. The text was authored as its key.
class AutoLocalizer : public Component {
public:
    /// Shows a text as it is.
    void SetText(std::string text) { Target().SetValue(std::move(text)); }

    void OnCreated() override;
    void OnStarted() override;

protected:
    virtual void OnLanguageChanged();

private:
    Text& Target();
    Field<Handle<Text>> _text{this, "Text", Optional}; // the one on its object, if none is named
    std::optional<std::string> _oldKey;                // none before the start
};

/// The same for a key of its own, whose text may have places for values.
class UiLocale : public AutoLocalizer {
public:
    const std::string& Key() const { return *_key; }
    /// Shows another key, without values.
    void UpdateKey(std::string key);
    /// Fills the places {0}, {1}, ... of the text.
    template <class... Values>
    void SetParams(const Values&... values) {
        _fill = [=](const std::string& text) { return Format(text, values...); };
        Show();
    }

    void OnChecked(std::vector<std::string>& mistakes) override;
    void OnStarted() override;

protected:
    void OnLanguageChanged() override;

private:
    void Show();
    Field<std::string> _key{this, "Key"};
    std::function<std::string(const std::string&)> _fill;
};

} // namespace Tallow

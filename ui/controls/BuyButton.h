#pragma once

#include "platform/interface/Text.h"
#include "toolkit/controls/CustomButton.h"

namespace Tallow {

struct BuyButtonData {
    bool Active = false;
    std::string Text;
    int Price = 0;
};

/// A button that says what it sells and for how much gold.
class BuyButton : public Component {
public:
    void Init(Delegate<void()> onClick) { _button->AddListener(std::move(onClick)); }
    /// One that isn't active is not there at all.
    virtual void SetContent(const BuyButtonData& data);
    /// Forgets its listeners; the button stays.
    void Destroy() { _button->ClearListeners(); }

protected:
    Field<Handle<Text>> description{this, "Description"}, price{this, "Price"};

private:
    Field<Handle<CustomButton>> _button{this, "Button"};
};

/// One that shows only its words, and large, when the thing is free.
class AdvanceBuyButton : public BuyButton {
public:
    void SetContent(const BuyButtonData& data) override;

private:
    Field<Handle<SceneObject>> _icon{this, "Icon"};
    Field<Handle<Text>> _bigDescription{this, "BigDescription"};
};

} // namespace Tallow

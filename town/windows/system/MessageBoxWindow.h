/*
 * Splits a message box into a model, which resolves keys, and a view, which shows
 * MessageBoxWindowViewData. Refuse and Confirm differ only in the listener they pass to Answer,
 * which does the hiding and the call.
 */
#pragma once
#include "platform/interface/Text.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct MessageBoxWindowViewData {
    std::string TitleText, MessageText, RefuseButtonText, ConfirmButtonText;
    Delegate<void()> OnRefuseListener, OnConfirmListener;
    bool NeedOkButton = false, NeedNoButton = false;
};

/// A title, a message and up to two answers. It closes before the answer is told.
class MessageBoxWindowView : public BaseWindowViewWithData<MessageBoxWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/MessageBoxWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    // Reads viewData at the press, so a handler bound once in OnAwake calls the listener of the
    // data now shown.
    void Refuse() { Answer(viewData.OnRefuseListener); }
    void Confirm() { Answer(viewData.OnConfirmListener); }
    // By value: hiding comes before the call, and a reference into viewData would need the view to
    // outlast it.
    void Answer(Delegate<void()> listener);

    Field<Handle<Text>> _titleLabel{this, "Title"};
    Field<Handle<Text>> _messageLabel{this, "Message"};
    Field<Handle<Text>> _refuseButtonText{this, "RefuseText"};
    Field<Handle<Text>> _confirmButtonText{this, "ConfirmText"};
    Field<Handle<CustomButton>> _cancelButton{this, "CancelButton"};
    Field<Handle<CustomButton>> _yesButton{this, "YesButton"};
};

class MessageBoxWindowModel
    : public BaseWindowModelWithData<MessageBoxWindowModelData, MessageBoxWindowView> {
    void Init() override;
};

} // namespace Tallow

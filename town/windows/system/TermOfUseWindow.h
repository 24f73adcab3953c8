/*
 * Declares a window's texts, its view and its model. The texts go down from the model to the view
 * through viewData, and taps come back up as events, so the view needs to know nothing of pages or
 * connections.
 */
#pragma once
#include "platform/interface/Text.h"
#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct TermOfUseWindowData {
    std::string HeaderText, MessageText, BuildVersionText, TermOfUseText, PolicyText, RemoveProfileText;
};

/// The version, the small print, and the way to delete the account. However it is left, the settings come
/// back.
class TermOfuseWindowView : public BaseWindowViewWithData<TermOfUseWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/TermOfUseWindow";

    Event<> OnTermOfUse, OnPolicy, OnRemoveProfile;

private:
    void OnAwake() override;
    void OnShow() override;
    // The tap only starts the task and doesn't wait for it; the view's own tasks carry it through
    // the pause.
    void HideTap_Handler() override { Tasks().Run(ReturnToSettings()); }
    Task<> ReturnToSettings();

    Field<Handle<Text>> _headerText{this, "Header"}, _messageText{this, "Message"},
        _buildVersionLabel{this, "Version"};
    Field<Handle<Text>> _termOfUseLabel{this, "TermOfUseLabel"}, _policyLabel{this, "PolicyLabel"},
        _removeProfileLabel{this, "RemoveProfileLabel"};
    Field<Handle<CustomButton>> _termOfUseButton{this, "TermOfUseButton"},
        _policyButton{this, "PolicyButton"}, _removeProfileButton{this, "RemoveProfileButton"};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

class TermOfUseWindowModel : public BaseWindowModelWithoutData<TermOfuseWindowView> {
    void Init() override;
    void Show() override;
    void Hide() override;
    void OnRemoveProfileButtonListener();

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    // One entry for each of the view's three events, held from Show to Hide.
    std::vector<Subscription> _subscriptions;
};

} // namespace Tallow

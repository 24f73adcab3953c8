/*
 * Declares a window with two panes, the topic list and the feedback form, which lie side by side
 * and are moved together by one share from 0 to 1. The model supplies the topics and callbacks,
 * and the view keeps its rows to fill them again.
 */
#pragma once
#include "data/config/packs/HelpSystemConfig.h"
#include "framework/localization/AutoLocalizer.h"
#include "platform/motion/Tween.h"
#include "town/help/HelpWindowData.h"
#include "town/help/SendFeedBackComponent.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// A topic in the list.
class HelpItem : public Component {
public:
    // Can be called again on the same row: the new action replaces the old one.
    void Init(const HelpItemData& data, Delegate<void(int)> action);

private:
    Field<Handle<UiLocale>> _text{this, "Text"};
    Field<Handle<CustomButton>> _button{this, "Button"};
};

// Both delegates may be empty. SendFeedback is emptied when the window finishes; OnDelivered is
// passed on to the form.
struct HelpWindowViewData {
    std::vector<HelpItemData> Datas;
    Delegate<void(bool)> SendFeedback;
    int SelectedTopic = 0;
    Delegate<void(bool)> OnDelivered;
};

/// The topics that the player can write to us about; a tap on one slides its form in.
class HelpWindowView : public BaseWindowViewWithData<HelpWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/HelpWindowView";

private:
    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void HideTap_Handler() override {}

    void DrawTopics();
    void OpenTopic(int topicId);
    void BackToTopics();
    void ShowHeader(const std::string& key, bool isForm);
    /// 0: the list is seen; 1: the form.
    void Place(float share);
    void SlideTo(float share);
    void Finish(bool isSent);

    Field<Handle<SceneObject>> _rootObjects{this, "Rows"};
    Field<Handle<RectTransform>> _scrollList{this, "List"};
    Field<Handle<SendFeedBackComponent>> _feedBackComponent{this, "Form"};
    Field<Handle<CustomButton>> _contactUsButton{this, "Back"};
    Field<Handle<UiLocale>> _header{this, "Header"};
    // Grows when there are more topics than rows; the view fills the rows it has before it makes
    // new ones.
    std::vector<Handle<HelpItem>> _itemsList;
    // Where the panes stand now, also amid a slide.
    float _share = 0;
    Tween _slide;
};

class HelpWindowModel : public BaseWindowModelWithData<HelpSystemWindowModelData, HelpWindowView> {
    void Init() override;
};

} // namespace Tallow

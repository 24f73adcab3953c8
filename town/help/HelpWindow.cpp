/*
 * Shows the help topics as a list and slides the feedback form in when one is chosen. The model
 * copies the topics and the caller's callbacks into viewData; OpenTopic sets up the form and
 * BackToTopics returns to the list. A sent message and the close button both end in Finish, which
 * hides the window and tells the caller the result.
 */
#include "town/help/HelpWindow.h"

#include "data/config/DataHolder.h"
#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(HelpItem);
REGISTER_COMPONENT(HelpWindowView);

void HelpWindowModel::Init() {
    BaseWindowModelWithData::Init();
    const auto config = DataHolder::Instance().TryGetData<HelpSystemConfig>();
    if (!config) throw NotFoundError("Help system config not loaded!");
    viewData = {config->Topics, modelData.SendFeedback, modelData.SelectedTopic, modelData.OnDelivered};
}

void HelpItem::Init(const HelpItemData& data, Delegate<void(int)> action) {
    _text->UpdateKey(data.TopicNameKey);
    // Rows are used again at each DrawTopics; without this a tap would also run the listeners of
    // earlier draws.
    _button->ClearListeners();
    _button->AddListener([action, topicId = data.TopicId] { action(topicId); });
}

void HelpWindowView::OnAwake() {
    _contactUsButton->AddListener(Bind(this, &HelpWindowView::BackToTopics));
    _feedBackComponent->OnSentFeedback += [this](bool isSent) {
        if (isSent) Finish(true); // else it stays open with his text
    };
    OverrideCloseButtonHandler([this] { Finish(false); });
}

void HelpWindowView::OnShow() {
    BaseWindowView::OnShow();
    DrawTopics();
    // A slide left from the last show would otherwise move the list away again after Place(0).
    _slide.Kill();
    Place(0);
    if (viewData.SelectedTopic > 0) OpenTopic(viewData.SelectedTopic);
}

void HelpWindowView::OnHide() {
    BaseWindowView::OnHide();
    _feedBackComponent->DeactivateInputFields();
    // Otherwise a late answer would call Finish on a hidden window.
    _feedBackComponent->StopWaiting();
}

void HelpWindowView::DrawTopics() {
    ShowHeader("help_window_title_key", false);
    for (size_t i = 0; i < viewData.Datas.size(); ++i) {
        if (i == _itemsList.size())
            _itemsList.emplace_back(&EngineExtensions::InstantiateFromResources<HelpItem>(
                *_rootObjects, "Map/UI/Items/HelpItem"));
        _itemsList[i]->Init(viewData.Datas[i], Bind(this, &HelpWindowView::OpenTopic));
    }
}

void HelpWindowView::OpenTopic(int topicId) {
    const auto topic = std::ranges::find(viewData.Datas, topicId, &HelpItemData::TopicId);
    if (topic == viewData.Datas.end()) return;
    ShowHeader(topic->TopicNameKey, true);
    _feedBackComponent->Init(topicId, viewData.OnDelivered);
    SlideTo(1);
}

void HelpWindowView::BackToTopics() {
    DrawTopics();
    _feedBackComponent->DeactivateInputFields();
    SlideTo(0);
}

void HelpWindowView::ShowHeader(const std::string& key, bool isForm) {
    _header->UpdateKey(key);
    closeButton->Object().SetActive(!isForm);
    _contactUsButton->Object().SetActive(isForm);
}

void HelpWindowView::Place(float share) {
    _share = share;
    const float width = _scrollList->Size().x;
    // At a width of 800 and a share of 0.25 the list is at -200 and the form at 600, edge to edge.
    _scrollList->SetPosition({-width * share, 0});
    _feedBackComponent->Rect().SetPosition({width * (1 - share), 0});
}

void HelpWindowView::SlideTo(float share) {
    _slide.Kill();
    // Starts from the current share, so turning back midway doesn't jump.
    _slide = Tween::Value(_share, share, 0.3f, Bind(this, &HelpWindowView::Place)).SetTarget(*this);
}

void HelpWindowView::Finish(bool isSent) {
    // Taken out before the window hides, so that a second Finish finds it empty and the caller
    // hears one result.
    const Delegate<void(bool)> caller = std::exchange(viewData.SendFeedback, {});
    HideClick_Handler();
    if (caller) caller(isSent);
}

} // namespace Tallow

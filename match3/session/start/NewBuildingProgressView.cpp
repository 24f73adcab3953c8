/*
 * Draws a bar of level marks and moves its slider as levels are done. Init comes first: it sizes
 * the slider, stores Value and builds the marks. AnimateProgress then raises the slider and stirs
 * the present at the mark reached. Value also gates the window events, which are subscribed at
 * creation but play nothing while it is -1.
 */
#include "match3/session/start/NewBuildingProgressView.h"

#include "framework/events/EventsBus.h"
#include "framework/helpers/EngineExtensions.h"
#include "platform/core/Waits.h"
#include "platform/motion/Tween.h"
#include "ui/windows/IWindowModel.h"

namespace Tallow {

REGISTER_COMPONENT(NewBuildingProgressLevelItem);
REGISTER_COMPONENT(NewBuildingProgressView);

void NewBuildingProgressLevelItem::Init(int levelNum, bool isPresent) {
    _level = levelNum + 1;
    _isPresent = isPresent;
    _levelNumText->SetValue(std::to_string(_level));
    HideCheckBox();
    DrawPresent(isPresent);
    DrawLine(isPresent);
}

void NewBuildingProgressLevelItem::DrawPresent(bool isPresent) {
    _present->SetActive(isPresent);
    _plate->SetActive(isPresent);
}

void NewBuildingProgressLevelItem::ShowCheckBox() {
    _checkBox->SetActive(true);
    _plate->SetActive(false);
    DrawLine(true);
}

void NewBuildingProgressLevelItem::DrawLevel(int level) {
    _levelNumText->SetValue(std::to_string(level));
    _plate->SetActive(true);
    DrawLine(true);
}

Task<> NewBuildingProgressLevelItem::BlamePresent() {
    co_await NextLateUpdate();
    _animator->Play("BlamePresent");
}

Task<> NewBuildingProgressLevelItem::GetPresentAwatable() {
    // Copied into the coroutine before the wait, because the item and its fields may be gone when
    // the animation ends.
    const Handle<SceneObject> present = *_present;
    co_await EngineExtensions::PlayAwaitable(&**_animator, "GetPresent");
    if (present) present->SetActive(false);
}

void NewBuildingProgressView::OnCreated() {
    EventsBus::Subscribe<OpenWindowEvent>(Bind(this, &NewBuildingProgressView::OnOpenWindow));
    EventsBus::Subscribe<FocusWindowEvent>(Bind(this, &NewBuildingProgressView::OnFocusWindow));
}

void NewBuildingProgressView::Init(int value, int maxValue, const std::vector<bool>& presents) {
    EngineExtensions::ResetUIStretch(RectTransform::Of(Object()));
    // The marks share the height; half a step at each end puts every one where the bar stops for it.
    const float padding = RectTransform::Of(_itemsGroup->Object()).Size().y / float(maxValue + 1) / 2;
    // With a height of 500 and a maxValue of 4, a step is 100 and the padding 50. Equal shares of
    // the remaining 400 are centred at 100, 200, 300 and 400, where the slider stands for 1 to 4.
    _itemsGroup->SetPadding({.Top = padding, .Bottom = padding});
    _slider->SetRange(0, float(maxValue + 1));
    _slider->SetValue(float(value));
    Value = value;

    // The vector needs at least maxValue + 2 entries, since entry n belongs to level n and entry 0
    // is not read. A shorter one throws here, before BuildItems indexes it unchecked.
    _topLevel->Init(maxValue, presents.at(size_t(maxValue + 1)));
    // Has to follow Init, which hides the plate and narrows the line when there is no present.
    _topLevel->DrawLevel(maxValue + 1);
    BuildItems(maxValue, presents);
}

void NewBuildingProgressView::BuildItems(int count, const std::vector<bool>& presents) {
    ItemsActivator::Activate(Items, count, [this] {
        return &EngineExtensions::InstantiateFromResources<NewBuildingProgressLevelItem>(
            &_itemsGroup->Object(), "Map/UI/NewBuildingProgressView/LevelItem");
    });
    for (int i = 0; i < count; ++i) {
        NewBuildingProgressLevelItem& mark = *Items[size_t(i)];
        const bool hasPresent = presents[size_t(i + 1)], isPassed = i < Value;
        // With Value 2, marks 0 and 1 are passed and lose their present, so ReachedMark skips them
        // later. For a lower mark's present to stir, Init must have been given less than that
        // mark's level.
        mark.Init(i, hasPresent && !isPassed);
        if (hasPresent && isPassed) mark.ShowCheckBox();
        // Each mark goes in front of those before it, so level 1 ends up last among them.
        mark.Object().SetSiblingIndex(0);
    }
}

Task<> NewBuildingProgressView::AnimateProgress(int value, int maxValue) {
    // Goes empty if the view is destroyed while the bar rises, and then no member is touched.
    const Handle<NewBuildingProgressView> self = this;
    Value = value;
    // Value 3 rises from 2, and value 0 stays at 0.
    const float from = float(std::max(value - 1, 0));
    _slider->SetValue(from);
    const Tween rise =
        Tween::Value(from, float(value), 0.5f, Bind(&**_slider, &Slider::SetValue)).SetTarget(*this);
    co_await rise.Over();
    if (auto* mark = self ? ReachedMark(maxValue) : nullptr) mark->AimatePresent();
}

NewBuildingProgressLevelItem* NewBuildingProgressView::ReachedMark(int maxValue) const {
    if (Value == maxValue + 1) return &**_topLevel;
    for (const auto& mark : Items)
        if (mark->Present() && mark->Level() == Value) return &*mark;
    return nullptr;
}

void NewBuildingProgressView::OnOpenWindow(const OpenWindowEvent& event) {
    if (Value == -1 || !event.WindowModel->Is<StartLevelWindowModel>()) return;
    animator->Play("Show");
    event.WindowModel->OnHide_Event += Bind(this, &NewBuildingProgressView::Hide);
}

void NewBuildingProgressView::OnFocusWindow(const FocusWindowEvent& event) {
    if (Value != -1 && event.WindowModel->Is<StartLevelWindowModel>())
        animator->Play(event.Focus ? "Show" : "Hide");
}

} // namespace Tallow

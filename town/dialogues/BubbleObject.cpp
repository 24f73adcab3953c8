/*
 * Every way of showing ends in the plain Show, which drops the running tasks and starts Showing
 * anew. Showing plays the clip, waits and goes on to CloseBubble; Hide can jump there early or
 * skip the animation. OnHidden is the common end, where the bubble is switched off and the
 * callback leaves.
 */
#include "town/dialogues/BubbleObject.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Waits.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "town/dialogues/DialogueViews.h"

namespace Tallow {

REGISTER_COMPONENT(BubbleObject);
REGISTER_COMPONENT(TextDialogue);
REGISTER_COMPONENT(ImageDialogue);

void BubbleObject::Show(const DialogueData& data, Delegate<void()> callback) {
    Init(data);
    Show({data.Position.ToVector2(), 0}, data.Time, std::move(callback));
}

void BubbleObject::Show(const glm::vec3& position, float seconds, Delegate<void()> callback) {
    // A callback still waiting from an earlier showing is replaced here and won't be called.
    _onHideCallback = std::move(callback);
    Object().SetPosition(position);
    _hideInSeconds = seconds;
    Show();
}

void BubbleObject::Show() {
    Object().SetActive(true);
    Tasks().Clear(); // the time of an earlier showing is no longer up
    _closing = false;
    Tasks().Run(Showing(_hideInSeconds));
}

void BubbleObject::Hide(bool withAnimation, bool withCallback) {
    // A bubble that is already off does nothing, and its callback isn't called either.
    if (!Object().IsActive()) return;
    // Stops the timed closing, which would otherwise run on beside this one.
    Tasks().Clear();
    if (withAnimation)
        Tasks().Run(CloseBubble());
    else
        OnHidden(withCallback);
}

Task<> BubbleObject::Showing(float seconds) {
    AnimateBubble(false);
    co_await Seconds(seconds);
    co_await CloseBubble();
}

Task<> BubbleObject::CloseBubble() {
    AnimateBubble(true);
    _closing = true;
    // At speed -1 the clip takes its full length to run back, so the bubble is switched off just
    // as it ends.
    co_await Seconds(_bubbleAnimation->GetClip()->Length);
    OnHidden(true);
}

void BubbleObject::AnimateBubble(bool isReversed) {
    _bubbleAnimation->SetSpeed(isReversed ? -1 : 1);
    _bubbleAnimation->Play();
}

void BubbleObject::OnHidden(bool withCallback) {
    Object().SetActive(false);
    _closing = false;
    // The member is emptied before the call, so the callback runs once and may itself show the
    // bubble with a new one.
    if (const auto callback = std::exchange(_onHideCallback, nullptr); withCallback) callback();
}

void TextDialogue::Init(const DialogueData& data) {
    // A right-oriented line gets -1 on x, any other 1; y stays 1.
    WriteIntoBubble(Object(), **_messageText,
                    {LocalizationExtensions::Localize(data.Data), {data.RightOriented ? -1 : 1, 1}});
}

void ImageDialogue::Init(const DialogueData& data) {
    _image->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(data.Data));
    _image->SetNativeSize();
}

} // namespace Tallow

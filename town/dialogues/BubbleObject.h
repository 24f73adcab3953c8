#pragma once
#include "data/config/DialogueData.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/ClipPlayer.h"

namespace Tallow {

/// A speech bubble that times itself: it opens, stays, closes by the same clip backwards, and calls back.
class BubbleObject : public Component {
public:
    void Show(const DialogueData& data, Delegate<void()> callback);
    void Show(const glm::vec3& position, float seconds, Delegate<void()> callback);
    void Show();
    /// After an animation the callback comes in any case.
    void Hide(bool withAnimation, bool withCallback);
    bool Closing() const { return _closing; }

protected:
    virtual void Init(const DialogueData&) {}

private:
    Task<> Showing(float seconds);
    Task<> CloseBubble();
    void AnimateBubble(bool isReversed);
    void OnHidden(bool withCallback);

    Field<Handle<ClipPlayer>> _bubbleAnimation{this, "BubbleAnimation"};
    Field<float> _hideInSeconds{this, "HideInSeconds", 3};
    Delegate<void()> _onHideCallback;
    bool _closing = false;
};

class TextDialogue : public BubbleObject {
    void Init(const DialogueData& data) override;

    Field<Handle<Text>> _messageText{this, "MessageText"};
};

class ImageDialogue : public BubbleObject {
    void Init(const DialogueData& data) override;

    Field<Handle<Image>> _image{this, "Image"};
};

} // namespace Tallow

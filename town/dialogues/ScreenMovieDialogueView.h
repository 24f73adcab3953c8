#pragma once
#include "framework/commands/Commands.h"
#include "platform/motion/Skeleton.h"
#include "toolkit/controls/CustomButton.h"
#include "town/dialogues/DialogueViews.h"

namespace Tallow {

struct TypeCommandData {
    Handle<Tallow::Text> TextSource;
    std::string Text;
    float Speed = 25; // steps a second
};

/// Types a text into a label, one to three characters at a step. The token ends it where it is.
class TypeTextCommand : public BaseAwaitableCommandWithData<TypeCommandData> {
public:
    Task<> ExecuteAwaitable(std::stop_token token) override;
};

/// Hazel's portrait with a bubble, over the whole screen. The tokens are those of its pages.
class ScreenMovieDialogueView : public BaseDialogueView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Dialogues/ScreenMovieDialogueView";
    static constexpr const char* ParentPath = "ScreenSpaceUI";

    /// The first page.
    void SetData(std::string text) { _pageText = std::move(text); }
    void SetSkipCallback(Delegate<void()> callback);
    void SwitchTextAsync(std::string text, std::stop_token token);

    Task<> ShowAwaitable(std::stop_token token) override;
    void OnCreated() override;
    void OnDisabled() override { Tasks().Clear(); }

private:
    /// As large as the whole page allows: no letter changes its size while the others are typed.
    void FitType();
    Task<> SwitchText(std::string text, std::stop_token token);
    Task<> ShowBubble(std::stop_token token);
    Task<> Speak(std::stop_token token);

    Field<Handle<CustomButton>> _skipButton{this, "SkipButton"};
    Field<Handle<Text>> _text{this, "Text"};
    Field<std::string> _showBubbleAnimation{this, "ShowBubbleAnimation", "ShowBubble"};
    Field<std::string> _hideBubbleAnimation{this, "HideBubbleAnimation", "HideBubble"};
    Field<Handle<Skeleton>> _portrait{this, "Portrait"};
    Field<std::string> _talkingClip{this, "TalkingClip"}, _silentClip{this, "SilentClip"};
    std::string _pageText;
    float _largestType = 0;
};

} // namespace Tallow

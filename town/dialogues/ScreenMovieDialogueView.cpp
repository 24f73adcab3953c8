/*
 * Shows pages of text in a bubble beside a portrait, typing each one while the talking clip plays.
 * The first page comes through ShowAwaitable and later ones through SwitchText; both go on to
 * ShowBubble, which starts Speak as a separate task, so they end when the bubble is in and not
 * when the typing is done. `_pageText` carries the page between these steps.
 */
#include "town/dialogues/ScreenMovieDialogueView.h"

#include "framework/helpers/EngineExtensions.h"
#include "platform/core/Clock.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {

REGISTER_COMPONENT(ScreenMovieDialogueView);

/// Where the UTF-8 character that begins at `index` ends.
static size_t AfterCharacter(const std::string& text, size_t index) {
    // Steps over the lead byte, then over continuation bytes (10xxxxxx), so a two-byte character
    // at 0 gives 2.
    do ++index;
    while (index < text.size() && (text[index] & 0xC0) == 0x80);
    return index;
}

Task<> TypeTextCommand::ExecuteAwaitable(std::stop_token token) {
    // After a slow frame several steps are due at once, since the page stays no longer for it.
    const double delay = std::ceil(1000 / data.Speed) / 1000;
    // The delay is rounded up to whole milliseconds: 25 steps a second give 0.04 s, 30 give 0.034
    // s.
    double due = Clock::RealTime() + delay;
    for (size_t typed = 0; typed < data.Text.size();) {
        if (!co_await Quietly(Until([&] { return Clock::RealTime() >= due; }, token)) || !data.TextSource)
            co_return;
        // If 0.1 s pass at a delay of 0.04, the steps due at 0.04 and 0.08 both run and the next
        // is due at 0.12.
        for (; due <= Clock::RealTime(); due += delay)
            for (int count = Random::Looks().Next(1, 4); count > 0 && typed < data.Text.size(); --count)
                typed = AfterCharacter(data.Text, typed);
        data.TextSource->SetValue(data.Text.substr(0, typed));
    }
}

void ScreenMovieDialogueView::OnCreated() {
    BaseDialogueView::OnCreated();
    _largestType = _text->Size();
}

void ScreenMovieDialogueView::SetSkipCallback(Delegate<void()> callback) {
    // The view is reused, so without this the callbacks of earlier dialogues would be called too.
    _skipButton->ClearListeners();
    _skipButton->AddListener(std::move(callback));
}

Task<> ScreenMovieDialogueView::ShowAwaitable(std::stop_token token) {
    Object().SetActive(true);
    _text->SetValue("");
    _portrait->SetClip(*_silentClip, true);
    // No token is passed, so a skip doesn't shorten the entrance, only the bubble after it.
    co_await EngineExtensions::PlayAwaitable(*_animator, _appearAnimation);
    co_await ShowBubble(token);
    if (token.stop_requested()) _animator->Play(*_showBubbleAnimation, 1);
}

void ScreenMovieDialogueView::SwitchTextAsync(std::string text, std::stop_token token) {
    Tasks().Run(SwitchText(std::move(text), std::move(token)));
}

Task<> ScreenMovieDialogueView::SwitchText(std::string text, std::stop_token token) {
    co_await EngineExtensions::PlayAwaitable(*_animator, _hideBubbleAnimation, 0, token);
    if (token.stop_requested()) co_return;
    _pageText = std::move(text);
    co_await ShowBubble(token);
}

void ScreenMovieDialogueView::FitType() {
    // Starts from the original size again, or a long page would leave the next one small.
    _text->SetSize(_largestType);
    _text->SetValue(_pageText);
    _text->SetSize(_text->Mesh().size);
}

Task<> ScreenMovieDialogueView::ShowBubble(std::stop_token token) {
    FitType();
    _text->SetValue("");
    Audio->Execute<PlayEffectCommand>(AudioClipNames::MovieDialogueAppear);
    co_await EngineExtensions::PlayAwaitable(*_animator, _showBubbleAnimation, 0, token);
    Tasks().Run(Speak(token));
}

Task<> ScreenMovieDialogueView::Speak(std::stop_token token) {
    _portrait->SetClip(*_talkingClip, true);
    co_await CommandsExecuter::ExecuteAwaitable<TypeTextCommand>(TypeCommandData{*_text, _pageText}, token);
    _portrait->SetClip(*_silentClip, true);
}

} // namespace Tallow

#pragma once
#include "data/config/DialogueData.h"
#include "town/dialogues/DialogueViews.h"
#include "town/dialogues/ScreenMovieDialogueView.h"

namespace Tallow {

class ICamerasContainer;
class InputSystem;

/// One dialogue: built, shown, hidden once. Its display is ended by dropping the task.
class IDialogueModel : public Trackable, public IDependent {
public:
    virtual ~IDialogueModel() = default;

    void SetPlayerName(std::string name) { _playerName = std::move(name); }
    void Init(DialogueData dialogue);
    /// Until its time is up.
    virtual Task<> ShowAwaitable();
    virtual Task<> HideAwaitable(bool immediately);
    /// Off the screen within this call, whatever it was doing.
    virtual void Dismiss();
    bool Hiding() const { return _hiding; }

protected:
    /// Takes its view, and gives it what to show.
    virtual BaseDialogueView& InitDialogueView() = 0;
    /// The text of a key, with the player's name in it.
    std::string Line(const std::string& key) const;

    Dependency<DialogueViewsContainer> Views{this};
    DialogueData data;

private:
    Handle<BaseDialogueView> _dialogueView;
    std::string _playerName;
    bool _hiding = false;
};

/// A line in a bubble of the world.
class TextDialogueModel : public IDialogueModel {
    BaseDialogueView& InitDialogueView() override;
    /// As the lines at its place ask, unless only one side of the tip has room for it.
    bool ReachesLeft(float tip) const;

    Dependency<ICamerasContainer> Cameras{this};
};

/// A picture in a bubble of the world.
class ImageDialogueModel : public IDialogueModel {
    BaseDialogueView& InitDialogueView() override;
};

/// Hazel speaks to the player, page by page; a tap ends one page. Meanwhile she is gone from the town.
class ScreenDialogueModel : public IDialogueModel {
public:
    ScreenDialogueModel();

    Task<> ShowAwaitable() override;
    /// Always with its animation.
    Task<> HideAwaitable(bool immediately) override;
    void Dismiss() override;

private:
    BaseDialogueView& InitDialogueView() override;
    Task<> WaitDialogueTime();
    void SkipCurrentText() { _page.request_stop(); }
    void GiveGirlBack();

    Dependency<InputSystem> Input;
    Handle<ScreenMovieDialogueView> _movie;
    std::vector<std::string> _texts; // keys
    std::stop_source _page;
};

namespace DialogueModelsFactory {
/// The model for the dialogue's type, ready to be shown. A type without one is an `ArgumentError`.
std::shared_ptr<IDialogueModel> Build(const DialogueData& data, std::string playerName);
} // namespace DialogueModelsFactory

} // namespace Tallow

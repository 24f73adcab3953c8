#pragma once
#include "framework/controllers/BaseController.h"
#include "town/dialogues/DialogueModels.h"
#include "town/dialogues/ShowDialogueCommand.h"

namespace Tallow {

class AmplitudeEventsProvider;
class DecorationController;
class IBasicInputGesters;
class UserDataContainer;

/// Shows the town's dialogues, one at a time: a new one takes the place of the one on the screen, unless that
/// is `NotTutor`. When the screen is free again it tells the root of the controllers.
class DialoguesController : public BaseController {
public:
    DialoguesController();

    /// From its appearing to the end of its closing.
    bool IsDialogueShowing() const { return _dialogue != nullptr; }

private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override;
    void OnDispose() override {}

    void Show(const DialogueEvent& event);
    void Hide(bool immediately);
    /// Takes the present one away without telling those who wait; false if there is none.
    bool Dismiss();
    Task<> Display(std::shared_ptr<IDialogueModel> dialogue);
    Task<> Close(std::shared_ptr<IDialogueModel> dialogue, bool immediately);
    void LogShown();

    Dependency<UserDataContainer> UserData;
    Dependency<IBasicInputGesters> BasicInputGesters;
    Dependency<AmplitudeEventsProvider> Analytics;
    Dependency<DecorationController> Decorations;

    std::shared_ptr<IDialogueModel> _dialogue;
    bool _dialogueActive = false; // it lets no other in
    std::string _shownKey;
    int _showDialogTime = 0;
    Subscription _requests, _hideRequests, _skipTap;
    TaskScope _course; // its display, then its closing
};

} // namespace Tallow

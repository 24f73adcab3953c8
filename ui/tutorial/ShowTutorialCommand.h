#pragma once
#include "framework/commands/Commands.h"
#include "toolkit/cameras/ResolutionManager.h"
#include "toolkit/fx/FXBuffer.h"
#include "ui/tutorial/TutorialObjects.h"
#include "ui/tutorial/TutorialOverlay.h"

namespace Tallow {

struct TutorialCommandData {
    TutorialObjectType Placeholder{};               // where the hole goes
    std::optional<TutorialObjectType> Interactable; // what ends the step; none: only its token does
    TutorialFocusType FocusType = TutorialFocusType::Circle;
    Tallow::SortingData SortingData;
};

/// One step of a tutorial: shades all but its target until that is used or the token is cancelled. However it
/// ends, even by being dropped, it leaves no listener and no mask behind.
class ShowTutorialCommand : public BaseAwaitableCommandWithData<TutorialCommandData>,
                            public IDependent,
                            public Trackable {
public:
    ~ShowTutorialCommand() override;
    Task<> ExecuteAwaitable(std::stop_token token) override;

private:
    void Listen(TutorialObjectType type);
    void Show(const ITutorialPlaceholder& placeholder);
    void OnInteracted() { _interacted = true; }
    /// Lets go of targets and focus; tells whether the mask is still this step's to hide.
    bool Dispose();

    Dependency<TutorialObjectsContainer> Objects{this};
    Dependency<TutorialMask> Shade{this};
    Dependency<TutorialFocus> Focus{this};
    Dependency<IResolutionManager> ResolutionManager{this};
    Dependency<FXBuffer> FxBuffer{this};
    std::vector<Handle<ITutorialInteractable>> _interactableObjects;
    Handle<Camera> _grabCamera;
    std::optional<int> _showing;
    bool _interacted = false;
};

/// Several steps in their order. Only the player ends them.
class ShowTutorialSequenceCommand : public BaseAwaitableCommandWithData<std::vector<TutorialCommandData>> {
public:
    Task<> ExecuteAwaitable(std::stop_token token) override;
};

} // namespace Tallow

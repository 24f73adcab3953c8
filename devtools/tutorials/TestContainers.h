#pragma once
#include "analytics/notifications/NotificationController.h"
#include "data/resources/PlayerProfile.h"
#include "data/town/WorkerTimersContainer.h"
#include "framework/container/DIContainerShell.h"
#include "match3/session/GameController.h"
#include "match3/session/tutorial/TutorialController.h"
#include "server/social/FbDecorator.h"
#include "toolkit/input/BasicInputGesters.h"
#include "ui/loading/LoadSceneCommands.h"

/// Services for a test script, each bag with those of the scenes in which it is made.
namespace Tallow {

/// What leads into a level.
struct DiContainer : IDependent {
    Dependency<Tallow::LoadSceneCommandsContainer> LoadSceneCommandsContainer{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Match3ProgressionWrapper> Match3Progression{this};

    DiContainer() { DIContainerShell::BuildUp(*this); }
};

/// A level and its lesson.
struct GameContainer : IDependent {
    Dependency<Tallow::GameController> GameController{this};
    Dependency<IBasicInputGesters> BasicInputGesters{this};
    Dependency<Tallow::TutorialController> TutorialController{this};

    GameContainer() { DIContainerShell::BuildUp(*this); }
};

/// What the reminders go by.
struct NotificationsContainer : IDependent {
    Dependency<Tallow::NotificationController> NotificationController{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::FbDecorator> FbDecorator{this};
    Dependency<Tallow::WorkerTimersContainer> WorkerTimersContainer{this};

    NotificationsContainer() { DIContainerShell::BuildUp(*this); }
};

} // namespace Tallow

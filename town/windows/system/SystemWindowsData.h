#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/Json.h"

/// What the system's windows are opened with.
namespace Tallow {

/// The texts by their keys; an empty key is an empty text. The close button answers no.
struct MessageBoxWindowModelData {
    std::string TitleKey, MessageKey, YesButtonKey, NoButtonKey;
    Delegate<void()> YesButtonListener, NoButtonListener;
    bool NeedOkButton = false, NeedNoButton = false;
};

/// What can't be reached. The names are parts of the names of pictures and texts.
enum class ConnectionType { internet, fb, apple };
BOOST_DESCRIBE_ENUM(ConnectionType, internet, fb, apple)

struct EnableNotificationWindowModelData {
    Delegate<void()> DisposeCallback; // when it is hidden
};

/// The progress on the server and that on this device. The window closes only with one of the two answers.
struct SyncWindowData {
    int Level = 0, Gold = 0;
    int CurrentLevel = 0, CurrentGold = 0;
    Delegate<void()> OnSelectCloud, OnSelectLocal;
};

} // namespace Tallow

#pragma once
#include "data/story/SavedLevelData.h"
#include "platform/core/Delegate.h"
#include "platform/core/Task.h"

namespace Tallow {

/// What opened the skins of a decoration: a long press, the story, or the bubble over it.
enum class DecorPanelSource { Default, Auto, Tooltip };

/// The panel on which the player dresses a decoration, as the town sees it. A scene that registers none has
/// every decoration in its first skin.
class IChooseDecorPanel {
public:
    using HideCallback = Delegate<void(const DecorationData&)>;

    virtual ~IChooseDecorPanel() = default;
    virtual bool IsShowing() const = 0;
    /// From the end of the visit's level events on.
    virtual bool IsAvailable() const = 0;
    virtual void Show(const DecorationData& data, bool isFree, DecorPanelSource source,
                      HideCallback onHide) = 0;
    /// Free of charge; ends when the player has chosen.
    virtual Task<> ShowAndWaitClosed(DecorationData data, HideCallback onHide) = 0;
};

/// The panel has slid in.
struct ShowChooseDecorPanelEvent {};

/// The bubbles over the decorations come (`Value` false) or go (true).
struct ShowDecorationTooltipsEvent {
    bool Value = false, WithChooseDecorPanel = false;
};

} // namespace Tallow

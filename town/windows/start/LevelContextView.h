#pragma once

#include "data/progress/CurrentLevelInfoContainer.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

/// Beside the town's start window, and for as long as that is seen: where the level is played, as it stands
/// now.
class LevelContextView : public Component, public IDependent {
public:
    void Init();

private:
    void Follow(const std::shared_ptr<IWindowModel>& window, bool isSeen);

    Field<Handle<Text>> _text{this, "Text"};
    Field<Handle<Image>> _image{this, "Image"};
    Field<Handle<Animator>> _animator{this, "Animator"};
    Dependency<CurrentLevelInfoContainer> LevelInfo{this};
    std::vector<Subscription> _windows;
    const IWindowModel* _seen = nullptr;
};

} // namespace Tallow

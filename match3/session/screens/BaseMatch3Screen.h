#pragma once
#include "framework/container/Dependency.h"
#include "match3/session/M3GameDetails.h"
#include "platform/interface/Image.h"

namespace Tallow {

/// A screen that frames a level. It fills its parent, and its band has the colour of the level's difficulty.
class BaseMatch3Screen : public Component, public IDependent {
public:
    /// Fills in the dependencies, also those of a derived class.
    void OnCreated() override;
    void OnStarted() override;

protected:
    Dependency<Tallow::M3GameDetails> M3GameDetails{this};

private:
    Field<Handle<Image>> background{this, "Background"};
};

} // namespace Tallow

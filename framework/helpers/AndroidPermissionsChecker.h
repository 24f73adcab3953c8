#pragma once
#include "platform/interface/Image.h"

namespace Tallow {

/// Shows a picture from the network, so that a tester sees whether the game may use it. When the download
/// fails, the image stays as it is and the error is reported.
class AndroidPermissionsChecker : public Component {
public:
    Field<Handle<Image>> image{this, "Image"};
    Field<std::string> url{this, "Url"};

    void OnStarted() override { Tasks().Run(Show()); }

private:
    Task<> Show();
};

} // namespace Tallow

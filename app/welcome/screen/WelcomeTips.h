#pragma once
#include "platform/interface/Text.h"

namespace Tallow {

/// One of Hazel's tips after another, by chance.
class WelcomeTips : public Component {
public:
    /// Once the texts are there.
    void Init() { Tasks().Run(Rotate()); }

private:
    Task<> Rotate();

    Field<Handle<Text>> tipText{this, "Text"};
    Field<std::vector<std::string>> tipKeys{this, "Keys"};
    Field<float> delay{this, "Delay"}; // seconds
};

} // namespace Tallow

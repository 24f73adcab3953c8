#pragma once
#include "platform/interface/Text.h"

namespace Tallow {

/// Pops up at an icon of the town and tells how many of something were added.
class CountableMapItem : public Component {
public:
    virtual void SetCount(int count);

private:
    Field<Handle<Text>> _countText{this, "CountText"};
};

} // namespace Tallow

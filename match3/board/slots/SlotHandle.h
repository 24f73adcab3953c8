#pragma once
#include "match3/board/slots/ISlotView.h"
#include "platform/core/Handle.h"

namespace Tallow {

/// Holds one chip over a wait. Reads as none once that chip is gone, also when its view has gone back to its
/// pool and shows another one by now.
class SlotHandle {
public:
    SlotHandle() = default;
    SlotHandle(ISlotView* view) : _view(view), _creationIndex(view ? view->CreationIndex() : 0) {}

    ISlotView* Get() const {
        return _view && _view->CreationIndex() == _creationIndex ? _view.Get() : nullptr;
    }
    ISlotView* operator->() const { return Get(); }
    operator ISlotView*() const { return Get(); }

private:
    Handle<ISlotView> _view;
    int _creationIndex = 0;
};

} // namespace Tallow

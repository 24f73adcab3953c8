#include "platform/graphics/Drawable.h"

namespace Tallow {
namespace {

/// Those that were hidden leave a gap until the list is next read, so that the others keep their order.
struct List {
    std::vector<IDrawable*> drawables;
    size_t gaps = 0;
};
List& TheList() {
    static List& list = *new List;
    return list;
}

} // namespace

const std::vector<IDrawable*>& IDrawable::Shown() {
    List& list = TheList();
    if (list.gaps > 0) {
        std::erase(list.drawables, nullptr);
        for (size_t i = 0; i < list.drawables.size(); ++i) list.drawables[i]->_place = int(i);
        list.gaps = 0;
    }
    return list.drawables;
}

void IDrawable::Show() {
    if (_place >= 0) return;
    if (TheList().gaps > TheList().drawables.size() / 2) Shown(); // a hidden window never reads it
    _place = int(TheList().drawables.size());
    TheList().drawables.push_back(this);
}

void IDrawable::Hide() {
    if (_place < 0) return;
    TheList().drawables[_place] = nullptr;
    ++TheList().gaps;
    _place = -1;
}

} // namespace Tallow

/*
 * Sizes and places rectangles in rows, columns and grids. A change is reported to Layout::Changed,
 * which climbs to the outermost group around the rectangle and queues that; the queue is worked
 * off in the frame's layout phase, or at once by Rebuild. For each axis a fitter first takes the
 * size its content asks for, then groups place their children from the outside in. Wanted gathers
 * the lengths from below, and Share divides the room among them. Width has to be done before
 * height, since a grid's rows follow from its width.
 */
#include "platform/interface/Layout.h"

#include "platform/core/FrameLoop.h"
#include "platform/core/Vectors.h"

#include <numeric>

namespace Tallow {

REGISTER_COMPONENT(LayoutElement);
REGISTER_COMPONENT(ContentFitter);
REGISTER_COMPONENT(HorizontalLayout);
REGISTER_COMPONENT(VerticalLayout);
REGISTER_COMPONENT(GridLayout);

namespace {

template <class T>
T* RunningOf(const RectTransform& rectangle) {
    T* found = rectangle.Object().Get<T>();
    return found && found->IsRunning() ? found : nullptr;
}

bool IsIgnored(const RectTransform& rectangle) {
    auto* element = RunningOf<LayoutElement>(rectangle);
    return element && element->IsIgnored();
}

/// The row, column or grid that the rectangle stands in, or none.
RectTransform* GroupAround(const RectTransform& rectangle) {
    RectTransform* parent = rectangle.Parent();
    return parent && RunningOf<LayoutGroup>(*parent) && !IsIgnored(rectangle) ? parent : nullptr;
}

/// What the object's components ask for together; none when they have no say.
std::optional<WantedLength> WantedBy(const RectTransform& rectangle, int axis) {
    std::optional<WantedLength> all;
    const LayoutElement* own = nullptr;
    for (Component* component : rectangle.Object().Components()) {
        if (!component->IsRunning()) continue;
        if (auto* element = dynamic_cast<ILayoutElement*>(component)) {
            const WantedLength wanted = element->Wanted(axis);
            if (!all) all.emplace();
            all->Min = std::max(all->Min, wanted.Min);
            all->Preferred = std::max(all->Preferred, wanted.Preferred);
            all->Flexible = std::max(all->Flexible, wanted.Flexible);
        } else if (auto* found = dynamic_cast<LayoutElement*>(component)) {
            own = found;
        }
    }
    // Applied after the loop, so that it has the last word wherever it stands among the
    // components.
    if (own) {
        if (!all) all.emplace();
        own->Override(axis, *all);
    }
    return all;
}

/// The rectangles whose content waits to be put right.
class LayoutQueue {
public:
    LayoutQueue() : _phase(FrameLoop::On(FramePhase::Layout, [this] { Run(); })) {}

    void Add(RectTransform& rectangle) {
        if (std::find(_waiting.begin(), _waiting.end(), &rectangle) == _waiting.end())
            _waiting.push_back(&rectangle);
    }

    void Run() {
        if (_isRunning) return;
        // Each round takes the list away whole, so what is added meanwhile falls to the next.
        // Rectangles that are gone or inactive by then are dropped, not kept.
        _isRunning = true;
        // What is moved may change others. Layouts that chase each other get a rest until the next frame.
        for (int round = 0; round < 10 && !_waiting.empty(); ++round)
            for (const Handle<RectTransform>& rectangle : std::exchange(_waiting, {}))
                if (rectangle && rectangle->Object().IsActiveInHierarchy())
                    Guarded("Layout", [&] { PutRight(*rectangle); });
        _isRunning = false;
    }

    bool IsRunning() const { return _isRunning; }

private:
    /// Widths first: heights follow from them.
    static void PutRight(RectTransform& rectangle) {
        for (int axis : {0, 1}) {
            // The fitter comes first, since the group shares out the size that it sets.
            if (auto* fitter = RunningOf<ContentFitter>(rectangle)) fitter->Fit(axis);
            Arrange(rectangle, axis);
        }
    }

    static void Arrange(RectTransform& rectangle, int axis) {
        auto* group = RunningOf<LayoutGroup>(rectangle);
        if (!group) return;
        group->Arrange(axis);
        // Parents before children: an inner group shares out the length just given to it. The
        // descent ends at a child without a running group, so a group further below is not reached
        // from here.
        for (SceneObject* child : rectangle.Object().Children())
            if (auto* inner = child->Get<RectTransform>(); inner && child->IsActive() && !IsIgnored(*inner))
                Arrange(*inner, axis);
    }

    std::vector<Handle<RectTransform>> _waiting;
    bool _isRunning = false;
    Subscription _phase;
};
LayoutQueue& Queue() {
    static LayoutQueue& queue = *new LayoutQueue;
    return queue;
}

} // namespace

void Layout::Changed(RectTransform& rectangle) {
    // An inner change may alter the size of each group around it, so the outermost one is queued.
    // A rectangle that stands in no group and has neither group nor fitter needs nothing.
    RectTransform* top = &rectangle;
    while (RectTransform* group = GroupAround(*top)) top = group;
    if (RunningOf<LayoutGroup>(*top) || RunningOf<ContentFitter>(*top)) Queue().Add(*top);
}

void Layout::Resized(RectTransform& rectangle) {
    // During a run the layout itself changes sizes; queuing the outermost group for each would
    // start it all over again.
    if (!Queue().IsRunning())
        Changed(rectangle);
    else if (!GroupAround(rectangle) && RunningOf<LayoutGroup>(rectangle))
        Queue().Add(rectangle); // those in a group are reached from there
}

void Layout::Rebuild() { Queue().Run(); }

// Two children want 50 to 100 and 50 to 150, the second with a flexible share of 1. A length of
// 175 is half way between the sums 100 and 250, so they get 75 and 100. With 300 the 50 left over
// go to the second: 100 and 200. With less than 100 both keep 50 and stick out.
std::vector<float> Layout::Share(std::span<const WantedLength> wanted, float length) {
    WantedLength sum;
    for (const WantedLength& one : wanted) {
        sum.Min += one.Min;
        sum.Preferred += std::max(one.Min, one.Preferred);
        sum.Flexible += one.Flexible;
    }
    // Below the preferred lengths all give way together; what is left above goes to the flexible ones.
    const float range = sum.Preferred - sum.Min;
    const float part = range > 0 ? std::clamp((length - sum.Min) / range, 0.f, 1.f) : 1;
    const float extra = sum.Flexible > 0 ? std::max(length - sum.Preferred, 0.f) / sum.Flexible : 0;
    std::vector<float> lengths;
    for (const WantedLength& one : wanted)
        lengths.push_back(glm::mix(one.Min, std::max(one.Min, one.Preferred), part) + one.Flexible * extra);
    return lengths;
}

// --- LayoutElement

void LayoutElement::Override(int axis, WantedLength& wanted) const {
    // A negative size leaves what the others ask for; 0 counts as a wish, so an element can also
    // make a request smaller.
    if ((*_minSize)[axis] >= 0) wanted.Min = (*_minSize)[axis];
    if ((*_preferredSize)[axis] >= 0) wanted.Preferred = (*_preferredSize)[axis];
    if ((*_flexibleSize)[axis] >= 0) wanted.Flexible = (*_flexibleSize)[axis];
}

void LayoutElement::Set(Field<glm::vec2>& field, glm::vec2 size) {
    if (*field == size) return;
    field = size;
    OnFieldsSet();
}

void LayoutElement::SetIgnored(bool isIgnored) {
    _isIgnored = isIgnored;
    OnFieldsSet();
}

void LayoutElement::OnEnabled() { OnFieldsSet(); }
void LayoutElement::OnDisabled() { OnFieldsSet(); }
void LayoutElement::OnFieldsSet() {
    RectTransform& rectangle = RectTransform::Of(Object());
    // When it has just become ignored, the climb from it ends at itself, and only the call for the
    // parent closes the gap it leaves.
    Layout::Changed(rectangle);
    if (RectTransform* parent = rectangle.Parent())
        Layout::Changed(*parent); // also when it was ignored until now
}

// --- ContentFitter

void ContentFitter::OnEnabled() { Layout::Changed(RectTransform::Of(Object())); }

void ContentFitter::Fit(int axis) {
    if (!(axis == 0 ? _width : _height)) return;
    RectTransform& rectangle = RectTransform::Of(Object());
    // If nothing on the object asks for a length, the size stays as it is.
    if (auto wanted = WantedBy(rectangle, axis)) {
        glm::vec2 size = rectangle.Size();
        size[axis] = std::max(wanted->Min, wanted->Preferred);
        rectangle.SetSize(size);
    }
}

// --- LayoutGroup

void LayoutGroup::SetPadding(const Edges& padding) {
    _padding = padding;
    Changed();
}

void LayoutGroup::Changed() { Layout::Changed(RectTransform::Of(Object())); }
void LayoutGroup::OnEnabled() { Changed(); }
void LayoutGroup::OnFieldsSet() { Changed(); }

std::vector<RectTransform*> LayoutGroup::Elements() const {
    std::vector<RectTransform*> elements;
    for (SceneObject* child : Object().Children()) {
        auto* rectangle = child->IsActive() ? child->Get<RectTransform>() : nullptr;
        if (rectangle && !IsIgnored(*rectangle)) elements.push_back(rectangle);
    }
    return elements;
}

// --- LinearLayout

std::vector<WantedLength> LinearLayout::ChildLengths(const std::vector<RectTransform*>& children,
                                                     int axis) const {
    const ChildSize mode = axis == 0 ? _childWidth : _childHeight;
    std::vector<WantedLength> lengths;
    for (RectTransform* child : children) {
        auto* fitter = RunningOf<ContentFitter>(*child);
        // A child that keeps its own size must have fitted it to its content before it is read
        // below.
        if (fitter && mode == ChildSize::Own) fitter->Fit(axis);
        auto wanted = mode == ChildSize::Own ? std::nullopt : WantedBy(*child, axis);
        const float own = mode == ChildSize::Stretched ? 0 : child->Size()[axis];
        // A child of 40 that asks for nothing gets 40 as minimum and preferred length, so it can't
        // shrink; a stretched one starts from 0 and lives on the flexible share.
        WantedLength length = wanted.value_or(WantedLength{own, own});
        if (mode == ChildSize::Stretched) length.Flexible = std::max(length.Flexible, 1.f);
        lengths.push_back(length);
    }
    return lengths;
}

// Along its direction lengths add up, across it the greatest counts. Children of 30 and 50 with a
// spacing of 10 and paddings that add up to 10 make 100 along and 60 across.
WantedLength LinearLayout::Wanted(int axis) const {
    WantedLength all;
    auto lengths = ChildLengths(Elements(), axis);
    for (const WantedLength& one : lengths) {
        const float preferred = std::max(one.Min, one.Preferred);
        if (axis == _direction)
            all = {all.Min + one.Min, all.Preferred + preferred, all.Flexible + one.Flexible};
        else
            all = {std::max(all.Min, one.Min), std::max(all.Preferred, preferred),
                   std::max(all.Flexible, one.Flexible)};
    }
    const float gaps = axis == _direction && !lengths.empty() ? _spacing * float(lengths.size() - 1) : 0;
    const float around = _padding->Size()[axis] + gaps;
    return {all.Min + around, all.Preferred + around, all.Flexible};
}

void LinearLayout::Arrange(int axis) {
    const auto children = Elements();
    if (children.empty()) return;
    const auto wanted = ChildLengths(children, axis);
    const float room = RectTransform::Of(Object()).Size()[axis] - _padding->Size()[axis];
    const float first = _padding->LowerLeft()[axis];
    const float side = PointOf(_alignment)[axis];

    if (axis != _direction) {
        for (size_t i = 0; i < children.size(); ++i) {
            const float length = Layout::Share(std::span(&wanted[i], 1), room)[0];
            children[i]->PutAlong(axis, first + (room - length) * side, length);
        }
        return;
    }
    const float gaps = _spacing * float(children.size() - 1);
    const auto lengths = Layout::Share(wanted, room - gaps);
    // The sum starts from the gaps. Lengths of 50 and 70 with a gap of 10 take 130 of a room of
    // 200; at a side of 0.5 the first begins 35 in.
    const float total = std::accumulate(lengths.begin(), lengths.end(), gaps);
    float place = first + (room - total) * side;
    // y counts from below, a column from above
    for (size_t i = 0; i < children.size(); ++i) {
        // Of three in a column the last is placed first, at the bottom.
        const size_t next = axis == 0 ? i : children.size() - 1 - i;
        children[next]->PutAlong(axis, place, lengths[next]);
        place += lengths[next] + _spacing;
    }
}

// --- GridLayout

void GridLayout::SetCellSize(glm::vec2 size) {
    _cellSize = size;
    Changed();
}

int GridLayout::Columns(int count, float width) const {
    // n cells have n - 1 gaps, so one spacing is added to the width before dividing by cell and
    // spacing. With a width of 310, a padding of 20, cells of 90 and a spacing of 10 it is 300 /
    // 100, 3 columns.
    const float fitting =
        (width - _padding->Size().x + _spacing->x) / std::max(_cellSize->x + _spacing->x, 1.f);
    // The 0.001 keeps a result a hair under 3 from being cut to 2.
    return std::clamp(_columns > 0 ? int(_columns) : int(fitting + 0.001f), 1, std::max(count, 1));
}

WantedLength GridLayout::Wanted(int axis) const {
    const int count = int(Elements().size());
    if (count == 0) return {_padding->Size()[axis], _padding->Size()[axis]};
    auto length = [&](int cells) {
        return _padding->Size()[axis] + float(cells) * (*_cellSize)[axis] +
               float(cells - 1) * (*_spacing)[axis];
    };
    if (axis == 0) {
        const int columns = _columns > 0 ? std::min(int(_columns), count) : count;
        return {length(_columns > 0 ? columns : 1), length(columns)};
    }
    const int columns = Columns(count, RectTransform::Of(Object()).Size().x);
    // Rounds up: 7 cells in 3 columns make (7 + 2) / 3 = 3 rows.
    const float height = length((count + columns - 1) / columns);
    return {height, height};
}

void GridLayout::Arrange(int axis) {
    const auto children = Elements();
    const int count = int(children.size());
    const glm::vec2 size = RectTransform::Of(Object()).Size();
    const int columns = Columns(count, size.x), rows = (count + columns - 1) / columns;
    const int cells = axis == 0 ? columns : rows;
    const float step = (*_cellSize)[axis] + (*_spacing)[axis];
    // What the cells leave over, with no gap after the last; it is negative when they don't fit.
    const float room = size[axis] - _padding->Size()[axis] - (step * float(cells) - (*_spacing)[axis]);
    const float first = _padding->LowerLeft()[axis] + room * PointOf(_alignment)[axis];
    for (int i = 0; i < count; ++i) {
        // Filled row by row from the top, while y counts from below: of 7 children in 3 columns,
        // the one with index 4 stands in column 1 and row 2 - 1 = 1.
        const int cell = axis == 0 ? i % columns : rows - 1 - i / columns;
        children[size_t(i)]->PutAlong(axis, first + step * float(cell), (*_cellSize)[axis]);
    }
}

} // namespace Tallow

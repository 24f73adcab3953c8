#pragma once
#include "platform/interface/RectTransform.h"

#include <span>

namespace Tallow {

/// The length that something asks for: never less than `Min`, if there is room `Preferred`, and a share of
/// what is left over in proportion to `Flexible`.
struct WantedLength {
    float Min = 0, Preferred = 0, Flexible = 0;
};

/// A component that knows how large its object should be.
class ILayoutElement {
public:
    /// Along x (axis 0), or along y (axis 1) at the width that it then has.
    virtual WantedLength Wanted(int axis) const = 0;

protected:
    ~ILayoutElement() = default;
};

/// Keeps rows, columns and grids in order. Whatever changes a size reports it; everything that this moves is
/// put right once, before the frame is drawn. Nothing is computed while nothing changes.
class Layout {
public:
    /// What the rectangle contains or asks for has changed.
    static void Changed(RectTransform& rectangle);
    /// Puts everything right that has changed, now.
    static void Rebuild();

    /// Shares out a length: everyone gets what they asked for, as far as it reaches.
    static std::vector<float> Share(std::span<const WantedLength> wanted, float length);

private:
    friend class RectTransform;
    static void Resized(RectTransform& rectangle);
};

/// What its object asks for, in place of what its content would: each value counts if it isn't negative.
class LayoutElement : public Component {
public:
    void SetPreferredSize(glm::vec2 size) { Set(_preferredSize, size); }
    void SetFlexibleSize(glm::vec2 size) { Set(_flexibleSize, size); }
    /// The layout around it leaves it where it is.
    bool IsIgnored() const { return _isIgnored; }
    void SetIgnored(bool isIgnored);

    void Override(int axis, WantedLength& wanted) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsSet() override;

private:
    void Set(Field<glm::vec2>& field, glm::vec2 size);

    Field<glm::vec2> _minSize{this, "MinSize", glm::vec2(-1)};
    Field<glm::vec2> _preferredSize{this, "PreferredSize", glm::vec2(-1)};
    Field<glm::vec2> _flexibleSize{this, "FlexibleSize", glm::vec2(-1)};
    Field<bool> _isIgnored{this, "Ignored", false};
};

/// Gives its own rectangle the size that its content asks for.
class ContentFitter : public Component {
public:
    void Fit(int axis);

    void OnEnabled() override;

private:
    Field<bool> _width{this, "Width", true};
    Field<bool> _height{this, "Height", true};
};

/// The base of what arranges the active children of its object, in their order.
class LayoutGroup : public Component, public ILayoutElement {
public:
    const Edges& Padding() const { return *_padding; }
    void SetPadding(const Edges& padding);

    virtual void Arrange(int axis) = 0;

    void OnEnabled() override;
    void OnFieldsSet() override;

protected:
    void Changed();
    std::vector<RectTransform*> Elements() const;

    Field<Edges> _padding{this, "Padding"};
    /// Where the children stand as long as there is room.
    Field<Alignment> _alignment{this, "Alignment", Alignment::TopLeft};
};

/// How long the children of a row or column are: as they are, as they ask to be, or so that they fill it.
enum class ChildSize { Own, Preferred, Stretched };
BOOST_DESCRIBE_ENUM(ChildSize, Own, Preferred, Stretched)

/// Children side by side.
class LinearLayout : public LayoutGroup {
public:
    float Spacing() const { return _spacing; }

    WantedLength Wanted(int axis) const override;
    void Arrange(int axis) override;

protected:
    explicit LinearLayout(int direction) : _direction(direction) {}

private:
    std::vector<WantedLength> ChildLengths(const std::vector<RectTransform*>& children, int axis) const;

    int _direction;
    Field<float> _spacing{this, "Spacing"};
    Field<ChildSize> _childWidth{this, "ChildWidth"};
    Field<ChildSize> _childHeight{this, "ChildHeight"};
};

/// From left to right.
class HorizontalLayout final : public LinearLayout {
public:
    HorizontalLayout() : LinearLayout(0) {}
};

/// From top to bottom.
class VerticalLayout final : public LinearLayout {
public:
    VerticalLayout() : LinearLayout(1) {}
};

/// Children of one size in rows, from left to right and from top to bottom.
class GridLayout final : public LayoutGroup {
public:
    void SetCellSize(glm::vec2 size);

    WantedLength Wanted(int axis) const override;
    void Arrange(int axis) override;

private:
    int Columns(int count, float width) const;

    Field<glm::vec2> _cellSize{this, "CellSize", glm::vec2(100)};
    Field<glm::vec2> _spacing{this, "Spacing"};
    Field<int> _columns{this, "Columns"}; // 0: as many as there is room for
};

} // namespace Tallow

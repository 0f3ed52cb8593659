#pragma once

#include "engine/scene/Anchor.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// Lays out a whole tree inside the call; without an object everything. The end of each frame does it anyway.
void RebuildLayout(const Handle<SceneObject>& tree = {});

/// A component that knows which size it would like to have.
class Sized {
public:
    virtual float PreferredWidth() const = 0;
    virtual float PreferredHeight() const = 0;

protected:
    ~Sized() = default;
};

/// Asks for a size, whatever other components say. A layout group around the object gives it that size.
class LayoutSize final : public Component {
    COMPONENT(LayoutSize)

public:
    // Below 0 it asks for no size.
    float width = -1, height = -1;
    /// In a row or column: its share of the room that the others leave.
    float grow = 0;
    /// Layout groups leave the object alone.
    bool ignore = false;
};

/// Gives its object the size that the other components prefer.
class FitContent final : public Component {
    COMPONENT(FitContent)

public:
    bool fitWidth = false, fitHeight = false;

protected:
    void OnLayout(Axis axis) override;
};

/// The base of what places the visible children of its object, in their order. Hidden ones take no room.
class LayoutGroup : public Component, public Sized {
    COMPONENT(LayoutGroup)

public:
    Sides padding;
    /// Where the children lie together when there is room left.
    Anchor align = Anchor::TopLeft;
    /// The last child first.
    bool reversed = false;

    /// Lays the children out again, for a size that has changed.
    void Arrange(Axis axis) { OnLayout(axis); }

protected:
    /// The children that take part, in the order of their places.
    std::vector<SceneObject*> Items() const;
    float PaddingOf(Axis axis) const;
    /// How far from the left or upper side the first child lies, when all together take `content`.
    float StartOf(Axis axis, float content) const;
    /// Puts the child's rectangle this far from the left or upper side.
    void Put(SceneObject& child, Axis axis, float start, float size) const;
};

class LineLayout : public LayoutGroup {
    COMPONENT(LineLayout)

public:
    float spacing = 0;

    Axis Direction() const { return _along; }
    float PreferredWidth() const override { return Preferred(Axis::Horizontal); }
    float PreferredHeight() const override { return Preferred(Axis::Vertical); }

protected:
    explicit LineLayout(Axis along) : _along(along) {}
    void OnLayout(Axis axis) override;

private:
    Axis _along;
    float Preferred(Axis axis) const;
    void Grow();
};

/// From left to right. `<Row>` in template files.
class RowLayout final : public LineLayout {
    COMPONENT(RowLayout)

public:
    static constexpr std::string_view NameInFiles = "Row";
    RowLayout() : LineLayout(Axis::Horizontal) {}
};

/// From top to bottom. `<Column>` in template files.
class ColumnLayout final : public LineLayout {
    COMPONENT(ColumnLayout)

public:
    static constexpr std::string_view NameInFiles = "Column";
    ColumnLayout() : LineLayout(Axis::Vertical) {}
};

/// Lines of equal cells, as many in each as its width holds. `<Grid>` in template files.
class GridLayout final : public LayoutGroup {
    COMPONENT(GridLayout)

public:
    static constexpr std::string_view NameInFiles = "Grid";

    Vector2 cell {100, 100};
    Vector2 spacing;

    /// All in one line.
    float PreferredWidth() const override;
    /// At its present width.
    float PreferredHeight() const override;

protected:
    void OnLayout(Axis axis) override;

private:
    size_t PerLine() const;
};

}  // namespace engine

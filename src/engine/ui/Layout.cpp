/*
 * Sizes and places objects in two passes, all widths before all heights. `LayoutRun` gathers the
 * parts of a tree from the inside out, so a group adds up children that are already laid out.
 * Groups go by what a `LayoutSize` asks for, or else by the present size, while `FitContent` takes
 * over what the other components prefer. Where a size changes after its content was laid out, that
 * content is laid out again.
 */
#include "engine/ui/Layout.h"

#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

namespace engine {

COMPONENT_FIELDS(LayoutSize, width, height, grow, ignore)
COMPONENT_FIELDS(FitContent, fitWidth, fitHeight)
COMPONENT_FIELDS(LayoutGroup, padding, align, reversed)
COMPONENT_FIELDS(LineLayout, spacing)
COMPONENT_FIELDS(RowLayout)
COMPONENT_FIELDS(ColumnLayout)
COMPONENT_FIELDS(GridLayout, cell, spacing)

/// Calls `OnLayout` on a whole tree, the innermost first.
class LayoutRun {
public:
    // Children go before the object's own components. Hidden branches and disabled components are
    // left out.
    void Collect(const SceneObject& object) {
        for (auto& child : object.RawChildren()) {
            if (child->IsShown()) Collect(*child);
        }
        for (auto& component : object.RawComponents()) {
            if (component->IsEnabled() && component->Info().HasLayout) _parts.push_back(component.get());
        }
    }

    void Run() const {
        // Heights can depend on widths, as with wrapped text or the cells in a grid's line, so
        // every width comes first.
        for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {
            for (const Handle<Component>& part : _parts) {
                // One may destroy another.
                if (part) Guard(part->ClassName(), "OnLayout", [&] { part->OnLayout(axis); });
            }
        }
    }

private:
    std::vector<Handle<Component>> _parts;
};

void RebuildLayout(const Handle<SceneObject>& tree) {
    LayoutRun run;
    if (tree) {
        run.Collect(*tree);
    } else {
        for (const Handle<SceneObject>& root : World::Roots()) {
            if (root->IsShown()) run.Collect(*root);
        }
    }
    run.Run();
}

static const StepRegistrar layoutStep {Step::Layout, [] { RebuildLayout(); }};

namespace {

float Along(Axis axis, Vector2 size) {
    return axis == Axis::Horizontal ? size.X : size.Y;
}

void SetSize(SceneObject& object, Axis axis, float size) {
    if (axis == Axis::Horizontal) return object.SetWidth(size);
    object.SetHeight(size);
}

/// What its `LayoutSize` asks for; below 0 when nothing does.
float AskedSize(const SceneObject& object, Axis axis) {
    Handle<LayoutSize> asked = object.Get<LayoutSize>();
    return asked && asked->IsEnabled() ? Along(axis, {asked->width, asked->height}) : -1;
}

float ItemSize(const SceneObject& object, Axis axis) {
    float asked = AskedSize(object, axis);
    return asked >= 0 ? asked : Along(axis, object.Size());
}

float GrowthOf(const SceneObject& object) {
    Handle<LayoutSize> asked = object.Get<LayoutSize>();
    return asked && asked->IsEnabled() ? std::max(asked->grow, 0.0f) : 0;
}

bool IsStretched(const SceneObject& object, Axis axis) {
    return Along(axis, object.AnchorFrom()) != Along(axis, object.AnchorTo());
}

// A `LayoutSize` wins; without one the largest wish of the enabled components counts. The result
// stays below 0 when there is none, which tells `FitContent` to leave the size alone.
float PreferredSize(const SceneObject& object, Axis axis) {
    float size = AskedSize(object, axis);
    if (size >= 0) return size;
    for (auto& component : object.RawComponents()) {
        auto* sized = dynamic_cast<Sized*>(component.get());
        if (sized && component->IsEnabled()) {
            size = std::max(size, axis == Axis::Horizontal ? sized->PreferredWidth() : sized->PreferredHeight());
        }
    }
    return size;
}

}  // namespace

void FitContent::OnLayout(Axis axis) {
    if (!(axis == Axis::Horizontal ? fitWidth : fitHeight)) return;
    float size = PreferredSize(Object(), axis);
    if (size < 0 || size == Along(axis, Object().Size())) return;
    SetSize(Object(), axis, size);
    // The group on this object may have placed its children by the old size already.
    if (auto group = Object().Get<LayoutGroup>(); group && group->IsEnabled()) group->Arrange(axis);
}

std::vector<SceneObject*> LayoutGroup::Items() const {
    std::vector<SceneObject*> items;
    for (auto& child : Object().RawChildren()) {
        if (!child->IsShown()) continue;
        Handle<LayoutSize> asked = child->Get<LayoutSize>();
        if (!asked || !asked->ignore) items.push_back(child.get());
    }
    if (reversed) std::ranges::reverse(items);
    return items;
}

float LayoutGroup::PaddingOf(Axis axis) const {
    return axis == Axis::Horizontal ? padding.Left + padding.Right : padding.Bottom + padding.Top;
}

// With a width of 300, a padding of 10 on each side and a content of 200, 80 are left; a share of
// 0.5 starts at 10 + 40 = 50. If the content is too large the room is negative, and the content
// runs over the edges by the same shares.
float LayoutGroup::StartOf(Axis axis, float content) const {
    float room = Along(axis, Object().Size()) - PaddingOf(axis) - content;
    Vector2 share = ShareOf(align);
    return axis == Axis::Horizontal ? padding.Left + room * share.X : padding.Top + room * (1 - share.Y);
}

void LayoutGroup::Put(SceneObject& child, Axis axis, float start, float size) const {
    Rect area = Object().Bounds();
    Vector3 place = child.Position();
    if (axis == Axis::Horizontal) {
        place.X = area.X + start + size * child.Pivot().X;
    } else {
        // Y grows upwards while `start` counts down from the top. With the top at 100, a start of
        // 10, a size of 40 and a pivot of 0.5, the place is 100 - 10 - 20 = 70.
        place.Y = area.Top() - start - size * (1 - child.Pivot().Y);
    }
    child.SetPosition(place);
}

float LineLayout::Preferred(Axis axis) const {
    float content = 0;
    std::vector<SceneObject*> items = Items();
    for (SceneObject* item : items) {
        // A stretched item follows the group's size, so only the size that it prefers counts.
        float size = axis != _along && IsStretched(*item, axis) ? PreferredSize(*item, axis) : ItemSize(*item, axis);
        content = axis == _along ? content + size : std::max(content, size);
    }
    // Gaps lie only between items. Without the check for an empty list, the unsigned size minus 1
    // would wrap to a huge number.
    if (axis == _along && !items.empty()) content += spacing * static_cast<float>(items.size() - 1);
    return content + PaddingOf(axis);
}

// Shares out what the items that do not grow leave free. In a row of 500 without gaps or padding,
// with one fixed item of 100, shares of 1 and 3 get 400 * 1 / 4 = 100 and 400 * 3 / 4 = 300.
void LineLayout::Grow() {
    std::vector<SceneObject*> growing = Items();
    std::erase_if(growing, [](SceneObject* item) { return GrowthOf(*item) == 0; });
    if (growing.empty()) return;
    float room = Along(_along, Object().Size()) - Preferred(_along), shares = 0;
    for (SceneObject* item : growing) {
        // `Preferred` counted the growing items too, so their sizes are added back.
        room += ItemSize(*item, _along);
        shares += GrowthOf(*item);
    }
    for (SceneObject* item : growing) {
        float size = std::max(room, 0.0f) * GrowthOf(*item) / shares;
        // Skipping tiny differences saves laying out the item's tree again when its size has
        // settled.
        if (std::abs(size - Along(_along, item->Size())) < 0.01f) continue;
        SetSize(*item, _along, size);
        RebuildLayout(item);  // it was laid out before its size was known
    }
}

void LineLayout::OnLayout(Axis axis) {
    // Growing comes first, because the start below is worked out from the new sizes.
    if (axis == _along) Grow();
    float start = axis == _along ? StartOf(axis, Preferred(axis) - PaddingOf(axis)) : 0;
    for (SceneObject* item : Items()) {
        float size = ItemSize(*item, axis);
        if (AskedSize(*item, axis) >= 0) SetSize(*item, axis, size);
        if (axis == _along) {
            Put(*item, axis, start, size);
            start += size + spacing;
        } else if (!IsStretched(*item, axis)) {
            Put(*item, axis, StartOf(axis, size), size);
        }
    }
}

size_t GridLayout::PerLine() const {
    // One gap is added to the room because n cells have only n - 1 gaps: a width of 430 with cells
    // of 100 and gaps of 10 gives 440 / 110 = 4.
    float count = (Object().Width() - PaddingOf(Axis::Horizontal) + spacing.X) / std::max(cell.X + spacing.X, 1.0f);
    // At least 1, since callers divide by it, and capped before the cast, as a float too large for
    // the integer type has no defined result.
    return count >= 1 ? static_cast<size_t>(std::min(count, 1e6f)) : 1;
}

float GridLayout::PreferredWidth() const {
    auto count = static_cast<float>(Items().size());
    return std::max(count * (cell.X + spacing.X) - spacing.X, 0.0f) + PaddingOf(Axis::Horizontal);
}

float GridLayout::PreferredHeight() const {
    // Rounds up: 10 items at 4 a line make (10 + 3) / 4 = 3 lines.
    auto lines = static_cast<float>((Items().size() + PerLine() - 1) / PerLine());
    return std::max(lines * (cell.Y + spacing.Y) - spacing.Y, 0.0f) + PaddingOf(Axis::Vertical);
}

void GridLayout::OnLayout(Axis axis) {
    std::vector<SceneObject*> items = Items();
    if (items.empty()) return;
    size_t perLine = PerLine(), lines = (items.size() + perLine - 1) / perLine;
    // A single line that is not full is aligned by the cells it has. With more lines, the last one
    // starts where the others do.
    auto count = static_cast<float>(axis == Axis::Horizontal ? std::min(perLine, items.size()) : lines);
    float size = Along(axis, cell), step = size + Along(axis, spacing);
    float start = StartOf(axis, count * step - Along(axis, spacing));
    for (size_t i = 0; i < items.size(); ++i) {
        SetSize(*items[i], axis, size);
        Put(*items[i], axis, start + step * static_cast<float>(axis == Axis::Horizontal ? i % perLine : i / perLine), size);
    }
}

}  // namespace engine

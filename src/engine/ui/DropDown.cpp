/*
 * Opens a copy of a hidden list on the outermost canvas, with a row for each option, and turns a
 * click on a row into the new index. `Open` makes the copy, `AddEntry` its rows, and `Place` puts
 * it next to the field. `_open` is this field's list, and `_lastOpen`, shared by all fields, lets
 * `CloseOpen` work without knowing the field. Neither is reset by hand: the code relies on a
 * handle being empty once its object is destroyed.
 */
#include "engine/ui/DropDown.h"

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClickArea.h"

namespace engine {

COMPONENT_FIELDS(DropDown, options, As("index", _index), label, list, entry, Changed)

namespace {

// The half one shows that there are more.
constexpr float kMostEntriesSeen = 6.5f;
constexpr float kGap = 4;

}  // namespace

void DropDown::OnCreated() {
    Control::OnCreated();
    // The label must come first, as the plain entry gets a copy of it.
    if (!label) MakePlainLabel();
    if (!list || !entry) MakePlainList();
}

void DropDown::MakePlainLabel() {
    Handle<SceneObject> object = World::Make("Text", Object());
    object->SetAnchors({0, 0}, {1, 1});
    object->SetCorners({12, 0}, {-12, 0});
    label = object->Add<Label>();
    label->color = {0.15f, 0.15f, 0.2f};
}

void DropDown::MakePlainList() {
    list = World::Make("list", Object());
    list->Hide();
    Handle<SceneObject> rows = World::Make("Rows", list);
    rows->SetAnchors({0, 1}, {1, 1});
    rows->SetPivot({0.5f, 1});
    rows->SetSizeOverAnchors({});
    entry = World::Make("entry", rows);
    entry->SetHeight(Object().Height());
    entry->Add<Button>();
    Duplicate(label, entry);
}

void DropDown::OnLateFrame() {
    Control::OnLateFrame();
    // Set each frame, so that a silent change of index or new options show too.
    if (label) label->text = SelectedText();
}

void DropDown::OnHidden() {
    Control::OnHidden();
    Close();
}

void DropDown::SetIndex(int32_t index) {
    if (_index == index) return;
    // Stored before the event, so that a handler reading `Index` gets the new value.
    _index = index;
    Changed.Raise(index);
}

Text DropDown::SelectedText() const {
    return _index >= 0 && static_cast<uint32_t>(_index) < options.Count() ? options[static_cast<uint32_t>(_index)] : Text();
}

void DropDown::OnClick() {
    if (_open) return Close();
    Open();
}

void DropDown::Close() {
    if (_open) _open->Destroy();
}

bool DropDown::CloseOpen() {
    // Read before the list is destroyed, since the handle is empty afterwards.
    const bool isOpen = static_cast<bool>(_lastOpen);
    if (isOpen) _lastOpen->Destroy();
    return isOpen;
}

void DropDown::Open() {
    // It lies over everything else of the canvas, uncut, and a press beside it closes it.
    Handle<SceneObject> canvas = Canvas::Around(Object());
    Handle<Image> look = Object().Get<Image>();
    if (!canvas || !look) return;
    _lastOpen = _open = World::Make("Options", canvas);
    Handle<Canvas> layer = _open->Add<Canvas>();
    // The list hangs from the outermost canvas, whose layer may differ from the field's.
    layer->sortLayer = look->SortLayer();
    layer->sortOrder = std::numeric_limits<int16_t>::max();
    // The field moves with the screen's shape, and the list would stay.
    canvas->SizeChanged().Add({layer.Get(), [] { CloseOpen(); }});
    Handle<SceneObject> cover = World::Make("Cover", _open);
    cover->SetSize(canvas->Size() * 2);
    cover->Add<ClickArea>();
    cover->Pointer(PointerKind::Click).Add({this, [this](const PointerEvent&) { Close(); }});

    Handle<SceneObject> copy = Duplicate(Handle<SceneObject>(list), _open);
    // `entry` points into the original list, so its twin in the copy is found by name. That name
    // must tell it apart from the other objects of the list.
    Handle<SceneObject> pattern = copy->Find(entry->Name()), rows = pattern->Parent();
    pattern->Hide();
    auto count = static_cast<int>(options.Count());
    for (int i = 0; i < count; ++i) AddEntry(pattern, i);

    float line = entry->Height(), all = line * static_cast<float>(count);
    // Rows lying directly in the list cannot scroll, so all are shown. Otherwise ten rows of 40
    // take 400, of which min(400, 40 * 6.5) = 260 are seen.
    float seen = rows->Parent() == copy ? all : std::min(all, line * kMostEntriesSeen);
    rows->SetHeight(all);
    // Adds what the list has around the scrolling part: if the list is 300 high and that part 280,
    // 260 becomes 280.
    Place(*copy, *canvas, seen + copy->Height() - rows->Parent()->Height());
    // Scrolls the selected row to the middle. With ten rows of 40, index 5 gives 40 * 5.5 - 130 =
    // 90, within the limits 0 and 140; index -1 ends at 0.
    rows->SetAnchorPosition({0, std::clamp(line * (static_cast<float>(_index) + 0.5f) - seen / 2, 0.0f, all - seen), 0});
    copy->Show();
}

void DropDown::AddEntry(const Handle<SceneObject>& pattern, int32_t index) {
    const Text& option = options[static_cast<uint32_t>(index)];
    Handle<SceneObject> made = Duplicate(pattern, pattern->Parent());
    float line = pattern->Height();
    made->SetName(option);
    made->SetAnchors({0, 1}, {1, 1});
    // Corners count from the top edge downwards: with rows of 40, index 2 reaches from -80 to
    // -120.
    made->SetCorners({0, -line * static_cast<float>(index + 1)}, {0, -line * static_cast<float>(index)});
    made->Show();
    made->Below<Label>(true)->text = option;
    if (Handle<SceneObject> mark = made->Find("mark")) mark->Show(index == _index);
    made->Get<Button>()->Click.Add({this, [this, index] {
        Close();
        SetIndex(index);
    }});
}

void DropDown::Place(SceneObject& shown, const SceneObject& canvas, float height) const {
    // Below the field or, where that has no room, above it; at the field's own scale.
    Rect own = Object().Bounds(), screen = canvas.Bounds();
    Vector2 low = canvas.ToLocal(Object().ToWorld({own.X, own.Y, 0})).XY();
    Vector2 high = canvas.ToLocal(Object().ToWorld({own.Right(), own.Top(), 0})).XY();
    // A field 200 wide that covers 150 units of the canvas has a scale of 0.75, so a list 260 high
    // reaches 195.
    float scale = own.Width > 0 ? (high.X - low.X) / own.Width : 1, reach = height * scale;
    // If the field's lower edge is at -300 and the canvas ends at -360, the list would reach -300
    // - 4 - 195 = -499, so it goes above. There its top stops at the canvas's top, even if it then
    // covers the field.
    float top = low.Y - kGap - reach >= screen.Y ? low.Y - kGap : std::min(high.Y + kGap + reach, screen.Top());
    shown.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    // With the pivot in the upper left corner, the position set below is that corner.
    shown.SetPivot({0, 1});
    shown.SetSize({own.Width, height});
    shown.SetScale({scale, scale, 1});
    shown.SetWorldPosition(canvas.ToWorld({low.X, top, 0}));
}

}  // namespace engine

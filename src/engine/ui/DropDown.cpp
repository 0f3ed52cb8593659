#include "engine/ui/DropDown.h"

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClickArea.h"

namespace engine {

COMPONENT_FIELDS(DropDown, options, As("index", _index), label, Changed)

void DropDown::OnCreated() {
    Control::OnCreated();
    if (label) return;
    Handle<SceneObject> object = World::Make("Text", Object());
    object->SetAnchors({0, 0}, {1, 1});
    object->SetCorners({12, 0}, {-12, 0});
    label = object->Add<Label>();
    label->color = {0.15f, 0.15f, 0.2f};
}

void DropDown::OnLateFrame() {
    Control::OnLateFrame();
    if (label) label->text = SelectedText();
}

void DropDown::OnHidden() {
    Control::OnHidden();
    Close();
}

void DropDown::SetIndex(int32_t index) {
    if (_index == index) return;
    _index = index;
    Changed.Raise(index);
}

Text DropDown::SelectedText() const {
    return _index >= 0 && static_cast<uint32_t>(_index) < options.Count() ? options[static_cast<uint32_t>(_index)] : Text();
}

void DropDown::OnClick() {
    _list ? Close() : Open();
}

void DropDown::Close() {
    if (_list) _list->Destroy();
}

void DropDown::Open() {
    // It lies over everything else of the canvas, uncut, and a press beside it closes it.
    Handle<SceneObject> canvas = Canvas::Around(Object());
    Handle<Image> look = Object().Get<Image>();
    if (!canvas || !look) return;
    _list = World::Make("Options", canvas);
    Handle<Canvas> layer = _list->Add<Canvas>();
    layer->sortLayer = look->SortLayer();
    layer->sortOrder = std::numeric_limits<int16_t>::max();
    Handle<SceneObject> cover = World::Make("Cover", _list);
    cover->SetSize(canvas->Size() * 2);
    cover->Add<ClickArea>();
    cover->Pointer(PointerKind::Click).Add({this, [this](const PointerEvent&) { Close(); }});

    // As many columns as the height of the canvas asks for, below the field or, where that has no room, over it.
    Vector2 cell = Object().Size(), screen = canvas->Size();
    auto count = static_cast<int>(options.Count());
    int perColumn = std::max(static_cast<int>(screen.Y / std::max(cell.Y, 1.0f)), 1), columns = (count + perColumn - 1) / perColumn;
    if (columns > 1) cell.X = std::max(cell.X / static_cast<float>(columns), cell.Y * 2);
    Vector2 size = cell * Vector2 {static_cast<float>(columns), static_cast<float>(std::min(count, perColumn))};
    Vector2 low = Object().ToLocal(canvas->ToWorld({-screen.X / 2, -screen.Y / 2, 0})).XY(), high = low + screen;
    Rect own = Object().Bounds();
    float left = std::max(std::min(own.X, high.X - size.X), low.X), top = std::min(std::max(own.Y, low.Y + size.Y), high.Y);

    AddPart("Frame", {left - 1, top - size.Y - 1, size.X + 2, size.Y + 2})->Add<Image>()->color = {0, 0, 0, 0.4f};
    for (int i = 0; i < count; ++i) {
        const Text& option = options[static_cast<uint32_t>(i)];
        auto column = static_cast<float>(i / perColumn), line = static_cast<float>(i % perColumn);
        Handle<SceneObject> entry = AddPart(option, {left + cell.X * column, top - cell.Y * (line + 1), cell.X, cell.Y});
        entry->Add<Button>()->Click.Add({this, [this, i] {
                                             Close();
                                             SetIndex(i);
                                         }});
        entry->Get<Image>()->sprite = look->sprite;
        entry->Get<Image>()->color = look->color;
        if (auto words = Duplicate(label, entry)) words->text = option;
    }
}

Handle<SceneObject> DropDown::AddPart(const Text& name, const Rect& place) {
    Handle<SceneObject> part = World::Make(name, _list);
    part->SetSize(place.Size());
    part->SetWorldPosition(Object().ToWorld(place.Center()));
    return part;
}

}  // namespace engine

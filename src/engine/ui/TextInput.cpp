#include "engine/ui/TextInput.h"

#include "engine/platform/Device.h"
#include "engine/render/Stage.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/ClipArea.h"

namespace engine {

/// Draws the caret and what is selected, on the label.
class TextInput::Marks final : public Drawable {
    COMPONENT(Marks)

public:
    Handle<TextInput> input;

    void Draw(Pen& pen) override;
};

COMPONENT_FIELDS(TextInput::Marks, input)
COMPONENT_FIELDS(TextInput, As("text", _text), placeholder, limit, label, hint, Changed, Ended)

namespace {

bool IsInside(std::string_view text, size_t at) {
    return at < text.size() && (text[at] & 0xC0) == 0x80;
}

uint32_t After(std::string_view text, uint32_t at) {
    if (at < text.size()) ++at;
    while (IsInside(text, at)) ++at;
    return at;
}

uint32_t Before(std::string_view text, uint32_t at) {
    if (at > 0) --at;
    while (at > 0 && IsInside(text, at)) --at;
    return at;
}

uint32_t UnitsOf(std::string_view text) {
    uint32_t units = 0;
    for (size_t i = 0; i < text.size(); ++i) units += !IsInside(text, i) + (static_cast<uint8_t>(text[i]) >= 0xF0);
    return units;
}

}  // namespace

void TextInput::OnCreated() {
    Control::OnCreated();
    if (!label) {
        Handle<SceneObject> object = World::Make("Text", Object());
        object->SetAnchors({0, 0}, {1, 1});
        object->SetCorners({12, 0}, {-12, 0});
        label = object->Add<Label>();
        label->align = Anchor::Left;
        label->color = {0.15f, 0.15f, 0.2f};
    }
    label->markup = label->wrap = false;
    label->Object().GetOrAdd<Marks>()->input = this;
    Object().GetOrAdd<ClipArea>();
    ShowText();
}

void TextInput::SetText(NX::Text text) {
    NX::Text before = _text;
    SetSilently(std::move(text));
    if (_text != before) Changed.Raise(_text);
}

void TextInput::SetSilently(NX::Text text) {
    _text = limit > 0 ? Cut(std::move(text), static_cast<uint32_t>(limit)) : std::move(text);
    _caret = std::min(_caret, _text.Length());
    while (IsInside(_text, _caret)) --_caret;
    _anchor = _caret;
    ShowText();
}

NX::Text TextInput::Cut(NX::Text text, uint32_t room) const {
    while (UnitsOf(text) > room) text = text.View().substr(0, Before(text, text.Length()));
    return text;
}

void TextInput::Focus() {
    if (!interactable || HasFocus()) return;
    std::optional<Seen> seen = FindSeen(Object());
    PixelRect place = seen ? seen->Map.Around(Object().Bounds()) : PixelRect();
    Typing::Begin(Handle<TextInput>(this), {float(place.Left), float(place.Top), float(place.Width()), float(place.Height())});
    _isFocused = true;
    _touches = Touches().size();
    MoveTo(_text.Length(), false);
}

bool TextInput::HasFocus() const {
    return _isFocused && Typing::Taker().Get() == this;
}

void TextInput::SelectAll() {
    _anchor = 0;
    _caret = _text.Length();
}

void TextInput::End() {
    if (!std::exchange(_isFocused, false)) return;
    Typing::End(Handle<TextInput>(this));
    _composing = {};
    _anchor = _caret;
    ShowText();
    Ended.Raise(_text);
}

void TextInput::OnFrame() {
    if (IsBlank() && label->text != placeholder) ShowText();  // which may be set at any time
    if (!_isFocused) return;
    bool isPressedElsewhere = Touches().size() > std::exchange(_touches, Touches().size()) && GetState() != State::Pressed;
    if (!HasFocus() || isPressedElsewhere) End();
}

void TextInput::OnHidden() {
    Control::OnHidden();
    End();
}

void TextInput::OnPress(const PointerEvent& event) {
    if (!HasFocus()) {
        Focus();
        return SelectAll();  // or a name that is only suggested would have to be deleted first
    }
    std::optional<Vector2> point = FindPoint(label->Object(), event.Position);
    uint32_t at = 0;
    while (point && at < _text.Length() && (PlaceOf(at) + PlaceOf(After(_text, at))) / 2 < point->X) at = After(_text, at);
    MoveTo(at, false);
}

void TextInput::OnTyped(const NX::Text& text) {
    _composing = {};
    Replace(text);
}

void TextInput::OnComposing(const NX::Text& text) {
    _composing = text;
    ShowText();
}

void TextInput::OnKey(Key key, bool control, bool shift) {
    if (!_composing.IsEmpty()) return;  // the input method uses them
    auto [from, to] = Selection();
    auto remove = [&](uint32_t first, uint32_t last) {
        if (from == to) std::tie(_anchor, _caret) = std::pair(first, last);
        Replace({});
    };
    switch (key) {
        case Key::Left: MoveTo(from == to || shift ? Before(_text, _caret) : from, shift); break;
        case Key::Right: MoveTo(from == to || shift ? After(_text, _caret) : to, shift); break;
        case Key::Home:
        case Key::Up: MoveTo(0, shift); break;
        case Key::End:
        case Key::Down: MoveTo(_text.Length(), shift); break;
        case Key::Backspace: remove(Before(_text, _caret), _caret); break;
        case Key::Delete: remove(_caret, After(_text, _caret)); break;
        case Key::Enter:
        case Key::KeypadEnter:
        case Key::Escape: End(); break;
        case Key::A:
            if (control) SelectAll();
            break;
        case Key::C:
        case Key::X:
            if (!control || from == to) break;
            Device::SetClipboard(_text.View().substr(from, to - from));
            if (key == Key::X) Replace({});
            break;
        case Key::V:
            if (control) Replace(Device::Clipboard().Replace("\r", "").Replace("\n", " "));
            break;
        default: break;
    }
}

void TextInput::Replace(const NX::Text& by) {
    auto [from, to] = Selection();
    NX::Text start = _text.View().substr(0, from), end = _text.View().substr(to);
    uint32_t taken = UnitsOf(start) + UnitsOf(end);
    NX::Text added = limit > 0 ? Cut(by, static_cast<uint32_t>(limit) - std::min(taken, static_cast<uint32_t>(limit))) : by;
    _caret = _anchor = from + added.Length();
    SetText(start + added + end);
}

void TextInput::MoveTo(uint32_t place, bool selects) {
    _caret = place;
    if (!selects) _anchor = place;
    ShowText();
}

float TextInput::PlaceOf(uint32_t at) const {
    Array<CharacterBox> boxes = label->CharacterBoxes();
    if (IsBlank() || boxes.IsEmpty()) return label->Object().Bounds().X;
    size_t index = 0;
    for (uint32_t i = 0; i < std::min(at, label->text.Length()); i = After(label->text, i)) ++index;
    return index < boxes.size() ? boxes[index].X : boxes.Last().X + boxes.Last().Width;
}

void TextInput::ShowText() {
    if (hint) hint->Show(IsBlank());
    if (!label) return;
    label->text = IsBlank() ? placeholder : NX::Text(_text.View().substr(0, _caret)) + _composing + _text.View().substr(_caret);
    label->color.A = IsBlank() ? 0.5f : 1;

    // The end of a long text moves into sight with the caret.
    SceneObject& object = label->Object();
    Rect area = object.Bounds();
    float place = CaretPlace() - area.X, shift = std::clamp(_shift, -place, std::max(area.Width - place, -place));
    if (HasFocus() || shift > _shift) object.SetAnchorPosition(object.AnchorPosition() + Vector3(shift - std::exchange(_shift, shift), 0));
}

void TextInput::Marks::Draw(Pen& pen) {
    if (!input || !input->HasFocus()) return;
    const Label& label = *input->label;
    float height = label.fontSize * 1.25f, bottom = Object().Bounds().Center().Y - height / 2;
    auto [from, to] = input->Selection();
    if (from != to) {
        float start = input->PlaceOf(from);
        pen.Plain({start, bottom, input->PlaceOf(to) - start, height}, {0.3f, 0.5f, 1, 0.35f});
    }
    bool isLit = std::fmod(Clock::RealNow(), 1.0) < 0.5;
    if (isLit) pen.Plain({input->CaretPlace() - 1, bottom, 2, height}, label.color.WithAlpha(1));
}

}  // namespace engine

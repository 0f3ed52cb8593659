/*
 * Edits one line of text with a caret, a selection and an input method. Typing sends text and keys
 * here while the input has the focus; edits pass through Replace and SetText to SetSilently, which
 * cuts to the limit and calls ShowText. The caret and the anchor are byte offsets into the text,
 * while the limit counts UTF-16 units. The label shows the text with the composed part put in, and
 * Marks draws over it. End gives up the focus, keeps what was being composed and raises Ended.
 */
#include "engine/ui/TextInput.h"

#include "engine/platform/Device.h"
#include "engine/render/Stage.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/ClipArea.h"
#include "libs/utilities/Utf8.h"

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

/// Where there is no limit: a whole book would take minutes to lay out.
constexpr size_t kLongestPaste = 1000;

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
    // PlaceOf and OnPress pair the characters of the text with the label's boxes one by one and
    // look only at X, so tags or a second line would put the caret in the wrong place.
    label->markup = label->wrap = false;
    label->Object().GetOrAdd<Marks>()->input = this;
    Object().GetOrAdd<ClipArea>();
    ShowText();
}

void TextInput::SetText(NX::Text text) {
    NX::Text before = _text;
    SetSilently(std::move(text));
    if (_text != before) Changed.Raise(NX::Text(_text));  // whoever listens may set another one
}

void TextInput::SetSilently(NX::Text text) {
    if (limit > 0 && std::cmp_greater(Utf8::CountUnits(text), limit)) text = Utf8::Start(text, static_cast<size_t>(limit));
    _text = std::move(text);
    // A caret inside the new text goes to the start of the character it falls in. In "éa", whose
    // first character takes two bytes, 2 stays 2 and 1 becomes 0. At or beyond the end it goes to
    // the end.
    _caret = _anchor = _caret < _text.Length() ? Utf8::Before(_text, _caret + 1) : _text.Length();
    ShowText();
}

void TextInput::Focus() {
    if (!interactable || HasFocus()) return;
    std::optional<Seen> seen = FindSeen(Object());
    PixelRect place = seen ? seen->Map.Around(Object().Bounds()) : PixelRect();
    Typing::Begin(Handle<TextInput>(this), {float(place.Left), float(place.Top), float(place.Width()), float(place.Height())});
    _isFocused = true;
    // The press that gives the focus is counted already, or OnFrame could take it for a press
    // elsewhere.
    _touches = Touches().size();
    // Comes after the focus is set, since ShowText scrolls to a caret on the right only with the
    // focus.
    MoveTo(_text.Length(), false);
}

bool TextInput::HasFocus() const {
    // Another taker may have replaced this one while the flag is still set; OnFrame notices that
    // and calls End.
    return _isFocused && Typing::Taker().Get() == this;
}

void TextInput::SelectAll() {
    _anchor = 0;
    _caret = _text.Length();
}

void TextInput::End() {
    // Clearing the flag first makes a second call do nothing, also one from a listener of Changed
    // or Ended.
    if (!std::exchange(_isFocused, false)) return;
    Typing::End(Handle<TextInput>(this));
    // OnTyped empties _composing before it uses its argument, so it has to get a copy.
    if (!_composing.IsEmpty()) OnTyped(NX::Text(_composing));  // the player sees it as a part of the text
    _anchor = _caret;
    ShowText();
    Ended.Raise(NX::Text(_text));
}

void TextInput::OnFrame() {
    if (IsBlank() && label->text != placeholder) ShowText();  // the placeholder may be set at any time
    if (!_isFocused) return;
    // One more touch than in the last frame is a new press; unless this input is the one pressed,
    // it fell elsewhere.
    bool isPressedElsewhere = Touches().size() > _touches && GetState() != State::Pressed;
    _touches = Touches().size();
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
    if (!_composing.IsEmpty()) return;  // the selection is what it replaces
    std::optional<Vector2> point = FindPoint(label->Object(), event.Position);
    size_t at = 0;
    for (const CharacterBox& box : label->CharacterBoxes()) {
        // Beyond the middle of a character the caret goes behind it: with a box from 10 to 18, a
        // press at 13 lands before it and one at 15 after it.
        if (!point || point->X <= box.X + box.Width / 2) break;
        at = Utf8::After(_text, at);
    }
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
    if (key == Key::Escape) Typing::HideRelease(key);  // else the back key would close the window, too
    if (!_composing.IsEmpty()) return;                 // the input method uses them
    auto [from, to] = Selection();
    auto remove = [&](size_t first, size_t last) {  // removes what is selected, else from `first` to `last`
        // With no selection, the range to delete becomes the selection, so Replace handles both
        // cases. At either end of the text the range may be empty, and nothing is removed.
        if (from == to) std::tie(_anchor, _caret) = std::pair(first, last);
        Replace({});
    };
    switch (key) {
        // Without Shift, an arrow key collapses a selection to its near end and doesn't move on
        // from there.
        case Key::Left: MoveTo(from == to || shift ? Utf8::Before(_text, _caret) : from, shift); break;
        case Key::Right: MoveTo(from == to || shift ? Utf8::After(_text, _caret) : to, shift); break;
        case Key::Home:
        case Key::Up: MoveTo(0, shift); break;
        case Key::End:
        case Key::Down: MoveTo(_text.Length(), shift); break;
        case Key::Backspace: remove(Utf8::Before(_text, _caret), _caret); break;
        case Key::Delete: remove(_caret, Utf8::After(_text, _caret)); break;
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
            if (control) Paste();
            break;
        default: break;
    }
}

void TextInput::Paste() {
    NX::Text pasted = Device::Clipboard().Replace("\r", "").Replace("\n", " ");
    // An empty input counts as whole, too: both pairs are 0 and 0.
    const bool isWhole = Selection() == std::pair<size_t, size_t>(0, _text.Length());
    if (isWhole) pasted = pasted.Trim();  // a code is often copied with a blank or the end of its line
    if (!pasted.IsEmpty()) Replace(pasted);
}

void TextInput::Replace(const NX::Text& by) {
    auto [from, to] = Selection();
    NX::Text start = _text.View().substr(0, from), end = _text.View().substr(to);
    // Only the new part is cut, never the text behind the caret. With a limit of 10 and 7 units
    // kept, 3 are left, so "hello" goes in as "hel". The inner minimum keeps the subtraction from
    // going below zero.
    const size_t taken = Utf8::CountUnits(start) + Utf8::CountUnits(end),
                 most = limit > 0 ? static_cast<size_t>(limit) : taken + kLongestPaste;
    NX::Text added = Utf8::Start(by, most - std::min(taken, most));
    // Set before SetText, which keeps a caret that lies within the new text and redraws with it.
    _caret = _anchor = from + added.Length();
    SetText(start + added + end);
}

void TextInput::MoveTo(size_t place, bool selects) {
    _caret = place;
    if (!selects) _anchor = place;
    ShowText();
}

float TextInput::PlaceOf(size_t at) const {
    Array<CharacterBox> boxes = label->CharacterBoxes();
    // The boxes belong to the placeholder then, and the caret stands at its left.
    if (IsBlank() || boxes.IsEmpty()) return label->Object().Bounds().X;
    size_t index = 0;
    // Bytes become a count of characters, which is the index of the box. In "éa", byte 2 gives box
    // 1; byte 3 is behind the last box, so its right edge counts.
    for (size_t i = 0; i < std::min<size_t>(at, label->text.Length()); i = Utf8::After(label->text, i)) ++index;
    return index < boxes.size() ? boxes[index].X : boxes.Last().X + boxes.Last().Width;
}

void TextInput::ShowText() {
    if (hint) hint->Show(IsBlank());
    if (!label) return;
    auto [from, to] = ComposedOver();
    // With "abcd", "bc" selected and "x" composed, this shows "axd", while _text stays as it is
    // until OnTyped.
    label->text = IsBlank() ? placeholder : NX::Text(_text.View().substr(0, from)) + _composing + _text.View().substr(to);
    label->color.A = IsBlank() ? 0.5f : 1;

    // The end of a long text moves into sight with the caret.
    SceneObject& object = label->Object();
    Rect area = object.Bounds();
    // Moves the label no further than needed. With a width of 100 and the caret at 130, a shift of
    // 0 becomes -30; with the caret back at 20, it becomes -20. The outer maximum keeps the limits
    // in order for a negative width, as clamp demands.
    float place = CaretPlace() - area.X, shift = std::clamp(_shift, -place, std::max(area.Width - place, -place));
    // Without the focus the label may only move back to the right, so a long text that is set from
    // code keeps showing its start.
    if (HasFocus() || shift > _shift) {
        object.SetAnchorPosition(object.AnchorPosition() + Vector3(shift - _shift, 0));
        _shift = shift;
    }
}

void TextInput::Marks::Draw(Pen& pen) {
    if (!input || !input->HasFocus()) return;
    const Label& label = *input->label;
    float height = label.fontSize * 1.25f, bottom = Object().Bounds().Center().Y - height / 2;
    auto [from, to] = input->Selection();
    // While something is composed, the label no longer shows the selected text, and these offsets
    // would not fit it.
    if (from != to && input->_composing.IsEmpty()) {
        float start = input->PlaceOf(from);
        pen.Plain({start, bottom, input->PlaceOf(to) - start, height}, {0.3f, 0.5f, 1, 0.35f});
    }
    bool isLit = std::fmod(Clock::RealNow(), 1.0) < 0.5;
    if (isLit) pen.Plain({input->CaretPlace() - 1, bottom, 2, height}, label.color.WithAlpha(1));
}

}  // namespace engine

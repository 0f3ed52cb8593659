#pragma once

#include "engine/input/Typing.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"

namespace engine {

/// One line that the player can write.
class TextInput final : public Control, public TextTaker {
    COMPONENT(TextInput)

public:
    /// Shown while there is no text.
    Text placeholder;
    /// The longest text, in UTF-16 units; 0: none.
    int32_t limit = 0;
    /// Shows the text, in its own font and size. One is made where there is none.
    OptionalHandle<Label> label;
    /// Shown while there is no text, like a label with a caption.
    OptionalHandle<SceneObject> hint;

    Event<const NX::Text&> Changed;
    /// The player is done: by Enter, Escape or a press elsewhere, or the input was hidden.
    Event<const NX::Text&> Ended;

    const NX::Text& Text() const { return _text; }
    void SetText(NX::Text text);
    void SetSilently(NX::Text text);

    /// Everything typed comes here from now on.
    void Focus();
    bool HasFocus() const;
    void SelectAll();

    void OnTyped(const NX::Text& text) override;
    void OnComposing(const NX::Text& text) override;
    void OnKey(Key key, bool control, bool shift) override;

protected:
    void OnCreated() override;
    void OnPress(const PointerEvent& event) override;
    void OnFrame() override;
    void OnHidden() override;

private:
    class Marks;

    NX::Text _text, _composing;
    size_t _caret = 0, _anchor = 0;  // in bytes; what lies between them is selected
    float _shift = 0;                // of the label, so that the caret is in sight
    size_t _touches = 0;             // in the last frame
    bool _isFocused = false;

    std::pair<size_t, size_t> Selection() const { return std::minmax(_caret, _anchor); }
    /// What an input method composes is shown in place of the selection.
    std::pair<size_t, size_t> ComposedOver() const { return _composing.IsEmpty() ? std::pair(_caret, _caret) : Selection(); }
    void Paste();
    void Replace(const NX::Text& by);
    void MoveTo(size_t place, bool selects);
    void End();
    bool IsBlank() const { return _text.IsEmpty() && _composing.IsEmpty(); }
    void ShowText();
    /// Where the character at this byte of what is shown begins, in the label's space.
    float PlaceOf(size_t at) const;
    float CaretPlace() const { return PlaceOf(ComposedOver().first + _composing.Length()); }
};

}  // namespace engine

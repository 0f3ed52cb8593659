#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// One button of a `ChoiceGroup`: the kit's `Choice`.
class ChoiceButton final : public Component {
    COMPONENT(ChoiceButton)

public:
    void OnClick(Action<> click);
    void SetSelect(bool select) { _selectObj->Show(select); }

private:
    Handle<Button> _btn;
    Handle<SceneObject> _selectObj;
};

/// What happens when the last member of a set is switched off.
enum class Emptied : uint8_t { BackToAll, KeepsLast, StaysEmpty };

/// How presses change a choice. It is one value, or with `All` a set of bits.
struct ChoiceRule {
    int64_t All = 0;
    Emptied WhenEmptied = Emptied::BackToAll;

    /// While all are chosen, a press chooses that one alone.
    int64_t AfterPress(int64_t value, int64_t pressed) const;
    /// While all are chosen, only the button for all is marked, if there is one.
    bool IsMarked(int64_t value, int64_t button, bool hasAllButton) const;
};

constexpr ChoiceRule AnyOf(auto all, Emptied whenEmptied = Emptied::BackToAll) {
    return {static_cast<int64_t>(all), whenEmptied};
}

/// A row of buttons that choose one value, or a set of flags.
///
///     _order.Init(_orderRow, {true, false});                                  // <Choices name="_orderRow"><Choice .../>...
///     _ranks.Init(_rankRow, {Rank::All, Rank::R, Rank::SR}, AnyOf(Rank::All));
template <class E>
class ChoiceGroup final : public Node {
public:
    Action<E> OnChange;

    /// Call it once, with a value for each button below `row`, in their order.
    void Init(const Handle<SceneObject>& row, Array<E> values, ChoiceRule rule = {}) {
        _buttons = row->AllBelow<ChoiceButton>(true);
        if (_buttons.Count() != values.Count())
            throw ArgumentError("The choices of '" + row->Name() + "' and their values differ in number.");
        _values = std::move(values);
        _rule = rule;
        for (size_t i = 0; i < _values.Count(); ++i) _buttons[i]->OnClick({this, [this, i] { Press(_values[i]); }});
    }
    E Value() const { return _value; }
    void Set(E value) {
        _value = value;
        const bool hasAllButton = _values.Contains(static_cast<E>(_rule.All));
        for (size_t i = 0; i < _values.Count(); ++i) _buttons[i]->SetSelect(_rule.IsMarked(Bits(value), Bits(_values[i]), hasAllButton));
    }

private:
    Array<Handle<ChoiceButton>> _buttons;
    Array<E> _values;
    ChoiceRule _rule;
    E _value {};

    static int64_t Bits(E value) { return static_cast<int64_t>(value); }
    void Press(E pressed) {
        Set(static_cast<E>(_rule.AfterPress(Bits(_value), Bits(pressed))));
        OnChange(_value);
    }
};

}  // namespace game

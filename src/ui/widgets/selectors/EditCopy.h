#pragma once

#include "core/Window.h"
#include "engine/ui/Button.h"
#include "ui/widgets/selectors/ChoiceGroup.h"

namespace game {

/// The base of the pop-ups for sort and filter. They edit a copy: `_sureBtn` answers with it, `_resetBtn`, if the layout has one, puts it
/// back, and closing changes nothing.
///
///     void GiftBoxSortWnd::SetData(const GiftSort& sort) {
///         Bind(_kinds, &GiftSort::Kinds, {Kind::All, Kind::Item, Kind::Equip}, AnyOf(Kind::All));
///         Bind(_orders, &GiftSort::IsPositive, {true, false});
///         Edit(sort);
///     }
template <class State>
class EditCopy : public AnswerWindow<State> {
protected:
    /// Lets the choices below `row` edit this field.
    template <class E>
    void Bind(const Handle<SceneObject>& row, E State::* field, std::type_identity_t<Array<E>> values, ChoiceRule rule = {}) {
        auto group = std::make_shared<ChoiceGroup<E>>();
        group->Init(row, std::move(values), rule);
        group->OnChange = {this, [this, field](E value) {
            State changed = _copy;
            changed.*field = value;
            Edit(std::move(changed));
        }};
        _showGroups.Add([group, field](const State& state) { group->Set(state.*field); });
    }
    /// Takes this as the copy, and shows it.
    void Edit(State state) {
        _copy = std::move(state);
        for (const auto& show : _showGroups) show(_copy);
        OnEdited();
    }
    const State& Copy() const { return _copy; }

    /// For what follows the copy beside the choices.
    virtual void OnEdited() {}
    /// What the reset button leads to.
    virtual State Defaults() const { return {}; }

    void OnPlaced() override {
        OnButton("_sureBtn", {this, [this] { this->Answer(_copy); }});
        OnButton("_resetBtn", {this, [this] { Edit(Defaults()); }});
    }

private:
    State _copy {};
    Array<std::function<void(const State&)>> _showGroups;

    void OnButton(std::string_view name, Action<> click) {
        if (Handle<SceneObject> button = this->Object().Find(name)) button->Get<Button>()->Click.Add(std::move(click));
    }
};

}  // namespace game

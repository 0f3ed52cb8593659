#pragma once

#include "core/Window.h"
#include "engine/ui/Button.h"
#include "ui/widgets/selectors/ChoiceGroup.h"

namespace game {

/// The base of the pop-ups for sort and filter. They edit a copy: `_sureBtn` answers with it, `_resetBtn`, if the layout has one, sets the
/// defaults, and closing changes nothing.
///
///     void GiftBoxSortWnd::SetData(const GiftBoxSortData& sortData) {
///         using enum GiftBoxFilterType;
///         Bind(_filters, &GiftBoxSortData::FilterType, {All, Item, Equip}, AnyOf(All));
///         Bind(_orders, &GiftBoxSortData::IsDownOrder, {true, false});
///         Edit(sortData);
///     }
template <class State>
class EditCopy : public AnswerWindow<State> {
protected:
    /// Lets the choices below `row` edit this field.
    template <class E>
    void Bind(const Handle<SceneObject>& row, E State::* field, std::type_identity_t<Array<E>> values, ChoiceRule rule = {}) {
        auto read = [field](const State& state) { return state.*field; };
        auto write = [field](State& state, E value) { state.*field = value; };
        AddGroup<E>(row, std::move(values), rule, read, write);
    }
    /// Lets the choices below `row` edit a set of switches. The first choice stands for all of them.
    void BindSwitches(const Handle<SceneObject>& row, Array<bool State::*> switches, Emptied whenEmptied = Emptied::BackToAll) {
        const uint32_t all = (1u << switches.Count()) - 1;
        Array<uint32_t> values {all};
        for (uint32_t i = 0; i < switches.Count(); ++i) values.Add(1u << i);
        auto read = [switches](const State& state) {
            uint32_t bits = 0;
            for (uint32_t i = 0; i < switches.Count(); ++i) bits |= uint32_t {state.*switches[i]} << i;
            return bits;
        };
        auto write = [switches](State& state, uint32_t bits) {
            for (uint32_t i = 0; i < switches.Count(); ++i) state.*switches[i] = bits >> i & 1;
        };
        AddGroup<uint32_t>(row, std::move(values), AnyOf(all, whenEmptied), read, write);
    }
    /// Makes `state` the copy and shows it.
    void Edit(State state) {
        _copy = std::move(state);
        for (const auto& show : _showGroups) show(_copy);
        OnEdited();
    }
    const State& Copy() const { return _copy; }

    /// Runs after each change, for what else depends on the copy.
    virtual void OnEdited() {}
    /// The state that the reset button sets.
    virtual State Defaults() const { return {}; }

    void OnPlaced() override {
        OnButton("_sureBtn", {this, [this] { this->Answer(_copy); }});
        OnButton("_resetBtn", {this, [this] { Edit(Defaults()); }});
    }

private:
    State _copy {};
    Array<std::function<void(const State&)>> _showGroups;

    template <class E>
    void AddGroup(const Handle<SceneObject>& row, Array<E> values, ChoiceRule rule, auto read, auto write) {
        auto group = std::make_shared<ChoiceGroup<E>>();
        group->Init(row, std::move(values), rule);
        group->OnChange = {this, [this, write](E value) {
            State changed = _copy;
            write(changed, value);
            Edit(std::move(changed));
        }};
        _showGroups.Add([group, read](const State& state) { group->Set(read(state)); });
    }
    void OnButton(std::string_view name, Action<> click) {
        if (Handle<SceneObject> button = this->Object().Find(name)) button->Get<Button>()->Click.Add(std::move(click));
    }
};

}  // namespace game

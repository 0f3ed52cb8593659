#pragma once

#include "ui/widgets/buttons/ButtonEvent.h"

#include <any>

namespace game {

/// The base of both kinds of tab. A tab knows nothing of its siblings: it reports clicks, and its owner selects it, mostly through a
/// `TabSet`.
class TabButton : public Component {
    COMPONENT(TabButton)

public:
    /// Each call adds a callback.
    void Initialization(Action<> callBack);
    template <class T>
    void Initialization(T key, std::type_identity_t<Action<T>> callBack) {
        _key = std::move(key);
        Initialization({this, [this, callBack] { callBack(Key<T>()); }});
    }
    /// Gives each tab one of the values as its key, in their order. Throws `IndexOutOfRange` if there are too few tabs.
    template <class T, std::derived_from<TabButton> Tab>
    static void EnumInitialization(const Array<T>& enumTypes, const Array<Handle<Tab>>& tabs, std::type_identity_t<Action<T>> callback) {
        for (size_t i = 0; i < enumTypes.Count(); ++i) tabs[i]->Initialization(enumTypes[i], callback);
    }
    /// Throws when the key has another type, or when there is none and `T` cannot be null.
    template <class T>
    T Key() const {
        if constexpr (std::convertible_to<std::nullptr_t, T>) {
            if (!_key.has_value()) return nullptr;
        }
        return std::any_cast<T>(_key);
    }

    /// A selected tab cannot be clicked.
    virtual void SetSelect(bool select);
    void SetTip(bool show);

    void OnPointerEnter() { ShowHover(true); }
    void OnPointerExit() { ShowHover(false); }
    void OnPointerDown() { ShowHover(true); }
    void OnPointerUp() { ShowHover(false); }

private:
    Handle<ButtonEvent> _btn;
    Handle<SceneObject> _selectObj;
    OptionalHandle<SceneObject> _hoverObj, tip;
    std::any _key;

    void ShowHover(bool show);
};

/// The kit's `Tab`.
class TabButtonObj final : public TabButton {
    COMPONENT(TabButtonObj)

public:
    void SetText(const Text& tabText);

private:
    Array<Handle<Label>> _tabTexts;
};

/// A tab whose selected look moves into place: the kit's `SideTab`.
class TabTyp3ButtonObj : public TabButton {
    COMPONENT(TabTyp3ButtonObj)

public:
    void SetSelect(bool select) override;

private:
    OptionalHandle<PositionTween> _tweenP;
};

}  // namespace game

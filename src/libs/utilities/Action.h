#pragma once

#include "libs/utilities/Owner.h"

#include <functional>
#include <type_traits>

namespace NX {

/// A callback with a result. When it is empty or its owner is gone, a call does nothing and returns `R()`.
///
/// A lambda with captures can only be given together with the object whose life it needs, so a reply or a tween that ends
/// after its window is harmless:
///
///     Countdown::Start(_timeText, end, {}, {this, [this] { Ended(); }});
///     _saveBtn->Click.Add({this, &MyWnd::Save});
///
/// A function without captures needs no owner.
template <class Signature>
class Func;

template <class F>
constexpr bool IsFunc = false;
template <class S>
constexpr bool IsFunc<Func<S>> = true;

template <class R, class... A>
class Func<R(A...)> {
public:
    Func() noexcept = default;
    Func(std::nullptr_t) noexcept {}

    template <class F>
        requires std::convertible_to<F, R (*)(A...)>
    Func(F function) : _call(static_cast<R (*)(A...)>(function)), _free(true) {}

    template <class F>
        requires(std::is_invocable_r_v<R, F&, A...> && !std::convertible_to<F, R (*)(A...)> && !IsFunc<F>)
    Func(F) = delete;  // a lambda with captures needs its owner: {this, [this] { ... }}

    template <std::derived_from<Owner> O, class F>
        requires std::is_invocable_r_v<R, F&, A...>
    Func(O* owner, F function) : _life(owner ? owner->GetLife() : Life()), _call(std::move(function)) {}

    template <std::derived_from<Owner> O, class C>
        requires std::derived_from<O, C>
    Func(O* owner, R (C::*method)(A...))
        : Func(owner, [owner, method](A... args) -> R { return (owner->*method)(std::forward<A>(args)...); }) {}

    /// A callback that calls `function` and lives as long as `inner`, for code that wraps the callbacks it was given.
    template <class S, class F>
    static Func Around(const Func<S>& inner, F function) {
        Func func;
        func._life = inner._life;
        func._call = std::move(function);
        func._free = inner._free;
        return func;
    }
    bool IsBoundTo(const Owner& owner) const { return _life == owner.GetLife(); }

    /// False when it is empty or its owner is gone.
    explicit operator bool() const noexcept { return _call && (_free || _life.IsAlive()); }

    R operator()(A... args) const {
        if (!*this) return R();
        auto call = _call;  // the call may replace this very callback
        return call(std::forward<A>(args)...);
    }

private:
    template <class S>
    friend class Func;

    Life _life;
    std::function<R(A...)> _call;
    bool _free = false;  // bound to no owner
};

/// A callback without a result; see `Func`.
template <class... A>
using Action = Func<void(A...)>;

}  // namespace NX

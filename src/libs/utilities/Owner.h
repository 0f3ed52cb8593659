#pragma once

#include "libs/utilities/Errors.h"

#include <atomic>
#include <utility>

namespace NX {

/// Tells whether an `Owner` still lives, also after it is gone.
class Life {
public:
    constexpr Life() noexcept = default;
    Life(const Life& other) noexcept : _state(other._state) {
        if (_state) _state->Refs.fetch_add(1, std::memory_order_relaxed);
    }
    constexpr Life(Life&& other) noexcept : _state(std::exchange(other._state, nullptr)) {}
    Life& operator=(Life other) noexcept {
        std::swap(_state, other._state);
        return *this;
    }
    ~Life() {
        if (_state && _state->Refs.fetch_sub(1, std::memory_order_acq_rel) == 1) delete _state;
    }

    bool IsAlive() const noexcept { return _state && _state->Alive; }
    friend bool operator==(const Life& a, const Life& b) noexcept { return a._state == b._state; }

private:
    friend class Owner;
    struct State {
        std::atomic<uint32_t> Refs {1};
        bool Alive = true;
    };
    State* _state = nullptr;
};

/// The base of everything that callbacks and handles are bound to: they end with it. Used on the main thread alone.
class Owner {
public:
    Owner() = default;
    Owner(const Owner&) noexcept {}
    Owner& operator=(const Owner&) noexcept { return *this; }
    ~Owner() { SetAlive(false); }

    const Life& GetLife() const {
        if (!_life._state) _life._state = new Life::State;
        return _life;
    }

protected:
    /// False stops the callbacks and handles that are bound to this owner. They work again while a destroyed object runs its clean-up
    /// hooks.
    void SetAlive(bool alive) noexcept {
        if (!_life._state && !alive) return;
        GetLife()._state->Alive = alive;
    }

private:
    mutable Life _life;
};

}  // namespace NX

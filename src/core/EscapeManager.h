#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Turns the back key into the closing of the topmost window. Each window has its action in the stack while it is open.
class EscapeManager final : public Component {
    COMPONENT(EscapeManager)

public:
    // While one is set, a press of the back key is lost. These are plain switches: the first to clear one clears it for all.
    bool Lock = false;       // a window opens, or a sequence plays
    bool GuidwLock = false;  // the tutorial leads the player

    /// Gives the number by which `RemoveEvent` finds the action again.
    uint64_t SetEvent(Action<> action);
    /// Removes the topmost action, whoever set it.
    void RemoveEvent();
    /// Removes one action, wherever it lies; nothing when it is gone already.
    void RemoveEvent(uint64_t number);
    void ClearEvent() { _actionStack.clear(); }
    size_t EventCount() const { return _actionStack.size(); }
    /// The number of the topmost action, 0 for none. It is a higher one when something has opened over it.
    uint64_t Top() const { return _actionStack.empty() ? 0 : _actionStack.back().first; }

    /// Keeps an action in the stack while it lives. Windows hold one.
    class Entry {
    public:
        Entry() = default;
        explicit Entry(Action<> action);
        Entry(Entry&& other) noexcept : _number(std::exchange(other._number, 0)) {}
        Entry& operator=(Entry other) noexcept {
            std::swap(_number, other._number);
            return *this;
        }
        ~Entry();
        explicit operator bool() const { return _number != 0; }
        /// Whether the back key would reach this entry first.
        bool IsOnTop() const;
        /// Whether this entry came later.
        bool IsAbove(const Entry& other) const { return _number > other._number; }

    private:
        uint64_t _number = 0;
    };

protected:
    void OnFrame() override;

private:
    std::vector<std::pair<uint64_t, Action<>>> _actionStack;
    static inline uint64_t _lastNumber = 0;  // shared by all stacks, since an entry may outlive its own
};

}  // namespace game

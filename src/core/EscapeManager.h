#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Runs the topmost action of a stack when the player presses the back key. An open window mostly has one there that closes it.
class EscapeManager final : public Component {
    COMPONENT(EscapeManager)

public:
    // While either is true, the back key does nothing. The first to clear one clears it for all.
    bool Lock = false;       // a window opens, or a sequence plays
    bool GuidwLock = false;  // the tutorial leads the player

    /// Puts an action on top. Returns its number for `RemoveEvent`.
    uint64_t SetEvent(Action<> action);
    /// Removes the topmost action, whoever set it.
    void RemoveEvent();
    /// Removes the action with this number, if it is still there.
    void RemoveEvent(uint64_t number);
    void ClearEvent() { _actionStack.clear(); }
    size_t EventCount() const { return _actionStack.size(); }
    /// The number of the topmost action, 0 for none. Later actions have higher numbers.
    uint64_t Top() const { return _actionStack.empty() ? 0 : _actionStack.back().first; }

    /// Keeps an action in the stack as long as the entry lives.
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
        /// Whether this entry was added later than the other. An empty one counts as the oldest.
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

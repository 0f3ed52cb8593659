#pragma once

#include "core/Window.h"

namespace game {

class EventBuff;

/// Tells about one bonus of an event: a skill, or more of an item. Either comes with a hero.
class EventBuffInfoWnd final : public Window {
    COMPONENT(EventBuffInfoWnd)

public:
    static const WindowSetup Setup;
    /// A skill of 0 makes it the bonus in items.
    static void Create(uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock);
    void SetData(uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock);

    /// What the bonus does; for items that is the item's name.
    static Text CommentOf(uint32_t skillId, uint32_t itemId);

private:
    Handle<EventBuff> _eventBuff;
    Handle<Label> _name, _lock, _comment;
};

}  // namespace game

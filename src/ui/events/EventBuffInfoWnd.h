#pragma once

#include "core/Window.h"

namespace game {

class EventBuff;

/// Explains one bonus that a hero brings in an event: a skill, or more of an item.
class EventBuffInfoWnd final : public Window {
    COMPONENT(EventBuffInfoWnd)

public:
    static const WindowSetup Setup;
    /// With `skillId` 0 the bonus is more of an item.
    static void Create(uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock);
    static void CreateFor(EventBuff& icon);
    void SetData(uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock);

    /// The text of the skill, or with `skillId` 0 the one that names the item.
    static Text CommentOf(uint32_t skillId, uint32_t itemId);
    static void ShowIcon(EventBuff& icon, uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock);

private:
    Handle<EventBuff> _eventBuff;
    Handle<Label> _name, _lock, _comment;
};

}  // namespace game

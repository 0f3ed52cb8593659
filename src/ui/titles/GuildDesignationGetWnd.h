#pragma once

#include "core/Window.h"

namespace game {

class GuildDesignationObj;

/// Announces newly earned guild titles.
class GuildDesignationGetWnd final : public Window {
    COMPONENT(GuildDesignationGetWnd)

public:
    static const WindowSetup Setup;
    static void Create(Array<uint32_t> showIds);
    void SetData(const Array<uint32_t>& showIds);

private:
    Handle<GuildDesignationObj> _cellTemplate;
};

}  // namespace game

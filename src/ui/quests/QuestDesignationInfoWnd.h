#pragma once

#include "core/Window.h"

namespace game {

struct QuestSetting;

/// Tells about the title that an achievement grants.
class QuestDesignationInfoWnd final : public Window {
    COMPONENT(QuestDesignationInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<QuestSetting> xml);
    void SetData(Row<QuestSetting> xml);

private:
    Asset<SpriteAtlas> _designationKindIconAtlas;
    Handle<Image> _icon;
    Handle<Label> _nameText, _commentText;
};

}  // namespace game

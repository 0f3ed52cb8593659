#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

// The slots of the grids of titles, each a piece of the kit. A `GridView` reports their clicks.

namespace game {

class DesignationObj;
class GuildDesignationObj;
struct DesignationSetting;
struct QuestSetting;

/// True when the player has claimed the achievement that grants the title.
bool HoldsTitle(Row<QuestSetting> xml);
/// Titles that the server awards are never locked.
bool IsGuildTitleLocked(Row<DesignationSetting> xml);

/// The title of an achievement, marked when it is worn or not yet held.
class ChangeDesignationObj final : public Component {
    COMPONENT(ChangeDesignationObj)

public:
    Row<QuestSetting> QuestXml;

    /// Without a row it hides itself.
    void SetData(Row<QuestSetting> xml);
    void SetEmpty() { SetData(nullptr); }
    void SetSelect(bool select);

private:
    Handle<DesignationObj> _designationObj;
    Handle<SceneObject> _select, _use, _lock;
};

/// A guild title. Its owner sets the marks.
class SelectDesignationObj final : public Component {
    COMPONENT(SelectDesignationObj)

public:
    Row<DesignationSetting> Xml;

    void SetData(Row<DesignationSetting> xml);
    void SetCurrent(uint32_t currentId);
    void SetLock(bool isLock);
    void SetSelect(uint32_t selectId);

private:
    Handle<GuildDesignationObj> _guildDesignationObj;
    Handle<SceneObject> _usePicOn, _selectArea, _lock;
};

}  // namespace game

#pragma once

#include "core/Window.h"

namespace game {

class MonsterObj;
struct MonsterGroupSetting;
struct MonsterSetting;

class MonsterInfoWnd final : public Window {
    COMPONENT(MonsterInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<MonsterGroupSetting> groupXml);
    /// Without icon, level and boss mark, which come from a group.
    static void Create(Row<MonsterSetting> monsterXml);
    void SetData(Row<MonsterGroupSetting> groupXml, Row<MonsterSetting> monsterXml);

private:
    Asset<SpriteAtlas> _heroElementAtlas;
    Handle<MonsterObj> _monsterObj;
    Handle<Image> _elemant;
    Handle<Label> _monsterName, _monsterLv, _comment;
    Handle<SceneObject> _boosTag;
};

}  // namespace game

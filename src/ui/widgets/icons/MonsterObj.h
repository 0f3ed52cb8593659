#pragma once

#include "ui/widgets/icons/Icon.h"

namespace game {

struct MonsterGroupSetting;
struct MonsterSetting;

/// The icon of a monster. Without a row it hides itself, and it is for the owner to show it again.
class MonsterObj final : public Icon {
    COMPONENT(MonsterObj)

public:
    Row<MonsterGroupSetting> GroupXml;
    Row<MonsterSetting> Xml;

    /// For an owner that wants the presses; only the first call counts.
    void InitIcon(Action<MonsterObj&, ActionType> actionBack = {});
    /// The usual callback: a click tells about the monster.
    static void ShowTip(MonsterObj& icon, ActionType type);

    void SetEmpty();
    /// With the marks of a boss, if it is one in this group.
    void SetData(Row<MonsterGroupSetting> groupXml);
    void SetData(Row<MonsterSetting> xml);

protected:
    void Report(ActionType type) override { _actionBack(*this, type); }

private:
    Asset<SpriteAtlas> _heroAtlas, _heroElementAtlas;
    Handle<SceneObject> _bossBg, _bossMark;
    Handle<Image> _heroIcon, _elemant;
    Action<MonsterObj&, ActionType> _actionBack;
    bool _isInit = false;

    void Draw(Row<MonsterGroupSetting> groupXml, Row<MonsterSetting> xml);
};

}  // namespace game

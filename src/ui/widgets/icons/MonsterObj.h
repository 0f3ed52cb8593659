#pragma once

#include "ui/widgets/icons/Icon.h"

namespace game {

struct MonsterGroupSetting;
struct MonsterSetting;

/// The icon of a monster. Without a row it hides itself; then the owner has to show it again.
class MonsterObj final : public Icon {
    COMPONENT(MonsterObj)

public:
    Row<MonsterGroupSetting> GroupXml;
    Row<MonsterSetting> Xml;

    /// Call it with an action to receive the presses. Only the first call counts.
    void InitIcon(Action<MonsterObj&, ActionType> actionBack = {});
    /// The usual callback: a click opens the information on the monster. It needs a `GroupXml`.
    static void ShowTip(MonsterObj& icon, ActionType type);

    void SetEmpty();
    /// Also marks the monster if it is a boss in this group.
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

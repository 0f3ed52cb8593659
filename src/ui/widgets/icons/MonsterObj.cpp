/*
 * Draws a monster's icon from the row of a group or of the monster itself. All setters end in
 * `Draw`, which replaces both rows together, so no group from an earlier use stays behind to mark
 * a boss or answer a click.
 */
#include "ui/widgets/icons/MonsterObj.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(MonsterObj, _heroAtlas, _heroElementAtlas, _bossBg, _bossMark, _heroIcon, _elemant)

void MonsterObj::InitIcon(Action<MonsterObj&, ActionType> actionBack) {
    if (std::exchange(_isInit, true)) return;
    _actionBack = std::move(actionBack);
    if (_actionBack) TakePresses();
}

void MonsterObj::ShowTip(MonsterObj& icon, ActionType type) {
    // An icon that was set from a plain monster row has no group, so a click on it opens nothing.
    if (type == ActionType::Click && icon.GroupXml && icon.Xml) ShowTipInfo::ShowWnd(icon.GroupXml);
}

void MonsterObj::SetEmpty() {
    Draw(nullptr, nullptr);
}

void MonsterObj::SetData(Row<MonsterGroupSetting> groupXml) {
    // If the group's monster is not in the table, the icon hides but keeps `GroupXml`.
    Draw(groupXml, groupXml ? Tables().Monster.Find(groupXml->MonsterId) : nullptr);
}

void MonsterObj::SetData(Row<MonsterSetting> xml) {
    Draw(nullptr, xml);
}

void MonsterObj::Draw(Row<MonsterGroupSetting> groupXml, Row<MonsterSetting> xml) {
    GroupXml = groupXml;
    Xml = xml;
    if (!xml) return Hide();
    SetSprite(_heroIcon, _heroAtlas, Format("{0}", xml->PicId));
    SetElementSprite(_elemant, _heroElementAtlas, xml->Element);
    // Set on each draw, so a reused icon loses the marks of an earlier boss.
    for (const auto& mark : {_bossBg, _bossMark}) mark->Show(groupXml && groupXml->IsBoss());
}

}  // namespace game

#include "ui/widgets/popups/MonsterInfoWnd.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/MonsterObj.h"

namespace game {

COMPONENT_FIELDS(MonsterInfoWnd, _heroElementAtlas, _monsterObj, _elemant, _monsterName, _monsterLv, _comment, _boosTag)
const WindowSetup MonsterInfoWnd::Setup {.Template = "Assets/Bundles/GUI/MonsterInfoWnd/MonsterInfoWnd"};

void MonsterInfoWnd::Create(Row<MonsterGroupSetting> groupXml) {
    Open<MonsterInfoWnd>(groupXml, Row<MonsterSetting>());
}

void MonsterInfoWnd::Create(Row<MonsterSetting> monsterXml) {
    Open<MonsterInfoWnd>(Row<MonsterGroupSetting>(), monsterXml);
}

void MonsterInfoWnd::SetData(Row<MonsterGroupSetting> groupXml, Row<MonsterSetting> monsterXml) {
    if (groupXml) monsterXml = Tables().Monster.Find(groupXml->MonsterId);
    const bool isMember = groupXml && monsterXml;
    _monsterObj->SetData(groupXml);
    _elemant->Show(bool(monsterXml));
    if (monsterXml) SetElementSprite(_elemant, _heroElementAtlas, monsterXml->Element);
    _monsterName->text = monsterXml ? monsterXml->Name : Text();
    _monsterLv->text = isMember ? Format("Lv.{0}", groupXml->Level) : Text();
    _comment->text = monsterXml ? monsterXml->Comment : Text();
    _boosTag->Show(groupXml && groupXml->IsBoss());
}

}  // namespace game

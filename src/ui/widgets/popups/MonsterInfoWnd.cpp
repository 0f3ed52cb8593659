#include "ui/widgets/popups/MonsterInfoWnd.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/icons/MonsterObj.h"
#include "ui/widgets/popups/HeroTipWnd.h"
#include "ui/widgets/popups/SelectItemWnd.h"

namespace game {

COMPONENT_FIELDS(MonsterInfoWnd, _heroElementAtlas, _monsterObj, _elemant, _monsterName, _monsterLv, _comment, _boosTag)
COMPONENT_FIELDS(HeroTipWnd, _heroElementAtlas, _heroObj, _elemant, _heroName, _heroLv, _comment)
COMPONENT_FIELDS(SelectItemWnd, ItemObjTemplate, TitleText, MessageText, ItemParent)
const WindowSetup MonsterInfoWnd::Setup {.Template = "Assets/Bundles/GUI/MonsterInfoWnd/MonsterInfoWnd"};
const WindowSetup HeroTipWnd::Setup {.Template = "Assets/Bundles/GUI/Common/HeroTipWnd"};
const WindowSetup SelectItemWnd::Setup {.Template = "Assets/Bundles/GUI/SelectItemWnd/SelectItemWnd"};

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

void HeroTipWnd::Create(Row<HeroSetting> heroXml, uint32_t lv) {
    Open<HeroTipWnd>(heroXml, lv);
}

void HeroTipWnd::SetData(Row<HeroSetting> heroXml, uint32_t lv) {
    Row<HeroBookSetting> book = Tables().HeroBook.Find(heroXml->Id);
    _heroObj->SetData(heroXml);
    SetElementSprite(_elemant, _heroElementAtlas, book ? book->Element : ElementType::None);
    _heroName->text = book ? book->Name : Text();
    _comment->text = book ? book->FirstAcquaintanceData : Text();
    _heroLv->text = lv != 0 ? Format("Lv.{0}", lv) : Text();
}

void SelectItemWnd::Create(const Text& title, const Text& message, const Array<Ref<ItemData>>& items,
                           Action<Ref<ItemData>> selectItemAction) {
    Open<SelectItemWnd>(selectItemAction, title, message, items);
}

void SelectItemWnd::SetData(const Text& title, const Text& message, const Array<Ref<ItemData>>& items) {
    TitleText->text = title;
    MessageText->text = message;
    for (const Ref<ItemData>& item : items) {
        if (!item) continue;
        Handle<ItemObj> icon = Duplicate(ItemObjTemplate, ItemParent);
        icon->SetData(item);
        icon->OnClick({this, [this, icon] { ClickItem(*icon); }});
    }
}

void SelectItemWnd::ClickItem(ItemObj& obj) {
    obj.Data ? Answer(obj.Data) : Close();
}

}  // namespace game

#include "ui/widgets/figures/BossView.h"

#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "protocol/records/Battles.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/MonsterObj.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(BossView, LevelTextId, HpTextId, IsHPHide, _heroSDObj, _monsterObj, _heroElementAtlas, _elemant, _hpBar, _lv, _name, _hp)

Row<MonsterGroupSetting> BossView::BossOf(uint32_t stageId, int32_t wave) {
    Row<StageSetting> stage = Tables().Stage.Find(stageId);
    if (!stage) return {};
    for (Row<MonsterGroupSetting> group : Tables().MonsterGroups.GetMonsterGroups(stage->MonsterGroup)) {
        if (group->IsBoss() && (wave == 0 || group->Wave == wave)) return group;
    }
    return {};
}

Row<MonsterSetting> BossView::MonsterOf(uint32_t stageId) {
    const Row<MonsterGroupSetting> boss = BossOf(stageId);
    return boss ? Tables().Monster.Find(boss->MonsterId) : nullptr;
}

Ref<BattleUnit> BossView::UnitOf(Row<MonsterGroupSetting> groupXml) {
    return groupXml ? New(BattleUnit(Tables(), New<CreateBattleMonster>({.MonsterGroupId = groupXml->Id}))) : nullptr;
}

void BossView::SetData(Row<MonsterGroupSetting> groupXml) {
    _unit = UnitOf(groupXml);
    ShowMonster(groupXml);
    _elemant->Show(bool(_unit));
    if (!_unit) {
        _lv->text = _name->text = _hp->text = "";
        _hpBar->fill = 0;
        return;
    }
    SetElementSprite(_elemant, _heroElementAtlas, _unit->Element);
    _lv->text = LevelTextId ? FormatString(LevelTextId, _unit->Level) : Format("{0}", _unit->Level);
    _name->text = _unit->Name;
    SetHp(_unit->MaxHP());
}

void BossView::ShowMonster(Row<MonsterGroupSetting> groupXml) {
    Row<MonsterSetting> monster = groupXml ? Tables().Monster.Find(groupXml->MonsterId) : nullptr;
    if (_heroSDObj) {
        _heroSDObj->Show(bool(monster));
        _heroSDObj->SetData(monster, {.UIEffect = true});
    }
    if (_monsterObj) {
        _monsterObj->Show(bool(monster));
        _monsterObj->SetData(monster);
    }
}

void BossView::SetHp(int64_t hp) {
    if (!_unit) return;
    const int64_t full = _unit->MaxHP();
    if (IsHPHide) {
        _hp->text = "??\?/???";
    } else if (HpTextId) {
        _hp->text = FormatString(HpTextId, GUIExtensions::Thousands(hp), GUIExtensions::Thousands(full));
    } else {
        _hp->text = Format("<size=24>{0}</size>/{1}", GUIExtensions::Thousands(hp), GUIExtensions::Thousands(full));
    }
    _hpBar->fill = ShareOf(hp, full);
}

Routine BossView::PlayEntrance() {
    co_await Until {[this] { return _heroSDObj->LoadComplete(); }};
    _heroSDObj->PlayAniToWait(0, "ct");
}

}  // namespace game

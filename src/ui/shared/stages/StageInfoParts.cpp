#include "ui/shared/stages/StageInfoParts.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "state/managers/FatigueManager.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/widgets/icons/MonsterObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/info/StageBanBlock.h"
#include "ui/widgets/rewards/SlotRow.h"

namespace game {

COMPONENT_FIELDS(StageApCost, _apEvent, _costAPs)
COMPONENT_FIELDS(StageHeroBanBlock, _needHeroObjs, _noNeedHreos, _needHerosValue, _noNeedHreosValue)
COMPONENT_FIELDS(StageFacts, _recommendPower, _stageBanBlock, _stageHeroBanBlock)
COMPONENT_FIELDS(DorpItemSet, _slots, _firstPassClearTags)
COMPONENT_FIELDS(StageMonsterRow, _places, _monsterTemplate)

static constexpr auto MonsterObjActionBack = &MonsterObj::ShowTip;

void StageApCost::SetData(Row<StageSetting> stage, const ActivityAddStageAdd& stageAdd) {
    const int32_t cost = StagePlay::CostAp(stage, stageAdd);
    const bool isEnough = Service<FatigueManager>().NowAP() >= cost;
    _apEvent->Show(cost < stage->CostAP);
    _costAPs[isEnough ? 0 : 1]->text = Format("{0}", cost);
    _costAPs[isEnough ? 1 : 0]->text = "";
}

void StageHeroBanBlock::SetData(Row<StageSetting> stageXml) {
    _needHeroObjs->Show(!stageXml->NeedHeros.IsEmpty());
    _needHerosValue->text = GetHeroNameStr(stageXml->NeedHeros);
    _noNeedHreos->Show(!stageXml->NoNeedHeros.IsEmpty());
    _noNeedHreosValue->text = GetHeroNameStr(stageXml->NoNeedHeros);
}

Text StageHeroBanBlock::GetHeroNameStr(const Array<uint32_t>& heroIds) {
    Text names = "";
    for (uint32_t id : heroIds) {
        if (Row<HeroBookSetting> hero = Tables().HeroBook.Find(id)) names = names + (names.IsEmpty() ? "" : ", ") + hero->Name;
    }
    return names;
}

void StageFacts::SetData(Row<StageSetting> stageXml) {
    _recommendPower->text = Format("{0}", stageXml->RecommendPower);
    _stageBanBlock->SetData(stageXml);
    _stageHeroBanBlock->SetData(stageXml);
}

void DorpItemSet::SetData(const Array<DropItem>& drops, bool showClearTag, const Array<uint32_t>& eventBuffUpItems) {
    _slots->SetData(SuperIcon::CreateData(drops), eventBuffUpItems);
    _firstPassClearTags->Show(showClearTag);
}

void StageMonsterRow::SetData(uint32_t monsterGroup) {
    auto fill = [](Row<MonsterGroupSetting> row, MonsterObj& icon) {
        icon.InitIcon(MonsterObjActionBack);
        icon.SetData(row);
    };
    _monsterObjs.Fill(ChooseMonsters(monsterGroup, _places), _monsterTemplate, Object(), fill);
}

Array<Row<MonsterGroupSetting>> StageMonsterRow::ChooseMonsters(uint32_t monsterGroup, uint32_t places) {
    using Monster = Row<MonsterGroupSetting>;
    Array<Monster> monsters = Tables().MonsterGroups.GetMonsterGroups(monsterGroup);
    monsters.RemoveIf([](Monster row) { return !row->IsBoss() && !row->IsShow(); });
    std::ranges::sort(monsters, {}, [](Monster row) { return std::pair(!row->IsBoss(), row->Id); });
    monsters.Resize(std::min(places, monsters.Count()));
    std::ranges::stable_partition(monsters, [](Monster row) { return !row->IsBoss(); });
    return monsters;
}

}  // namespace game

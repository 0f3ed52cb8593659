#include "ui/shared/equipment/EquipInfoBlocks.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "rules/battle/BattleEquip.h"
#include "rules/heroes/HeroRows.h"
#include "settings/RowSearch.h"
#include "state/managers/EquipManager.h"
#include "ui/shared/equipment/EquipStats.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/info/SkillInfoBlock.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(EquipInfoBlock, _equipObj, _equipName, _growth, _level, _maxLevel, _expBar, _needExp, _maxRank, _rank, _lockBtn,
                 _unlockObj, _lockObj)
COMPONENT_FIELDS(EquipStatusList, _statuses)
COMPONENT_FIELDS(EquipSkillList, _skillInfoObjTemplate)
RECORD_FIELDS("EquipSetInfo.SetAdd", EquipSetInfo::SetAdd, _obj, _title, _statusArea, _skillArea)
COMPONENT_FIELDS(EquipSetInfo, _equipSetInfo, _setAdds)
COMPONENT_FIELDS(EquipSetList, _equipSetInfo)
COMPONENT_FIELDS(EquipInfoPanel, _infoBlock, _infoTabBtns, _infoPages, _statusPage, _skillPage, _equipSetPage, _statusTip, _detail,
                 _hasDetailTab, _hasSetTab)

static constexpr uint32_t kMembersText = 691, kArmsLine = 692, kOwnedText = 695, kWornByText = 696, kSetEffectTitle = 697, kLevelText = 712;

void EquipInfoBlock::Initialize(Action<> lockAction) {
    if (!lockAction) return;
    _lockBtn->Show();
    _lockBtn->Click.Add(std::move(lockAction));
}

void EquipInfoBlock::SetBattleEquip(const Ref<BattleEquip>& equip) {
    if (!equip) return LogManager::Log("BattleEquip is null.");
    SetEquipSetting(equip->Xml);
    _growth->Show();
    SetLevelAndExp(equip->Level(), equip->MaxLevel(), equip->Exp());
    SetRank(equip->Rank(), equip->MaxRank());
    SetLock(equip->IsLock());
}

void EquipInfoBlock::SetEquipSetting(Row<EquipSetting> equipXml) {
    _equipObj->SetData(equipXml);
    _equipName->text = equipXml ? equipXml->Name : Text("");
}

void EquipInfoBlock::RefreshLock(const Ref<BattleEquip>& equip) {
    if (equip) SetLock(equip->IsLock());
}

void EquipInfoBlock::SetLevelAndExp(int32_t level, int32_t maxLevel, int64_t exp) {
    _level->text = FormatString(kLevelText, level);
    _maxLevel->text = Format("/{0}", maxLevel);
    const int64_t next = level < maxLevel ? EquipManager::GetNextLevelExp(level) : 0;
    const bool isOnTheWay = next > 0 && exp < next;
    _needExp->text = Format("{0}", isOnTheWay ? next - exp : 0);
    _expBar->fill = isOnTheWay ? ShareOf(exp, next) : 1;
}

void EquipInfoBlock::SetRank(int32_t rank, int32_t maxRank) {
    _rank->text = Format("{0}", rank);
    _maxRank->text = Format("/{0}", maxRank);
}

void EquipInfoBlock::SetLock(bool isLock) {
    _unlockObj->Show(isLock);
    _lockObj->Show(!isLock && _lockBtn->IsShown());
}

void EquipStatusList::SetData(const Ref<BattleEquip>& equip) {
    _statuses->SetData(equip ? EquipStats::Totals(*equip) : StatList());
}

void EquipSkillList::SetData(const Ref<BattleEquip>& equip) {
    SetSkills(equip ? EquipStats::Skills(*equip) : Empty);
}

void EquipSkillList::SetSkills(const Array<Ref<SkillInfo>>& skills) {
    _skills.Fill(skills, _skillInfoObjTemplate, Object(), [](const Ref<SkillInfo>& skill, SkillInfoObj& row) { row.SetData(skill, true); });
}

void EquipSetInfo::SetAdd::SetData(int32_t setCount, uint32_t setEffectId) const {
    Row<EquipSetEffectSetting> effect = Tables().EquipSetEffect.Find(setEffectId);
    _obj->Show(bool(effect));
    if (!effect) return;
    _title->text = FormatString(kSetEffectTitle, setCount);
    _statusArea->SetData(EquipStats::Totals(*effect));
    Array<Ref<SkillInfo>> skills;
    for (const Array<uint32_t>& ids : {effect->PassiveSkills, effect->TriggerSkills}) {
        for (uint32_t id : ids) {
            if (Row<SkillSetting> skill = Tables().Skill.Find(id)) skills.Add(New(SkillInfo(Tables(), skill, ElementType::None, 1, 0)));
        }
    }
    _skillArea->SetSkills(skills);
}

void EquipSetInfo::SetData(Row<EquipSetSetting> equipSetSetting, uint32_t selectEffectId) {
    Array<Row<EquipSetting>> members = RowsNamed(Tables().Equip, equipSetSetting->EquipIds);
    std::ranges::stable_sort(members, {}, [](Row<EquipSetting> member) { return member->Kind; });
    Text text = Format("{0}\n{1}", equipSetSetting->SetName, GetString(kMembersText));
    for (Row<EquipSetting> member : members) text = Format("{0}\n{1}", text, MemberLine(*member));
    _equipSetInfo->text = text;

    Array<std::pair<int32_t, uint32_t>> effects {{2, equipSetSetting->Effect_2_Id}, {3, equipSetSetting->Effect_3_Id}};
    effects.RemoveIf([&](const auto& effect) { return effect.second == 0 || (selectEffectId != 0 && effect.second != selectEffectId); });
    effects.Resize(_setAdds.Count());  // the rest gets the id 0, which hides it
    for (uint32_t i = 0; i < _setAdds.Count(); ++i) _setAdds[i].SetData(effects[i].first, effects[i].second);
}

Text EquipSetInfo::MemberLine(const EquipSetting& member) const {
    return FormatString(kArmsLine + static_cast<uint32_t>(EquipExtensions::ToShowType(member.Kind)), member.Name, OwnerOf(member.Id));
}

Text EquipSetInfo::OwnerOf(uint32_t equipId) const {
    const uint32_t wearer = _getHeroEquiping(equipId);
    if (wearer != 0) {
        Row<HeroBookSetting> hero = Tables().HeroBook.Find(wearer);
        return hero ? FormatString(kWornByText, hero->Name) : Text("");
    }
    auto isOfRow = [&](const Ref<EquipData>& piece) { return piece->EquipId == equipId; };
    return std::ranges::any_of(Service<EquipManager>().Datas(), isOfRow) ? GetString(kOwnedText) : Text("");
}

void EquipSetList::SetData(const Ref<BattleEquip>& equip) {
    _equipSetXml = equip ? Tables().EquipSettingRelation.GetEquipSet(equip->EquipId()) : nullptr;
    _equipSetInfo->Show(HasSet());
    if (HasSet()) _equipSetInfo->SetData(_equipSetXml, 0);
}

void EquipInfoPanel::Initialize(Action<> lockAction, GetHeroEquiping getHeroEquiping) {
    using enum TabType;
    _infoBlock->Initialize(std::move(lockAction));
    _equipSetPage->Initialize(std::move(getHeroEquiping));
    _tabs.Bind(_infoTabBtns, {{Status}, {Skill}, {Detail}, {SetEffect}});
    _tabs.OnShow = {this, &EquipInfoPanel::UpdateTabAndPage};
    _tabs.SetAvailable(Detail, _hasDetailTab);
    _tabs.Select(Status);
}

void EquipInfoPanel::SetData(const Ref<BattleEquip>& equip) {
    _infoBlock->SetBattleEquip(equip);
    _statusPage->SetData(equip);
    _skillPage->SetData(equip);
    _equipSetPage->SetData(_hasSetTab ? equip : nullptr);
    _detail->text = equip ? equip->Comment() : Text("");
    _tabs.SetAvailable(TabType::Skill, equip && equip->HasSkill());
    _tabs.SetAvailable(TabType::SetEffect, HasSet());
}

void EquipInfoPanel::SetStatusTip(const Text& tip) {
    _statusTip->text = tip;
    _statusTip->Show(!tip.IsEmpty());
}

void EquipInfoPanel::UpdateTabAndPage(TabType tab) {
    ShowOnly(_infoPages, tab);
}

}  // namespace game

#include "ui/guild/war/GuildWarSkills.h"

#include "core/Tables.h"
#include "core/Widgets.h"
#include "rules/battle/SkillInfo.h"
#include "settings/ParameterSetting.h"
#include "ui/guild/war/GuildWarRes.h"
#include "ui/guild/war/WarFacts.h"
#include "ui/widgets/info/SkillInfoBlock.h"
#include "ui/widgets/info/SkillObj.h"
#include "ui/widgets/selectors/SelectAmountObj.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(GuildWarSkill, _btn, _lvObj, _maxTip, _lv)
COMPONENT_FIELDS(GuildWarSkillStrengthenWnd, _nextArea, _skillBlock, _nextBlock, _infoBlock, _lvText, _expValue, _todayUse, _expBar, _res)
COMPONENT_FIELDS(UnlockGuildSkillShow, _skillObj, _nameText)
const WindowSetup GuildWarSkillStrengthenWnd::Setup {.On = Layer::Front};
const WindowSetup UnlockGuildSkillShow::Setup {.Template = "Assets/Bundles/GUI/GuildWar/UnlockGuildSkillShow"};

static constexpr uint32_t kUsedToday = 20041, kNextLevel = 20043, kTopLevel = 20044, kFull = 20045, kDefeatFirst = 21021;

Ref<SkillInfo> WarSkill::InfoAt(int32_t level) const {
    return New(SkillInfo(Tables(), SkillXml, ElementType::None, level, 0));
}

void GuildWarSkill::OnCreated() {
    _btn->Click.Add({this, [this] { onClick(Skill); }});
}

void GuildWarSkill::SetData(WarSkill skill) {
    Skill = std::move(skill);
    DrawFace(*Skill.InfoAt(Skill.Level()));
    SetLock(Skill.IsLock);
    _lvObj->Show(!Skill.IsLock);
    _lv->text = Format("{0}", Skill.Level());
    _maxTip->Show(Skill.SkillData && Skill.Level() >= Skill.SkillXml->MaxLevel);
}

Handle<GuildWarSkillStrengthenWnd> GuildWarSkillStrengthenWnd::Create(const Handle<GuildWarSkillStrengthenWnd>& pattern, bool isOpen,
                                                                      const WarSkill& skill,
                                                                      Ref<GuildWarPlayerScoreClient> playerScoreData) {
    return OpenFrom(pattern, isOpen, skill, playerScoreData);
}

void GuildWarSkillStrengthenWnd::SetData(bool isOpen, const WarSkill& skill, const Ref<GuildWarPlayerScoreClient>& playerScoreData) {
    WarSkillXml = skill.WarSkillXml;
    const bool canRaise = isOpen && !skill.IsLock;
    ShowArea(canRaise);
    if (!canRaise) return ShowInfo(skill);
    UpdatePage(skill, playerScoreData ? playerScoreData->Res : 0);
}

void GuildWarSkillStrengthenWnd::ShowInfo(const WarSkill& skill) {
    _infoBlock->SetData(skill.InfoAt(skill.Level()), /*equipSkill=*/true);
    _infoBlock->SetLock(skill.IsLock);
    const Row<GuildWarBossSetting> boss = Tables().GuildWarBosses.Find({WarSkillXml->Id, WarSkillXml->PreBossSerialNo});
    _infoBlock->SetLockTip(boss ? FormatString(kDefeatFirst, boss->Name) : Text(""));
}

void GuildWarSkillStrengthenWnd::UpdatePage(const WarSkill& skill, uint32_t res) {
    const auto dailyLimit = GetParameter<int32_t>(ParameterDefine::GuildWarMaxUseResOneDay);
    const uint32_t usedToday = WarFacts::Today().UseRes;
    const WarSkillProgress progress =
        WarSkillProgress::Of(*WarSkillXml, skill.SkillXml->MaxLevel, skill.SkillData, res, usedToday, dailyLimit);
    const int32_t level = skill.Level();
    const bool isAtTop = progress.IsAtTop();
    _skillBlock->SetData(skill.InfoAt(level), /*equipSkill=*/true);
    _nextArea->Show(!isAtTop);
    if (!isAtTop) _nextBlock->SetData(skill.InfoAt(level + 1), /*equipSkill=*/true);
    _todayUse->text = FormatString(kUsedToday, usedToday, dailyLimit);
    _res->SetData(res);
    _lvText->text = isAtTop ? GetString(kTopLevel) : FormatString(kNextLevel, level, level + 1);
    _expBar->fill = isAtTop ? 1 : ShareOf(progress.Exp, progress.Need);
    _expValue->text = isAtTop ? GetString(kFull) : Format("{0}/{1}", progress.Exp, progress.Need);

    _sureBtn->Show(!isAtTop);
    _selectAmountObj->Show(!isAtTop);
    _sureBtnMask->Show(progress.Most == 0);
    LimitAmount(progress.Most);
}

void UnlockGuildSkillShow::Create(Ref<SkillInfo> skillInfo) {
    Open<UnlockGuildSkillShow>(skillInfo);
}

void UnlockGuildSkillShow::SetData(const Ref<SkillInfo>& skillInfo) {
    _skillObj->SetData(skillInfo);
    _nameText->text = skillInfo->Xml().Name;
}

}  // namespace game

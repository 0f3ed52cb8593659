#include "ui/heroes/strengthen/SkillPages.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "engine/input/Keys.h"
#include "protocol/Heroes.h"
#include "state/extensions/BattleExtensions.h"
#include "state/extensions/HeroExtensions.h"
#include "state/heroes/HeroStrengthenManager.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/info/HeroSheet.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/heroes/strengthen/PageParts.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(HeroStrengthenStatusPage, _atlas, _kinds, _rare, _breakthrough, _battlePower, _rank, _favorability, _lv, _maxLv, _stats,
                 _skills)
COMPONENT_FIELDS(SkillSmallObj, _btn, _name, _lv, _maxLv, _lockTip, _types)
COMPONENT_FIELDS(HeroStrengthenSkillPage, _showTime, _skillList, _listParent, _strengthArea, _arrow, _maxTip, _maxMark, _strengthBtnMask,
                 _effect, _skillTemplate, _selectSkillObj, _skillInfoBlock, _beforeComment, _needBreakthrough, _price, _backBtn,
                 _strengthBtn, _strengthenAllBtn)

namespace {

constexpr uint32_t kOpensAtRankText = 449, kOpensAtLevelText = 450, kMaxLevelText = 455, kNoMaterialText = 457, kNoMoneyText = 458,
                   kNeedsBreakthroughText = 493;

/// At which level or rank the skill opens.
Text OpensAt(const SkillInfo& skill) {
    return FormatString(skill.Type() == SkillType::ActiveSkill ? kOpensAtLevelText : kOpensAtRankText, skill.NeedOpenUseParameter);
}

/// A closed trigger skill is drawn without a lock, but a press tells when it opens.
bool ShowsLock(const SkillInfo& skill) {
    return !skill.IsOpenUse() && (skill.Type() == SkillType::ActiveSkill || skill.Type() == SkillType::PassiveSkill);
}

bool IsAtMax(const SkillInfo& skill) {
    return skill.Level >= skill.Xml().MaxLevel;
}

Ref<SkillInfo> AtNextLevel(const SkillInfo& skill, const Guid& heroId) {
    Ref<HeroSkill> record = BattleExtensions::ToHeroSkill(skill, heroId);
    ++record->Level;
    return New<SkillInfo>(SkillInfo(Tables(), *record, skill.Element));
}

}  // namespace

// The sheet.

void HeroStrengthenStatusPage::UpdateData(const Ref<BattleUnit>& hero) {
    _originHero = hero;
    _kinds->SetData(*hero);
    SetNativeRareSprite(_rare, _atlas, hero->Rare, "01");
    HeroIcons::SetBreakthrougPic(hero->BreakthroughLevel, _breakthrough, _atlas);
    _battlePower->text = Format("{0}", hero->BattlePower);
    _rank->text = Format("{0}", hero->RankLevel);
    _favorability->text = Format("{0}", hero->FavorabilityLevel);
    _lv->text = Format("{0}", hero->Level);
    _maxLv->text = Format("/{0}", HeroManager::HeroMaxLevel(hero->Id, hero->BreakthroughLevel));
    ShowStats(*hero);
    _skills->SetData(*hero);
}

void HeroStrengthenStatusPage::ShowStats(const BattleUnit& hero) {
    const Array<HeroStimulatePotentialType> stats = HeroManager::CalStimulatePotentialTypes();
    Array<StatList> columns(_stats.Count());
    for (uint32_t i = 0; i < stats.Count(); ++i)
        columns[i * columns.Count() / stats.Count()].Add(
            {.Title = GetString(StatTitle(stats[i])), .Value = StatOf(hero, stats[i]).ToText()});
    for (uint32_t i = 0; i < columns.Count(); ++i) _stats[i]->SetData(columns[i]);
}

// Raising skills.

void SkillSmallObj::OnCreated() {
    _btn->Click.Add({this, [this] { ClickAction(_skill); }});
}

void SkillSmallObj::SetData(const Ref<SkillInfo>& skill) {
    _skill = skill;
    Show(bool(skill));
    if (!skill) return;
    DrawFace(*skill);
    _name->text = skill->Xml().Name;
    _lv->text = Format("Lv.{0}", skill->Level);
    _maxLv->text = Format("/{0}", skill->Xml().MaxLevel);
    const bool isLocked = ShowsLock(*skill);
    _lockTip->text = isLocked ? OpensAt(*skill) : "";
    SetLock(isLocked);
    for (const SkillInfoBlock::SkillTypeObj& marker : _types) marker.SetHideOrShow(skill->Type());
}

void HeroStrengthenSkillPage::Init() {
    _price->Initialize(ClickItemAction);
    _strengthenAllBtn->Click.Add(OpenStrengthenAllPreview);
    _backBtn->Click.Add({this, [this] { UpdateStrengthArea(nullptr); }});
    _strengthBtn->Click.Add({this, &HeroStrengthenSkillPage::ClickStrengthBtn});
}

void HeroStrengthenSkillPage::UpdateData(const Ref<BattleUnit>& hero) {
    if (!hero) return Log::Error("hero is null");
    EndShow();
    _originHero = hero;
    UpdateStrengthArea(nullptr);
    UpdateSkillList();
}

void HeroStrengthenSkillPage::UpdateItem() {
    _originHero = StoredHero();
    UpdateSkillList();
    UpdateStrengthArea(_selectSkill ? _originHero->GetSkill(_selectSkill->SkillId()) : nullptr);
}

bool HeroStrengthenSkillPage::StepBack() {
    const bool isInSkill = bool(_selectSkill);
    UpdateStrengthArea(nullptr);
    return isInSkill;
}

void HeroStrengthenSkillPage::UpdateSkillList() {
    auto fill = [this](const Ref<SkillInfo>& skill, SkillSmallObj& cell) {
        cell.ClickAction = {this, &HeroStrengthenSkillPage::ClickSkillSamllObj};
        cell.SetData(skill);
    };
    _skillSmallObjs.Fill(SkillsWithMaterials(*_originHero), _skillTemplate, _listParent, fill);
    _strengthenAllBtn->Show(!HeroManager::IsHeroMaxSkillLevelAll(*_originHero));
}

void HeroStrengthenSkillPage::ClickSkillSamllObj(Ref<SkillInfo> skill) {
    if (!skill) return Log::Warning("skill is null.");
    if (skill->IsOpenUse()) return UpdateStrengthArea(skill);
    if (!ShowsLock(*skill)) Log::Warning(Format("Unknow SkillType, type = {0}", skill->Type()));
    AlertMessage::Create(OpensAt(*skill));
}

void HeroStrengthenSkillPage::UpdateStrengthArea(const Ref<SkillInfo>& skill) {
    _selectSkill = skill;
    _skillList->Show(!skill);
    _strengthArea->Show(bool(skill));
    if (!skill) return;
    const Ref<SkillInfo> next = IsAtMax(*skill) ? nullptr : AtNextLevel(*skill, _originHero->UniqueId);
    _selectSkillObj->SetData(skill);
    _beforeComment->text = HeroExtensions::ParseSkillComment(Tables(), *skill);
    _beforeComment->Show(bool(next));
    _skillInfoBlock->SetData(next ? next : skill);
    _arrow->Show(bool(next));
    for (const Handle<SceneObject>& atMax : {_maxTip, _maxMark, _strengthBtnMask}) atMax->Show(!next);
    UpdateCostMaterials();
}

void HeroStrengthenSkillPage::UpdateCostMaterials() {
    const HeroPrices prices = Prices();
    Row<MaterialSetting> step = prices.SkillLevel(_selectSkill->Xml().MaterialGroupId, _selectSkill->Level + 1);
    _needBreakthrough->Show(step && step->BreakthrougLevel > 0);
    if (!step) return _price->SetEmpty("0");
    _price->SetData(prices.Of(*step));
    const bool hasBreakthrough = _originHero->BreakthroughLevel >= step->BreakthrougLevel;
    _needBreakthrough->SetText(FormatString(kNeedsBreakthroughText, step->BreakthrougLevel), hasBreakthrough);
    if (!_price->HasMaterials() || !_price->HasMoney() || !hasBreakthrough) _strengthBtnMask->Show();
}

void HeroStrengthenSkillPage::ClickStrengthBtn() {
    if (!_selectSkill) return Log::Warning("_selectSkill is null");
    if (IsAtMax(*_selectSkill)) return AlertMessage::Create(GetString(kMaxLevelText));
    if (!_price->HasMaterials()) return AlertMessage::Create(GetString(kNoMaterialText));
    if (!_price->HasMoney()) return AlertMessage::Create(GetString(kNoMoneyText));
    if (_strengthBtnMask->IsShown()) {
        Log::Warning("_strengthBtnMask is open");
        ShowRefusal(HeroStrengthenResultType::BreakthroughLevel_Not_Met);
        return;
    }
    Ask(this,
        HeroStrengthenManager::ToStrengthenProtocol(HeroStrengthenKind::Skill, _originHero->UniqueId, 0, _selectSkill->Id,
                                                    _selectSkill->SkillId(), _selectSkill->Level + 1),
        &HeroStrengthenSkillPage::StrengthenCallBack, _busy);
}

void HeroStrengthenSkillPage::StrengthenCallBack(Ref<M2C_HeroStrengthen> reply) {
    if (ShowRefusal(reply->Result)) return;
    if (!reply->UpdateHero) return Log::Warning("M2C_HeroStrengthenSkill UpdateHero is null.");
    const Ref<BattleUnit> hero = UnitOf(reply->UpdateHero);
    if (IsShowing(*hero)) UpdateItem();
    EndPressRun(_strengthBtn->Object());  // the next level has another price
    UpdateHeroAction(hero);
    if (IsActive() && IsShowing(*hero)) {
        EndShow();
        _show = Start(PlayShow());
    }
    Speak(*hero, VoiceUse::StrengthenLevel);
}

Routine HeroStrengthenSkillPage::PlayShow() {
    ShowStartAction();
    _effect->Show();
    co_await Seconds {_showTime};
    EndShow();
}

void HeroStrengthenSkillPage::EndShow() {
    _show.Stop();
    if (!_effect->IsShown()) return;
    _effect->Hide();
    ShowEndAction();
}

}  // namespace game

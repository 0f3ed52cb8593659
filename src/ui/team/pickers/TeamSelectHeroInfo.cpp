/*
 * Fills the panel about one hero. SetData switches between the notice for nobody and the table,
 * and with a hero it goes on to the head, the level, the stats and the skills. The tabs change
 * only which page is visible, so SetData fills both pages whichever one is open.
 */
#include "ui/team/pickers/TeamSelectHeroInfo.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/BattleUnit.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/info/SkillInfoBlock.h"
#include "ui/widgets/stats/ShareOf.h"
#include "ui/widgets/stats/StatLines.h"

namespace game {

COMPONENT_FIELDS(TeamSelectHeroInfo, _heroIconAtlas, _commonAtlas, _noHeroObj, _tableObj, _statusPage, _skillPage, _rareBg, _heroIcon,
                 _rare, _element, _expBar, _name, _favorabilityLevel, _level, _maxLevel, _needExp, _rankLevel, _battlePower, _status,
                 _skillTemplate, _tabBtns)

static constexpr uint32_t kPowerText = 6028, kFirstStatusText = 6029;

void TeamSelectHeroInfo::Initialize() {
    _tabs.Bind(_tabBtns, {{TabType::Status}, {TabType::Skill}});
    // OnShow is set before the first Select, so that this selection can already show one page and
    // hide the other.
    _tabs.OnShow = {this, [this](TabType tab) {
        _statusPage->Show(tab == TabType::Status);
        _skillPage->Show(tab == TabType::Skill);
    }};
    _tabs.Select(TabType::Status);
}

void TeamSelectHeroInfo::SetData(const Ref<BattleUnit>& hero) {
    _noHeroObj->Show(!hero);
    _tableObj->Show(bool(hero));
    if (!hero) return;
    SetHead(*hero);
    SetLevel(*hero);
    SetStatus(*hero);
    SetSkills(*hero);
}

void TeamSelectHeroInfo::SetHead(const BattleUnit& hero) {
    SetRareSprite(_rareBg, _commonAtlas, hero.Rare, "稀有度底");
    SetSprite(_heroIcon, _heroIconAtlas, UnitPicName(hero), {.NativeSize = true});
    SetRareSprite(_rare, _commonAtlas, hero.Rare, "04");
    SetElementSprite(_element, _commonAtlas, hero.Element);
    _name->text = hero.Name;
    _favorabilityLevel->text = Format("{0}", hero.FavorabilityLevel);
    _rankLevel->text = Format("{0}", hero.RankLevel);
    _battlePower->text = FormatString(kPowerText, hero.BattlePower);
}

void TeamSelectHeroInfo::SetLevel(const BattleUnit& hero) {
    const int32_t maxLevel = HeroManager::HeroMaxLevel(hero.Id, hero.BreakthroughLevel);
    // At the highest level the need is 0, so the hero no longer counts as growing: the bar is full
    // and 0 is missing. The same happens below that level once Exp has reached the need, which
    // keeps the missing amount from going negative. With Exp 30 and a need of 120, the bar shows
    // the share of 30 in 120 and the label says 90.
    const int64_t need = hero.Level < maxLevel ? HeroManager::GetNextLevelExp(/*isEx=*/false, hero.Level) : 0;
    const bool isGrowing = hero.Exp < need;
    _level->text = Format("{0}", hero.Level);
    _maxLevel->text = Format("/{0}", maxLevel);
    _expBar->fill = isGrowing ? ShareOf(hero.Exp, need) : 1;
    _needExp->text = Format("{0}", isGrowing ? need - hero.Exp : 0);
}

void TeamSelectHeroInfo::SetStatus(const BattleUnit& hero) {
    // The order here must match the order of the title texts, because the loop below counts the
    // ids up: MaxHP gets 6029, BaseAtk 6030 and AntiNegativeBuff, the tenth, 6038. A value added
    // in the middle shifts every title after it.
    const StatValue values[] {hero.MaxHP(),           hero.BaseAtk(),         hero.BaseDef(),      hero.Crit(),
                              hero.CritDamage(),      hero.HPRecoverAdd(),    hero.STRecoverAdd(), hero.STAdd(),
                              hero.NegativeBuffHit(), hero.AntiNegativeBuff()};
    StatList stats;
    for (uint32_t title = kFirstStatusText; const StatValue& value : values) stats.Word(title++, value.ToText());
    _status->SetData(stats);
}

void TeamSelectHeroInfo::SetSkills(const BattleUnit& hero) {
    Array<Ref<SkillInfo>> skills = hero.GetAllSkills();
    // The null test has to come first, since Xml() is called on the skill itself. Skills of type
    // None get no block.
    skills.RemoveIf([](const Ref<SkillInfo>& skill) { return !skill || skill->Xml().Type == SkillType::None; });
    _skills.Fill(skills, _skillTemplate, _skillTemplate->Object().Parent(),
                 [](const Ref<SkillInfo>& skill, SkillInfoBlock& block) { block.SetData(skill); });
}

}  // namespace game

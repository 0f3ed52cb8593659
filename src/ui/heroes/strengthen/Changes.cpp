#include "ui/heroes/strengthen/Changes.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "engine/log/Log.h"
#include "state/extensions/HeroExtensions.h"

namespace game {

namespace {

using Entry = HeroStrengthenChangeEntry;
using Stat = HeroStimulatePotentialType;

constexpr uint32_t kBeforeStatTexts = 411, kInitialStText = 441;
constexpr uint32_t kLevelText = 430, kRankText = 431, kFavorabilityText = 446, kBreakthroughText = 498;
constexpr uint32_t kNewText = 433, kSkillOpensText = 434, kStoryOpensText = 447;

/// The stats whose new total is shown, each with what was added.
Array<std::pair<Stat, Decimal>> MainStats(const HeroGrowthEffect& sum) {
    return {{Stat::Hp, sum.HP}, {Stat::Atk, sum.Atk}, {Stat::Def, sum.Def}};
}

/// The stats of which only what was added is shown.
std::vector<std::pair<uint32_t, StatValue>> OtherStats(const HeroGrowthEffect& sum) {
    return {{StatTitle(Stat::Crit), sum.Crit},
            {StatTitle(Stat::CritDamage), sum.CritDamage},
            {StatTitle(Stat::HPRecoverAdd), sum.HPRecover},
            {StatTitle(Stat::STRecoverAdd), sum.STRecover},
            {StatTitle(Stat::STAdd), sum.STAdd},
            {StatTitle(Stat::NegativeBuffHit), sum.NegativeBuffHit},
            {StatTitle(Stat::AntiNegativeBuff), sum.AntiNegativeBuff},
            {kInitialStText, sum.InitialST}};
}

void AddTo(HeroGrowthEffect& sum, const HeroGrowthEffect& effect) {
    using E = HeroGrowthEffect;
    for (Decimal E::* rate : {&E::HP, &E::Atk, &E::Def, &E::Crit, &E::CritDamage, &E::NegativeBuffHit, &E::AntiNegativeBuff})
        sum.*rate += effect.*rate;
    for (int32_t E::* number : {&E::HPRecover, &E::STRecover, &E::STAdd, &E::InitialST}) sum.*number += effect.*number;
}

void AddOpenedSkills(StatList& rows, const BattleUnit& hero, HeroStrengthenKind kind, int32_t oldLv, int32_t newLv) {
    for (const Ref<SkillInfo>& skill : OpenedSkills(hero, kind, oldLv, newLv))
        rows.Add(Entry::SetWord(kNewText, FormatString(kSkillOpensText, skill->Xml().Name)));
}

StatList::Line StoryRow(const HeroDialogSetting& story) {
    return Entry::SetWord(kNewText, FormatString(kStoryOpensText, story.DialogName));
}

}  // namespace

Ref<BattleUnit> UnitOf(const Ref<HeroData>& hero) {
    return hero ? New<BattleUnit>(BattleUnit(Tables(), hero)) : nullptr;
}

Ref<HeroData> PreviewCopy(const Ref<HeroData>& hero) {
    Ref<HeroData> copy = HeroExtensions::Clone(hero);
    if (!copy) return nullptr;
    copy->ARMS_Add = hero->ARMS_Add;
    copy->RankLevelForExOri = hero->RankLevelForExOri;
    return copy;
}

Array<Ref<SkillInfo>> SkillsInScreenOrder(const BattleUnit& hero) {
    Array<Ref<SkillInfo>> skills {hero.NormalAtk};
    skills.AddRange(hero.ActiveSkills());
    skills.Add(hero.AceSkill);
    skills.AddRange(hero.PassiveSkills());
    skills.AddRange(hero.TriggerSkills());
    skills.RemoveIf([](const Ref<SkillInfo>& skill) { return !skill; });
    return skills;
}

Array<Ref<SkillInfo>> SkillsWithMaterials(const BattleUnit& hero) {
    Array<Ref<SkillInfo>> skills = SkillsInScreenOrder(hero);
    skills.RemoveIf([](const Ref<SkillInfo>& skill) { return skill->Xml().MaterialGroupId == 0; });
    return skills;
}

Array<Ref<SkillInfo>> OpenedSkills(const BattleUnit& hero, HeroStrengthenKind kind, int32_t oldLv, int32_t newLv) {
    Array<Ref<SkillInfo>> skills;
    if (kind == HeroStrengthenKind::Level) skills = hero.ActiveSkills();
    if (kind == HeroStrengthenKind::Rank) {
        skills = hero.PassiveSkills();
        skills.AddRange(hero.TriggerSkills());
    }
    skills.RemoveIf([&](const Ref<SkillInfo>& skill) {
        const bool opens = oldLv < skill->NeedOpenUseParameter && skill->NeedOpenUseParameter <= newLv;
        return !opens;
    });
    return skills;
}

Array<Row<HeroDialogSetting>> OpenedStories(uint32_t heroId, int32_t oldLv, int32_t newLv) {
    Array<Row<HeroDialogSetting>> opened;
    for (Row<HeroDialogSetting> story : Tables().HeroDialog) {
        const bool isOffered = story->SpDialog != Solution::Yes || GameDefine::IsR18;
        if (isOffered && HeroExtensions::IsOpenStory(story, heroId, oldLv, newLv)) opened.Add(story);
    }
    return opened;
}

Array<Ref<SkillInfo>> RisenSkills(const BattleUnit& oldHero, const BattleUnit& newHero) {
    const Array<Ref<SkillInfo>> before = oldHero.GetAllSkills();
    Array<Ref<SkillInfo>> skills = newHero.GetAllSkills();
    skills.RemoveIf([&](const Ref<SkillInfo>& skill) {
        return std::ranges::any_of(before, [&](const Ref<SkillInfo>& old) { return old->Id == skill->Id && old->Level >= skill->Level; });
    });
    return skills;
}

StatList::Line HeroStrengthenChangeEntry::SetArrow(uint32_t title, const StatValue& oldValue, const StatValue& newValue) {
    return {.Title = GetString(title), .Old = oldValue.ToText(), .Value = newValue.ToText()};
}

StatList::Line HeroStrengthenChangeEntry::SetAdd(uint32_t title, uint32_t addTitle, const StatValue& addValue) {
    return {
        .Title = GetString(title), .What = GetString(addTitle), .Bonus = addValue.Amount > 0 ? "+" + addValue.ToText() : addValue.ToText()};
}

StatList::Line HeroStrengthenChangeEntry::SetWord(uint32_t title, const Text& word) {
    return {.Title = GetString(title), .Value = word};
}

StatList::Line HeroStrengthenChangeInfo::SetLevel(uint32_t title, int32_t newLevel, int32_t maxLevel) {
    return {.Title = GetString(title), .Value = Format("{0}/{1}", newLevel, maxLevel), .Rises = true};
}

StatList::Line HeroStrengthenChangeInfo::SetAbilityUp(uint32_t title, const StatValue& value) {
    return {.Title = GetString(title), .Value = value.ToText(), .Rises = true};
}

StatList::Line HeroStrengthenChangeInfo::SetAbilityAdd(uint32_t abilityName, const StatValue& value) {
    return {.Title = GetString(abilityName), .Bonus = "+" + value.ToText()};
}

StatList::Line HeroStrengthenChangeInfo::SetGetSkill(const Text& value) {
    return {.Title = value};
}

bool HeroStrengthenAddStatusInfo::AddEffects(const auto& table, uint32_t HeroSetting::* group, const char* missing, uint32_t heroId,
                                             int32_t oldLv, int32_t newLv) {
    Row<HeroSetting> hero = Tables().Hero.Find(heroId);
    if (!hero || !table.Find((*hero).*group)) {
        Log::Info(hero ? Format(Text(missing), (*hero).*group) : Format("Not Find HeroXml, HeroId = {0}", heroId));
        return false;
    }
    for (const auto& effect : table.Find((*hero).*group)) {
        if (oldLv < effect->Level && effect->Level <= newLv) AddTo(_sum, *effect);
    }
    return true;
}

bool HeroStrengthenAddStatusInfo::AddRankUpEffect(uint32_t heroId, int32_t oldLv, int32_t newLv) {
    return AddEffects(Tables().RankUpEffect, &HeroSetting::RankUpEffectId, "Not Find RankEffectXml, RankUpEffectId = {0}", heroId, oldLv,
                      newLv);
}

bool HeroStrengthenAddStatusInfo::AddFavorabilityEffect(uint32_t heroId, int32_t oldLv, int32_t newLv) {
    return AddEffects(Tables().FavorabilityEffect, &HeroSetting::FavorabilityEffectId,
                      "Not Find FavorabilityEffectXml, FavorabilityEffectId = {0}", heroId, oldLv, newLv);
}

bool HeroStrengthenAddStatusInfo::AddBreakthroughEffect(uint32_t heroId, int32_t oldLv, int32_t newLv) {
    return AddEffects(Tables().BreakthroughLevelEffect, &HeroSetting::BreakthroughLevelEffectId,
                      "Not Find BreakthroughLevelEffectXml, BreakthroughLevelEffectId = {0}", heroId, oldLv, newLv);
}

void HeroStrengthenAddStatusInfo::GenerateChangeEntry(const BattleUnit& oldHero, const BattleUnit& newHero, StatList& rows) const {
    for (const auto& [stat, sum] : MainStats(_sum)) {
        if (_levelUp || sum != 0) rows.Add(Entry::SetArrow(StatTitle(stat), StatOf(oldHero, stat), StatOf(newHero, stat)));
    }
    for (const auto& [title, sum] : OtherStats(_sum)) {
        if (sum.Amount != 0) rows.Add(Entry::SetAdd(kNewText, title, sum));
    }
}

void HeroStrengthenAddStatusInfo::ShowAbilityAdd(const BattleUnit& newHero, StatList& rows) const {
    for (const auto& [stat, sum] : MainStats(_sum)) {
        if (_levelUp || sum > 0) rows.Add(HeroStrengthenChangeInfo::SetAbilityUp(StatTitle(stat), StatOf(newHero, stat)));
    }
    for (const auto& [title, sum] : OtherStats(_sum)) {
        if (sum.Amount > 0) rows.Add(HeroStrengthenChangeInfo::SetAbilityAdd(title, sum));
    }
}

StatList NextStepRows(HeroStrengthenKind kind, const BattleUnit& oldHero, const BattleUnit& newHero) {
    StatList rows = StatusRows(oldHero, newHero);
    const StatList opened = OpenedRows(oldHero, newHero);
    for (const StatList::Line& line : opened.Lines()) {
        rows.Add(line);
        if (kind == HeroStrengthenKind::Favorability) break;  // of several stories only the first is named
    }
    return rows;
}

StatList StatusRows(const BattleUnit& oldHero, const BattleUnit& newHero) {
    StatList rows;
    rows.Change(kBreakthroughText, oldHero.BreakthroughLevel, newHero.BreakthroughLevel)
        .Change(kLevelText, oldHero.Level, newHero.Level)
        .Change(kRankText, oldHero.RankLevel, newHero.RankLevel)
        .Change(kFavorabilityText, oldHero.FavorabilityLevel, newHero.FavorabilityLevel);
    HeroStrengthenAddStatusInfo gains;
    if (oldHero.Level != newHero.Level) gains.SetLevelUp();
    gains.AddRankUpEffect(newHero.Id, oldHero.RankLevel, newHero.RankLevel);
    gains.AddFavorabilityEffect(newHero.Id, oldHero.FavorabilityLevel, newHero.FavorabilityLevel);
    gains.GenerateChangeEntry(oldHero, newHero, rows);
    return rows;
}

StatList OpenedRows(const BattleUnit& oldHero, const BattleUnit& newHero) {
    StatList rows;
    AddOpenedSkills(rows, newHero, HeroStrengthenKind::Level, oldHero.Level, newHero.Level);
    AddOpenedSkills(rows, newHero, HeroStrengthenKind::Rank, oldHero.RankLevel, newHero.RankLevel);
    for (Row<HeroDialogSetting> story : OpenedStories(newHero.Id, oldHero.FavorabilityLevel, newHero.FavorabilityLevel))
        rows.Add(StoryRow(*story));
    return rows;
}

uint32_t StatTitle(Stat stat) {
    return stat >= Stat::Hp && stat <= Stat::AntiNegativeBuff ? kBeforeStatTexts + static_cast<uint32_t>(stat) : 0;
}

StatValue StatOf(const BattleUnit& hero, Stat stat) {
    switch (stat) {
        case Stat::Hp: return hero.MaxHP();
        case Stat::Atk: return hero.BaseAtk();
        case Stat::Def: return hero.BaseDef();
        case Stat::Crit: return hero.Crit();
        case Stat::CritDamage: return hero.CritDamage();
        case Stat::HPRecoverAdd: return hero.HPRecoverAdd();
        case Stat::STRecoverAdd: return hero.STRecoverAdd();
        case Stat::STAdd: return hero.STAdd();
        case Stat::NegativeBuffHit: return hero.NegativeBuffHit();
        case Stat::AntiNegativeBuff: return hero.AntiNegativeBuff();
        default: return 0;
    }
}

}  // namespace game

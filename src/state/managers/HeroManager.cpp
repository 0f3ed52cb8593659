/*
 * Keeps the player's heroes with their story rewards and growth picks, and tells what a hero may
 * say and how far it can still rise. Loaded and updated heroes pass through `WithPossibleLevels`
 * before they are stored, and each change of the store is followed by `IndexKinds`, on which the
 * lookups by kind depend. Level limits come from a scan of the breakthrough rows, experience from
 * `HeroProcess`, and most other limits from parameters. The static checks take a `BattleUnit` and
 * use no stored hero.
 */
#include "state/managers/HeroManager.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/Tables.h"
#include "libs/utilities/RandomOne.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroRows.h"
#include "settings/ParameterSetting.h"
#include "state/PossibleLevels.h"
#include "state/StoredJson.h"
#include "state/heroes/HeroSkills.h"
#include "state/heroes/VoiceOccasion.h"

namespace game {

static const ManagerService<HeroManager> service;

namespace {

using Breakthrough = HeroBreakthroughMaterialSetting;

/// The highest of the hero's breakthroughs that fits; null when none does.
Row<Breakthrough> LastBreakthrough(uint32_t heroId, auto fits) {
    // The rows need not be sorted, as each is compared with the best so far. For fitting levels 0,
    // 2 and 1 the result is the row of 2.
    Row<Breakthrough> last;
    for (Row<Breakthrough> row : Tables().HeroBreakthroughMaterial.Find(heroId)) {
        if (fits(row->BreakthrougLevel) && (!last || row->BreakthrougLevel > last->BreakthrougLevel)) last = row;
    }
    return last;
}

// Tells a hero without any breakthrough rows from one whose rows just don't fit, since
// `LastBreakthrough` gives null for both.
bool HasBreakthroughs(uint32_t heroId) {
    return !Tables().HeroBreakthroughMaterial.Find(heroId).IsEmpty();
}

}  // namespace

void HeroManager::LoadHero(const Array<Ref<HeroData>>& heros, const Array<Ref<HeroGetDialogAwardData>>& heroGetDialogAwards,
                           const Array<Ref<HeroSelectGrowSpData>>& heroSelectGrowSps) {
    _heroes.Load(WithPossibleLevels(heros));
    IndexKinds();
    _dialogs.Load(heroGetDialogAwards);
    _growSps.Load(heroSelectGrowSps);
    // Comes last, so that all stores and the index are filled once the manager reports ready.
    SetReady();
}

void HeroManager::UpdateHero(const Array<Ref<HeroData>>& heros) {
    if (heros.IsEmpty()) return;
    _heroes.Update(WithPossibleLevels(heros));
    IndexKinds();
}

void HeroManager::UpdateData(const Array<Ref<HeroGetDialogAwardData>>& heroGetDialogAwards) {
    _dialogs.Update(heroGetDialogAwards);
}

void HeroManager::UpdateData(const Array<Ref<HeroSelectGrowSpData>>& datas) {
    _growSps.Update(datas);
}

void HeroManager::RemoveHeroData(const Array<Guid>& removeDatas) {
    for (const Guid& id : removeDatas) _heroes.Remove(id);
    // One rebuild after all removals is enough. Without it `GetHero` by kind could still return a
    // removed hero; with it the next hero of that kind, if there is one, takes over.
    IndexKinds();
}

// Keeps the first hero of each kind in the order of `_heroes`. For kinds 7, 9 and 7 the index
// holds the first 7 and the 9; without the `Contains` test, a later hero would be put over an
// earlier one.
void HeroManager::IndexKinds() {
    _firstOfKind.Clear();
    for (const Ref<HeroData>& hero : _heroes) {
        if (!_firstOfKind.Contains(hero->HeroId)) _firstOfKind.Put(hero);
    }
}

int64_t HeroManager::CalTotalBattlePower() const {
    return HeroProcess::CalTotalBattlePower(Tables(), Datas());
}

Ref<HeroData> HeroManager::CreateHero(Row<HeroSetting> heroXml, int32_t level) {
    return HeroProcess::CreateHero(heroXml, level);
}

bool HeroManager::HaveHeroDialogTip(const Ref<HeroData>& hero) const {
    if (!hero) return false;
    // One story that passes all the tests is enough for the tip. Taken rewards are looked up by
    // the story's row id, not by hero.
    return std::ranges::any_of(Tables().HeroDialog, [&](Row<HeroDialogSetting> dialog) {
        const bool isInEdition = GameDefine::IsR18 || dialog->SpDialog != Solution::Yes;
        const bool isOpen = std::cmp_less_equal(dialog->FavorabilityLevelOpen, hero->FavorabilityLevel);
        return dialog->HeroId == hero->HeroId && isInEdition && isOpen && !IsHaveGetDialogAward(dialog->Id);
    });
}

Array<Row<VoiceSetting>> HeroManager::GetVoiceXmls(uint32_t heroId, const Array<VoiceUse>& types) const {
    // Two clocks are needed: a line's opening period is checked against server time, its occasion
    // against game time.
    const DateTime now = GData::ServerTime(), gameNow = Settings::UtcToGame(now);
    // Taken from the first hero of the kind, even if the player has several. The floor of 0 keeps
    // lines that require level 0 available.
    const int64_t favorability = std::max(_firstOfKind.ValueOf(heroId, &HeroData::FavorabilityLevel), 0);
    Array<Row<VoiceSetting>> voices = Empty;
    for (Row<VoiceSetting> voice : Tables().Voice.Find(heroId)) {
        // Stricter than the test for stories: outside the R18 edition a line must be marked `No`,
        // while a story only must not be marked `Yes`.
        const bool isInEdition = GameDefine::IsR18 || voice->R18_Only == Solution::No;
        const bool isOpen = voice->IsOpen(now) && favorability >= voice->FavorabilityLevelOpen;
        if (types.Contains(voice->Use) && isInEdition && isOpen && IsOccasionOf(*voice, gameNow)) voices.Add(voice);
    }
    return voices;
}

Row<VoiceSetting> HeroManager::GetVoiceXmlsRandomOne(uint32_t heroId, const Array<VoiceUse>& types) const {
    // Filtered anew on each call, so the pick follows the present time and favorability.
    const Array<Row<VoiceSetting>> voices = GetVoiceXmls(heroId, types);
    return RandomOne(voices);
}

int32_t HeroManager::HeroMaxRankLevel() {
    return GetParameter(ParameterDefine::Hero_Max_Rank_Level);
}

int32_t HeroManager::HeroMaxFavorabilityLevel() {
    return GetParameter(ParameterDefine::Hero_Max_Favorability_Level);
}

int32_t HeroManager::MaxSkillProficiency() {
    return GetParameter(ParameterDefine::Max_Skill_Proficiency);
}

int32_t HeroManager::PassiveSkill1RankLevel() {
    return GetParameter(ParameterDefine::PassiveSkill1_Rank_Level);
}

int32_t HeroManager::PassiveSkill2RankLevel() {
    return GetParameter(ParameterDefine::PassiveSkill2_Rank_Level);
}

int32_t HeroManager::PassiveSkill3RankLevel() {
    return GetParameter(ParameterDefine::PassiveSkill3_Rank_Level);
}

int32_t HeroManager::TriggerSkill1RankLevel() {
    return GetParameter(ParameterDefine::TriggerSkill1_Rank_level);
}

int32_t HeroManager::ActiveSkill2HeroLevel() {
    return GetParameter(ParameterDefine::ActiveSkill2_Hero_Level);
}

int32_t HeroManager::ActiveSkill3HeroLevel() {
    return GetParameter(ParameterDefine::ActiveSkill3_Hero_Level);
}

int32_t HeroManager::HeroMaxLevel(uint32_t heroId, int32_t breakthrougLevel) {
    return HeroProcess::HeroMaxLevel(Tables(), heroId, breakthrougLevel);
}

// `breakthrougLevel` is output only and is set in every case. With limits of 20, 40 and 60 for
// breakthroughs 0, 1 and 2, it becomes 2 and the result is 60. A hero without rows gets 0 and a
// limit of 1.
int32_t HeroManager::HeroMaxBreakthroughMaxLevel(uint32_t heroId, int32_t& breakthrougLevel) {
    Row<Breakthrough> last = LastBreakthrough(heroId, [](int32_t) { return true; });
    breakthrougLevel = last ? last->BreakthrougLevel : 0;
    return last ? last->LimitLevel : 1;
}

bool HeroManager::IsHeroMaxRank(uint32_t heroId) const {
    // Looks only at the first hero of the kind; for a particular copy use the overload that takes
    // a `BattleUnit`.
    return _firstOfKind.ValueOf(heroId, &HeroData::RankLevel) >= HeroMaxRankLevel();
}

bool HeroManager::IsHeroMaxRank(const BattleUnit& hero) {
    return hero.RankLevel >= HeroMaxRankLevel();
}

bool HeroManager::IsHeroMaxFavorabilityLevel(const BattleUnit& hero) {
    return hero.FavorabilityLevel >= HeroMaxFavorabilityLevel();
}

bool HeroManager::IsHeroMaxSkillLevelAll(const BattleUnit& hero) {
    // The hero counts as finished when no skill is left that could be raised.
    return RaisableSkills(hero).IsEmpty();
}

bool HeroManager::IsHeroMaxLevelWithMaxBreakthrough(const BattleUnit& hero) {
    int32_t breakthrough = 0;
    return hero.Level >= HeroMaxBreakthroughMaxLevel(hero.Id, breakthrough);
}

bool HeroManager::IsHeroMaxLevelWithBreakthrough(const BattleUnit& hero) {
    // Needs the row of exactly the hero's own breakthrough. If the hero has rows but none for that
    // number, the answer is false; with no rows at all it is true, as nothing limits the level.
    Row<Breakthrough> present = LastBreakthrough(hero.Id, [&](int32_t level) { return level == hero.BreakthroughLevel; });
    return present ? hero.Level >= present->LimitLevel : !HasBreakthroughs(hero.Id);
}

// If breakthrough 2 with limit 40 is the last one open at `playerLv`, a hero at level 40 with
// breakthrough 2 is at the maximum, but not one at level 39 or with breakthrough 1.
bool HeroManager::IsHeroMaxLevelWithPlayerLevel(const BattleUnit& hero, int32_t playerLv) {
    Row<Breakthrough> last =
        LastBreakthrough(hero.Id, [&](int32_t level) { return HeroProcess::BreakthroughPlayerLevel(Tables(), level) <= playerLv; });
    // Rows that all need a higher player level give false, not true.
    if (!last) return !HasBreakthroughs(hero.Id);
    return hero.Level >= last->LimitLevel && hero.BreakthroughLevel >= last->BreakthrougLevel;
}

int64_t HeroManager::GetNextLevelExp(bool isEx, int32_t level) {
    return HeroProcess::GetNextLevelExp(isEx, Tables(), level);
}

int64_t HeroManager::GetNextRankExp(bool isEx, int32_t rank) {
    return HeroProcess::GetNextRankExp(isEx, Tables(), rank);
}

int64_t HeroManager::GetNextFavorabilityExp(bool isEx, int32_t favorability) {
    return HeroProcess::GetNextFavorabilityExp(isEx, Tables(), favorability);
}

// This and the two methods below take `now` by value and return the new state. No stored hero
// changes, so they can be used to preview a gain.
LevelExp HeroManager::HeroAddExp(bool isEx, int64_t addExp, int32_t maxLv, LevelExp now) {
    return HeroProcess::HeroAddExp(isEx, Tables(), addExp, maxLv, now);
}

LevelExp HeroManager::HeroAddRankExp(bool isEx, int64_t addExp, int32_t maxLv, LevelExp now) {
    return HeroProcess::HeroAddRankExp(isEx, Tables(), addExp, maxLv, now);
}

LevelExp HeroManager::HeroAddFavorabilityExp(bool isEx, int64_t addExp, int32_t maxLv, LevelExp now) {
    return HeroProcess::HeroAddFavorabilityExp(isEx, Tables(), addExp, maxLv, now);
}

Array<HeroStimulatePotentialType> HeroManager::CalStimulatePotentialTypes() {
    return HeroProcess::CalStimulatePotentialTypes();
}

int32_t HeroManager::GetStimulatePotentialLevel(HeroStimulatePotentialType type, const Ref<HeroData>& data) {
    return data ? HeroProcess::GetStimulatePotentialLevel(type, *data) : 0;
}

uint32_t HeroManager::GetStimulatePotentialItemId(HeroStimulatePotentialType type) {
    return HeroProcess::GetStimulatePotentialItemId(type, Tables());
}

uint32_t HeroManager::GetSelectGrowSpId() {
    return HeroProcess::GetSelectGrowSpId(Tables(), GData::ServerTime());
}

Array<uint32_t> HeroManager::GetSelectGrowSpHeroIds(uint32_t groupId) const {
    // 0 stands for no open campaign, so the result of `GetSelectGrowSpId` can be passed on
    // unchecked.
    if (groupId == 0) return Empty;
    // The picks are stored as JSON text and parsed on every call, so a caller that loops should
    // keep the result.
    return FromStoredJson<Array<uint32_t>>(_growSps.ValueOf(groupId, &HeroSelectGrowSpData::Selects));
}

int32_t HeroManager::GetSelectGrowSpMaxNum(uint32_t groupId, int32_t playerLevel) {
    return HeroProcess::GetSelectGrowSpMaxNum(Tables(), groupId, playerLevel);
}

}  // namespace game

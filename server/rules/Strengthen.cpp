#include "libs/utilities/Json.h"
#include "rules/battle/BattleRows.h"
#include "rules/events/ActivityAdd.h"
#include "rules/heroes/HeroGrowth.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroRows.h"
#include "server/rules/Login.h"

namespace server {
namespace {

Array<uint32_t> HeroesIn(const Ref<HeroSelectGrowSpData>& picks) {
    return picks && !picks->Selects.IsEmpty() ? FromJson<Array<uint32_t>>(picks->Selects) : Array<uint32_t>();
}

void SetHeroSelectGrowSp(Player& player, const C2M_SetHeroSelectGrowSp& request, M2C_SetHeroSelectGrowSp&) {
    using enum M2C_SetHeroSelectGrowSp::ResultType;
    const auto& tiers = player.Tables.HeroSelectGrowSp.Find(request.GroupId);
    Require(tiers.begin() != tiers.end(), NoGroupXml);
    Require(std::ranges::any_of(tiers, [&](Row<HeroSelectGrowSpSetting> tier) { return tier->IsOpen(player.Now); }), XmlTimeNotOpen);
    Require(!request.SelectHeroIds.IsEmpty(), DataError);

    auto record = player.FindOrAdd(player.Get<M2C_LoadHero>()->HeroSelectGrowSps, &HeroSelectGrowSpData::GroupId, request.GroupId);
    Array<uint32_t> heroIds = HeroesIn(record);
    for (uint32_t heroId : request.SelectHeroIds) {
        Require(player.Hero(heroId), NoHero);
        Require(player.Tables.Hero.Find(heroId)->SelectGrowSpActivityIds.Contains(request.GroupId), HaveHeroNotIn);
        Require(!heroIds.Contains(heroId), HeroIsUse);
        heroIds.Add(heroId);
    }
    const int32_t slots = HeroProcess::GetSelectGrowSpMaxNum(player.Tables, request.GroupId, player.Account()->Level);
    Require(std::cmp_less_equal(heroIds.Count(), slots), OverNum);
    record->Selects = ToJson(heroIds);
}

HeroStrengthenAddCal BonusesOf(Player& player) {
    const uint32_t campaign = HeroProcess::GetSelectGrowSpId(player.Tables, player.Now);
    const auto picks = Find(player.Get<M2C_LoadHero>()->HeroSelectGrowSps, &HeroSelectGrowSpData::GroupId, campaign);
    return {player.EventBonuses(), player.Tables, campaign, HeroesIn(picks)};
}

void Pay(Player& player, const HeroPrice& price, Refusal noMaterial, Refusal noMoney) {
    for (const HeroPrice::Material& material : price.Materials) player.PayItem(material.ItemId, material.Need.Real, noMaterial);
    player.PayMoney(price.Money.Real, noMoney);
}

class Strengthening {
public:
    Strengthening(Player& player, HeroData& hero) : _player(player), _hero(hero) {}

    void Take(const HeroStrengthenData& step) {
        switch (step.Kind) {
            case HeroStrengthenKind::Level: return RaiseLevel(step);
            case HeroStrengthenKind::Rank: return RaiseRank(step);
            case HeroStrengthenKind::Skill: return RaiseSkills(step);
            case HeroStrengthenKind::Favorability: return Feed(step, Favorability_Level_Max);
        }
        Refuse(Level_DataError);
    }

private:
    using enum HeroStrengthenResultType;
    Player& _player;
    HeroData& _hero;
    const HeroStrengthenAddCal _bonus = BonusesOf(_player);
    const HeroPrices _prices {_player.Tables, _bonus, _player.Now, _hero.HeroId};

    void Feed(const HeroStrengthenData& step, Refusal atCap) {
        const HeroGrowth growth(_player.Tables, step.Kind);
        Require(!growth.IsAtCap(_hero), atCap);
        for (const Ref<HeroStrengthenParameter>& fed : step.Parameters) {
            Row<ItemSetting> item = Require(_player.Tables.Item.Find(fed->ItemId), ItemSetting_Not_Find);
            Require(item->ItemFeature == growth.Feature(), ItemFeature_Error);
            _player.PayItem(fed->ItemId, fed->Data, Item_Amount_Not_Enough);
        }
        _player.GrantHeroExp(_hero, step.Kind, _bonus.GetGrowSpValue(growth.GrowSpType(), _player.Now, _hero.HeroId, growth.ExpOf(step)));
    }

    /// Pays the breakthroughs first. The hero must then reach the level at which the last one is due.
    void RaiseLevel(const HeroStrengthenData& step) {
        const HeroGrowth growth(_player.Tables, step.Kind);
        int32_t levelToReach = 0;
        while (_hero.BreakthroughLevel < step.BreakthroughLevel) {
            levelToReach = growth.Cap(_hero);
            ++_hero.BreakthroughLevel;
            Row<HeroBreakthroughMaterialSetting> next = Require(_prices.Breakthrough(_hero.BreakthroughLevel), MaterialXml_Not_Find);
            Require(_player.Account()->Level >= HeroProcess::BreakthroughPlayerLevel(_player.Tables, next->BreakthrougLevel),
                    Breakthrough_PlayerLv_Limit);
            Pay(_player, _prices.Of(*next), Material_Not_Enough, Money_Not_Enough);
        }
        if (!step.Parameters.IsEmpty()) Feed(step, Level_Max);
        Require(_hero.Level >= levelToReach, Level_DataError);
    }

    void RaiseRank(const HeroStrengthenData& step) {
        Row<HeroSetting> row = Require(_player.Tables.Hero.Find(_hero.HeroId), HeroSetting_Not_Find);
        const uint32_t common = _player.Parameter(ParameterDefine::Item_CommonRankUpItemId);
        for (const Ref<HeroStrengthenParameter>& fed : step.Parameters)
            Require(fed->ItemId == common || fed->ItemId == row->RankUpItemId, Illegal_Item);
        Feed(step, Rank_Level_Max);
    }

    void RaiseSkills(const HeroStrengthenData& step) {
        for (const Ref<HeroStrengthenParameter>& wanted : step.Parameters) {
            Ref<HeroSkill> skill = Require(Find(_hero.Skills, &HeroSkill::UniqueId, wanted->SkillId), SkillXml_Not_Find);
            Row<SkillSetting> row = Require(_player.Tables.Skill.Find(skill->SkillId), SkillXml_Not_Find);
            Require(wanted->SkillTargetLevel <= row->MaxLevel, Skill_Level_Max);
            Require(wanted->SkillTargetLevel > skill->Level, Level_DataError);
            _player.Count(QuestTargetType::HeroSkillLevelUpTimes, wanted->SkillTargetLevel - skill->Level, {_hero.HeroId});
            while (skill->Level < wanted->SkillTargetLevel) {
                ++skill->Level;
                Row<MaterialSetting> next = Require(_prices.SkillLevel(row->MaterialGroupId, skill->Level), MaterialXml_Not_Find);
                Require(_hero.BreakthroughLevel >= next->BreakthrougLevel, BreakthroughLevel_Not_Met);
                Pay(_player, _prices.Of(*next), Material_Not_Enough, Money_Not_Enough);
            }
        }
    }
};

void HeroStrengthen(Player& player, const C2M_HeroStrengthen& request, M2C_HeroStrengthen&) {
    Ref<HeroData> hero = Require(player.Hero(request.HeroId), HeroStrengthenResultType::Hero_Not_Find);
    Strengthening strengthening(player, *hero);
    for (const Ref<HeroStrengthenData>& step : request.Datas) strengthening.Take(*step);
}

void StimulatePotential(Player& player, const C2M_HeroStimulatePotential& request, M2C_HeroStimulatePotential&) {
    using enum M2C_HeroStimulatePotential::ResultType;
    Ref<HeroData> hero = Require(player.Hero(request.HeroId), NoHero);
    Require(player.Account()->Level >= player.Parameter<int32_t>(ParameterDefine::HeroStimulatePotential_PlayerLvLimit), PlayerLvLimit);
    Require(hero->Level >= player.Parameter<int32_t>(ParameterDefine::HeroStimulatePotential_HeroLvLimit), HeroLvLimit);
    Require(!request.LevelAdds.IsEmpty(), DataError);
    const HeroStrengthenAddCal bonus = BonusesOf(player);
    const HeroPrices prices {player.Tables, bonus, player.Now, hero->HeroId};
    for (const Ref<HeroStimulatePotentialLevelAdd>& add : request.LevelAdds) {
        const int32_t level = HeroProcess::GetStimulatePotentialLevel(add->PotentialType, *hero);
        Require(level >= 0 && level < add->TargetLevel, DataError);
        Require(std::cmp_less_equal(add->TargetLevel, prices.PotentialSteps(add->PotentialType).Count()), NoLevelXml);
        Pay(player, prices.OfPotential(add->PotentialType, level, add->TargetLevel), ItemAmountNotEnough, NoEnoughMoney);
        HeroProcess::SetStimulatePotentialLevel(add->PotentialType, *hero, add->TargetLevel);
    }
}

/// Nothing that was spent comes back.
void ResetPotentials(Player& player, const C2M_HeroStimulatePotentialReset& request, M2C_HeroStimulatePotentialReset&) {
    using enum M2C_HeroStimulatePotentialReset::ResultType;
    Ref<HeroData> hero = Require(player.Hero(request.HeroId), NoHero);
    int32_t levels = 0;
    for (HeroStimulatePotentialType type : HeroProcess::CalStimulatePotentialTypes()) {
        levels += HeroProcess::GetStimulatePotentialLevel(type, *hero);
        HeroProcess::SetStimulatePotentialLevel(type, *hero, 0);
    }
    Require(levels > 0, DataError);
    player.PayItem(player.Parameter(ParameterDefine::Item_StimulatePotential_Reset_ItemId), 1, ItemAmountNotEnough);
}

/// A hero of an older save lacks the skills that the tables have given them since.
void TeachNewSkills(Player& player, LoginResultData&) {
    for (const Ref<HeroData>& hero : player.Heroes()) {
        if (player.Tables.Hero.Find(hero->HeroId)) player.TeachSkills(*hero);
    }
}

const Rules rules {SetHeroSelectGrowSp, HeroStrengthen, StimulatePotential, ResetPotentials};
const OnLogin onLogin {TeachNewSkills};

}  // namespace
}  // namespace server

/*
 * Describes the raid boss table and works out the rewards it promises. Each reward band has four
 * amount columns, one per box, and kBands makes them reachable by band number. GetRaidReward
 * decides which bands a player has earned and lets RewardOf turn each of them into items.
 * RaidBossGroup keeps two indexes of the bosses in step.
 */
#include "rules/raids/RaidRows.h"

#include "libs/utilities/Utility.h"
#include "protocol/records/Raids.h"
#include "protocol/records/Rewards.h"
#include "settings/Columns.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Raids.RaidBossDifficulty", RaidBossDifficulty, normal, hard, veryhard, nightmare)

ROW_FIELDS("GameCore.Raids.RaidBossSetting", RaidBossSetting, Id, Name, ArriveId, BeforeAfterType, Difficulty, PreStageId, PreId,
           PreBattlePower, CostBP, TicketId, TicketNum, Background, StageId, RaidDur, RecommendLv, RecommendHero, RecommendSkill,
           BaseContribution, ContributionRate, MaxHelpNum, SkillProficiencyGet, MatchupSkillProficiencyAddRate, RainbowId, GoldId, SilverId,
           CopperId, FindRainbowNum, FindGoldNum, FindSilverNum, FindCopperNum, HelpRainbowNum, HelpGoldNum, HelpSilverNum, HelpCopperNum,
           KillRainbowNum, KillGoldNum, KillSilverNum, KillCopperNum, OneRainbowNum, OneGoldNum, OneSilverNum, OneCopperNum, TwoRainbowNum,
           TwoGoldNum, TwoSilverNum, TwoCopperNum, ThreeRainbowNum, ThreeGoldNum, ThreeSilverNum, ThreeCopperNum, FourEightRainbowNum,
           FourEightGoldNum, FourEightSilverNum, FourEightCopperNum, NineTenRainbowNum, NineTenGoldNum, NineTenSilverNum, NineTenCopperNum,
           ElevenTwentyRainbowNum, ElevenTwentyGoldNum, ElevenTwentySilverNum, ElevenTwentyCopperNum, JoinRainbowNum, JoinGoldNum,
           JoinSilverNum, JoinCopperNum)
ROW_REFERENCES(RaidBossSetting, {"ArriveId", "Arrive"}, {"CopperId", "Item"}, {"GoldId", "Item"}, {"PreId", "RaidBoss"},
               {"PreStageId", "Stage"}, {"RainbowId", "Item"}, {"RecommendHero", "Hero"}, {"RecommendSkill", "Skill"}, {"SilverId", "Item"},
               {"StageId", "Stage"}, {"TicketId", "Item"}, {"Background", "LoadData/{0}.png"})

int32_t RaidBossSetting::GetAddSkillProficiency(bool isCounter) const {
    // Only the bonus is cut to a whole number: 10 with a rate of 0.25 gives 10 + 2 = 12 on a
    // counter, and 10 otherwise.
    return SkillProficiencyGet + (isCounter ? Utility::Truncate<int32_t>(MatchupSkillProficiencyAddRate * SkillProficiencyGet) : 0);
}

namespace {

struct BandBoxes {
    LabelKind Label;
    // Pointers to members let one loop read the columns of any band. Their order must match the
    // boxes in RewardOf.
    std::array<uint32_t RaidBossSetting::*, 4> Amounts;  // rainbow, gold, silver, copper
};
// Pastes the band's name onto the column names, so BOXES(Kill) stands for KillRainbowNum,
// KillGoldNum, KillSilverNum and KillCopperNum.
#define BOXES(band)                                                                                          \
    {&RaidBossSetting::band##RainbowNum, &RaidBossSetting::band##GoldNum, &RaidBossSetting::band##SilverNum, \
     &RaidBossSetting::band##CopperNum}
// Indexed by the number of a RaidRewardBand, so the entries must keep the order of that enum.
constexpr BandBoxes kBands[] {
    {LabelKind::Find, BOXES(Find)},      {LabelKind::Help, BOXES(Help)},    {LabelKind::Kill, BOXES(Kill)},
    {LabelKind::First, BOXES(One)},      {LabelKind::Second, BOXES(Two)},   {LabelKind::Third, BOXES(Three)},
    {LabelKind::None, BOXES(FourEight)}, {LabelKind::None, BOXES(NineTen)}, {LabelKind::None, BOXES(ElevenTwenty)},
    {LabelKind::Join, BOXES(Join)},
};
#undef BOXES

// Takes a place counted from 0: 3 to 7 are the fourth to the eighth, 8 and 9 the ninth and tenth,
// 10 to 19 the eleventh to the twentieth. From 20 on there is only the Join band.
RaidRewardBand BandOfPlace(size_t place) {
    using enum RaidRewardBand;
    // Relies on One, Two and Three following each other in the enum.
    if (place < 3) return static_cast<RaidRewardBand>(static_cast<size_t>(One) + place);
    return place < 8 ? FourEight : place < 10 ? NineTen : place < 20 ? ElevenTwenty : Join;
}

}  // namespace

Array<Ref<BaseItem>> RaidBossSetting::RewardOf(RaidRewardBand band) const {
    const auto& [label, amounts] = kBands[static_cast<size_t>(band)];
    const std::pair<uint32_t, BoxKind> boxes[] {
        {RainbowId, BoxKind::Rainbow}, {GoldId, BoxKind::Gold}, {SilverId, BoxKind::Silver}, {CopperId, BoxKind::Copper}};
    Array<Ref<BaseItem>> rewards;
    for (size_t i = 0; i < amounts.size(); ++i) {
        const uint32_t amount = this->*amounts[i];
        // A box needs both an item and an amount; otherwise it is left out, so the result may be
        // empty.
        if (boxes[i].first == 0 || amount == 0) continue;
        rewards.Add(New<BaseItem>({.ItemId = boxes[i].first, .Amount = amount, .Box = boxes[i].second, .Label = label}));
    }
    return rewards;
}

// Checks the amounts alone, without building items or looking at the box IDs.
bool RaidBossSetting::HasReward(RaidRewardBand band) const {
    return std::ranges::any_of(kBands[static_cast<size_t>(band)].Amounts, [&](auto amount) { return this->*amount != 0; });
}

// The result has one slot per band, and bands not earned stay empty. Rewards add up: a finder who
// lands the kill and ranks third gets Find, Kill and Three.
std::array<Array<Ref<BaseItem>>, 10> RaidBossSetting::GetRaidReward(const RaidData& raid, const Array<Ref<RaidDmgData>>& raidDmgs,
                                                                    const RaidDmgData& selfRaidDmg) const {
    std::array<Array<Ref<BaseItem>>, 10> rewards;
    auto grant = [&](RaidRewardBand band) { rewards[static_cast<size_t>(band)] = RewardOf(band); };
    if (selfRaidDmg.Kill) grant(RaidRewardBand::Kill);
    if (raid.AccountId == selfRaidDmg.AccountId) {
        grant(RaidRewardBand::Find);
        // Help is for the finder who called for it, not for those who came.
        if (raid.GuildHelp || raid.WorldHelp) grant(RaidRewardBand::Help);
    }

    Array<Ref<RaidDmgData>> ranking = raidDmgs;
    // Highest damage first. The sort is stable, so players with equal damage keep their order from
    // raidDmgs, which decides who gets the better place.
    std::ranges::stable_sort(ranking, std::greater(), [](const auto& dmg) { return dmg->Dmg; });
    auto self = std::ranges::find(ranking, selfRaidDmg.AccountId, [](const auto& dmg) { return dmg->AccountId; });
    // Exactly one band for the place is granted. A player who isn't in the list still gets Join.
    grant(self == ranking.end() ? RaidRewardBand::Join : BandOfPlace(static_cast<size_t>(self - ranking.begin())));
    return rewards;
}

bool RaidBossSetting::OnLoadFinished() {
    // The ID lists are read from the text columns once, at load, so later users needn't parse
    // them.
    RecommendHeros = ReadIds(RecommendHero);
    RecommendSkills = ReadIds(RecommendSkill);
    return Id != 0;
}

// Both indexes cover the same bosses, so they are cleared and filled together.
void RaidBossGroup::ClearGroup() {
    _byArrive.ClearGroup();
    _byDifficulty.ClearGroup();
}

void RaidBossGroup::SetGroup(const GameSettingContext& context) {
    _byArrive.SetGroup(context);
    _byDifficulty.SetGroup(context);
}

}  // namespace game

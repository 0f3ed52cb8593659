#include "rules/raids/RaidRows.h"

#include "settings/Columns.h"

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

bool RaidBossSetting::OnLoadFinished() {
    RecommendHeros = ReadIds(RecommendHero);
    RecommendSkills = ReadIds(RecommendSkill);
    return Id != 0;
}

void RaidBossGroup::ClearGroup() {
    _byArrive.ClearGroup();
    _byDifficulty.ClearGroup();
}

void RaidBossGroup::SetGroup(const GameSettingContext& context) {
    _byArrive.SetGroup(context);
    _byDifficulty.SetGroup(context);
}

}  // namespace game

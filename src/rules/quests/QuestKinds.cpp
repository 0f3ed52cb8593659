/*
 * Describes each kind of quest by a constant row with the place and the source that belong to it,
 * and finds that row by using the enumeration value as an index. Rows that leave out the place or
 * the source get the defaults of `QuestKind`. Because the index replaces a search, the position of
 * a row matters as much as its content: a new enumerator needs its row at the same position, which
 * is checked while compiling. `FeatureOf` takes the next step, from a place to the feature that it
 * belongs to.
 */
#include "rules/quests/QuestKinds.h"

namespace game {

namespace {

using enum QuestTargetType;
using At = QuestPlace;
using From = QuestSource;

// A row for each kind, in the order of the enumeration.
constexpr QuestKind kKinds[] {
    {None},
    {StageFinishTimes, At::Stage, From::Battle},
    {StageFinishTimes_WithCheckTarget, At::Stage, From::Battle},
    {StageTypeFinishTimes, At::StageType, From::Battle},
    {StageStarTimes, At::Stage, From::Battle},
    {StageFinishWithHeroTimes, At::AdventureHub, From::Hero},
    {CostAp, At::AdventureHub, From::Battle},
    {CostBp, At::PermanentRaid, From::Battle},
    {ExploreStartTimes, At::Explore},
    {BattleMonsterGroupIdAmount, At::AdventureHub, From::Challenge},
    {BattleMonsterIdAmount, At::AdventureHub, From::Challenge},
    {BattleMonsterAmountWithFeature, At::AdventureHub, From::Challenge},
    {PlayerLevel},
    {LoginDays},
    {LoginTotalDays},
    {LoginDays_New},
    {DrawCradTimes, At::Recruiting, From::Hero},
    {DrawCradHeroTimes, At::Recruiting},
    {DrawCradNotHeroTimes, At::Recruiting},
    {HaveHero, At::Heroes, From::Hero},
    {HaveHeroEX, At::Heroes},
    {HeroLevel, At::Heroes, From::Training},
    {HeroLevelEX, At::Heroes},
    {HeroLevelUpTimes, At::Heroes, From::Training},
    {HeroRank, At::Heroes, From::Training},
    {HeroRankEX, At::Heroes},
    {HeroRankUpTimes, At::Heroes, From::Training},
    {HeroSkillLevel, At::Heroes, From::Training},
    {HeroSkillLevelUpTimes, At::Heroes, From::Training},
    {HeroSkillLevelTotal, At::Heroes, From::Training},
    {HeroFavorabilityLevel, At::Heroes, From::Training},
    {HeroFavorabilityLevelEX, At::Heroes},
    {HeroFavorabilityLevelUpTimes, At::Heroes, From::Training},
    {HaveHeroFeatureAmount, At::Heroes, From::Hero},
    {HaveOverLvHeroCount, At::Heroes, From::Training},
    {MoneyGet},
    {MoneyHave},
    {MoneyCost},
    {ItemGet, At::Nowhere, From::Collection},
    {ItemHave, At::Nowhere, From::Collection},
    {EquipLvUpTimes, At::Gear, From::Collection},
    {EquipTypeLvUpTimes, At::Gear, From::Collection},
    {EquipExceedTimes, At::Gear, From::Collection},
    {EquipTypeExceedTimes, At::Gear, From::Collection},
    {EquipRefinedTimes, At::Gear, From::Collection},
    {EquipTypeRefinedTimes, At::Gear, From::Collection},
    {GuildCheckInTimes, At::Guild, From::Guild},
    {GuildDonateTimes, At::Guild, From::Guild},
    {GuildPrickTimes, At::Guild, From::Guild},
    {GuildGetLuckyPosTimes, At::Guild, From::Guild},
    {GuildJoinTimes, At::Guild, From::Guild},
    {GuildWarExploreTimes, At::GuildWar, From::Guild},
    {GuildWarGuerrillaStage, At::GuildWar, From::Guild},
    {GuildWarGetRes, At::GuildWar, From::Guild},
    {GuildWarBoss, At::GuildWar, From::Guild},
    {PVPTimes, At::Arena, From::Challenge},
    {ArriveMutiRaidBossJoin, At::EventRaid, From::Challenge},
    {ArriveMutiRaidBossEnd, At::EventRaid, From::Challenge},
    {ArriveSingleRaidBossJoin, At::EventRaid, From::Challenge},
    {ArriveSingleRaidBossKill, At::EventRaid, From::Challenge},
    {BookEquipAmount, At::Nowhere, From::Collection},
    {BookEquipSeriesAmount, At::Nowhere, From::Collection},
    {HaveAchievementAmount, At::Nowhere, From::Collection},
    {CreateDamageBattle, At::AdventureHub, From::Challenge},
    {ResidentStartTimes, At::Residents},
    {AndroidLoginTimes},
    {WebLoginTimes},
    {QPLLoginTimes},
    {ExpeditionFinTimes},
    {ExpeditionOpenTreasureTimes},
    {ActivityRewardDrawCount},
    {MonopolyStayNodeTimes_未知},
    {MonopolyStayNodeTimes_角色},
    {MonopolyStayNodeTimes_事件移動},
    {MonopolyStayNodeTimes_事件道具},
    {NewReturnCall_LinkCount},
    {NewReturnCall_BeLinkCount},
    {ArriveBrushMaterialTimes, At::MaterialStages},
    {QTMPoint_Cost, At::Shop},
    {ItemSynthesisTimes, At::Synthesis},
    {TowerPass, At::Tower, From::Challenge},
    {TowerExPass, At::Tower, From::Challenge},
    {DailyTypeStageTimes, At::StageType, From::Battle},
};

// Compares the kind written in each row with the row's index. `CostAp` stands at index 6 and so
// must have the value 6; if it changed places with `CostBp`, index 6 would hold the value 7 and
// the result would be false.
constexpr bool IsInOrder() {
    for (size_t i = 0; i < std::size(kKinds); ++i) {
        if (kKinds[i].Counts != static_cast<QuestTargetType>(i)) return false;
    }
    return true;
}
// Stops the build when a row is out of place, so that `Of` can index the table without comparing
// kinds at run time.
static_assert(IsInOrder(), "A kind of quest lacks its row, or it stands elsewhere than in the enumeration.");

}  // namespace

const QuestKind& QuestKind::Of(QuestTargetType kind) {
    // The cast turns a negative value into a huge index, so the single comparison below covers
    // both ends of the range.
    const auto row = static_cast<size_t>(kind);
    // A value outside the table gets row 0, the one for `None`, so callers always receive a valid
    // row. The table is constant and static, so the reference stays valid for the whole run.
    return kKinds[row < std::size(kKinds) ? row : 0];
}

// Several places can share one feature, so the way back from a feature to a place is not unique. A
// quest of the kind `TowerPass` has the place `At::Tower`, which leads to `WndOpenType::塔`.
WndOpenType QuestKind::FeatureOf(QuestPlace place) {
    switch (place) {
        case At::Tower: return WndOpenType::塔;
        case At::Explore: return WndOpenType::探索;
        // Both raid places depend on the same feature, although quests tell them apart: `CostBp`
        // belongs to the first and the `Arrive...RaidBoss` kinds to the second.
        case At::PermanentRaid:
        case At::EventRaid: return WndOpenType::常駐RAID;
        case At::Arena: return WndOpenType::PVP;
        case At::Guild:
        case At::GuildWar: return WndOpenType::公會;
        case At::Gear: return WndOpenType::裝備強化;
        case At::Residents: return WndOpenType::派駐;
        // Places such as `Stage`, `Heroes`, `Shop` and `Nowhere` end here. A place added to the
        // enumeration also gives `None` until it has a case above.
        default: return WndOpenType::None;
    }
}

}  // namespace game

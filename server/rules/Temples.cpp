#include "protocol/Temples.h"

#include "rules/temples/TempleProcess.h"
#include "server/Samples.h"
#include "server/Wording.h"
#include "server/rules/Stages.h"
#include "settings/RowSearch.h"

namespace server {
namespace {

struct TempleVisits {
    Array<Ref<TempleData>> Temples = Empty;
    Array<Ref<TempleStageData>> Stages = Empty;

    RECORD(TempleVisits)
};
RECORD_FIELDS("Server.TempleVisits", TempleVisits, Temples, Stages)

/// After each of the temple's resets, its EX stages and their rewards begin anew.
Ref<TempleData> RenewRecord(Player& player, const TempleSetting& temple) {
    TempleVisits& visits = player.Kept<TempleVisits>();
    const Ref<TempleData> record = player.FindOrAdd(visits.Temples, &TempleData::TempleId, temple.Id);
    DateTime next = temple.GetNextResetTime(player.Now);
    if (next <= player.Now) next = {};  // no reset is left
    if (record->ResetTime == next) return record;
    record->ResetTime = next;
    record->ExStarRewardSerialNo = 0;
    for (Row<TempleStageSetting> stage : player.Tables.TempleStageSettingGroup.GetStages(temple.Id)) {
        if (stage->DiffType != TempleDiffType::EX難度) continue;
        visits.Stages.RemoveIf([&](const Ref<TempleStageData>& data) { return data->StageId == stage->StageId; });
    }
    return record;
}

Row<TempleSetting> OpenTemple(Player& player) {
    return FirstRowWhere(player.Tables.Temples, [&](Row<TempleSetting> temple) { return temple->IsOpen(player.Now); });
}

void LoadTempleWnd(Player& player, const C2M_LoadTempleWnd&, M2C_LoadTempleWnd& reply) {
    const Ref<TempleData> record = RenewRecord(player, *Require(OpenTemple(player), M2C_LoadTempleWnd::ResultType::NoTempleOpen));
    reply.Load = New<TempleLoad>({.Data = record, .StageDatas = player.Kept<TempleVisits>().Stages});
}

const Rules rules {LoadTempleWnd};

/// Each wave of monsters meets a team of its own.
void CreateTempleBattle(Player& player, CreateBattleData& battle) {
    using enum CreateBattleResultType;
    const TempleStageSetting& row = *Require(player.Tables.TempleStages.Find(battle.Parameter1), Temple_StageXmlNull);
    const TempleSetting& temple = *Require(player.Tables.Temples.Find(row.TempleId), Temple_XmlNull);
    const StageSetting& stage = *Require(player.Tables.Stage.Find(row.StageId), Temple_StageXmlError);
    const bool isEx = row.DiffType == TempleDiffType::EX難度;
    Require(temple.IsOpen(player.Now), Temple_NotOpen);
    Require(battle.Team == (isEx ? TempleTeamData::ExTeam : TempleTeamData::NormalTeam), Temple_TeamIdError);
    RenewRecord(player, temple);
    Require(stage.BeforeStage == 0 || Find(player.Kept<TempleVisits>().Stages, &TempleStageData::StageId, stage.BeforeStage),
            Before_Stage_Not_Pass);

    const auto team = Require(Find(player.Get<M2C_LoadTemple>()->Teams, &TempleTeamData::Team, battle.Team), Team_Has_No_Hero);
    battle.MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage.MonsterGroup);
    battle.HeroWaves = MakeHeroWaves(player, team->Members);
    Require(battle.HeroWaves.Count() >= battle.MonsterWaves.Count(), Team_Has_No_Hero);
    battle.HeroWaves.Resize(battle.MonsterWaves.Count());
    CheckHeroes(player, stage, battle.HeroWaves, Temple_HeroCanNotIn, Temple_HeroNeedNotIn);
    if (isEx) battle.ExtraSkills = temple.ExtraSkills;
}

bool IsMet(const TempleStarCond& cond, const BattleEndReslutData& end) {
    using enum TempleStarCondType;
    auto inTeam = [&](const Array<Ref<BattleUnit>>& units, auto BattleUnit::* trait, uint32_t least) {
        auto fits = [&](const Ref<BattleUnit>& unit) { return static_cast<uint32_t>((*unit).*trait) == cond.Target; };
        return std::ranges::count_if(units, fits) >= least;
    };
    auto inEachTeam = [&](auto trait) {
        return std::ranges::all_of(end.HeroWaves, [&](const UnitWaveInfo& wave) { return inTeam(wave.Units, trait, cond.Num); });
    };
    switch (cond.Type) {
        case 無: return true;
        case 英雄限制: return inTeam(end.Heros, &BattleUnit::Id, 1);
        case 屬性限制: return inTeam(end.Heros, &BattleUnit::Element, cond.Num);
        case 稀有度限制: return inTeam(end.Heros, &BattleUnit::Rare, cond.Num);
        case 武器限制: return inTeam(end.Heros, &BattleUnit::Arms, cond.Num);
        case 總回合限制: return std::cmp_less_equal(end.Rounds, cond.Target);
        case 全員HP百分比:
            return std::ranges::all_of(end.Heros, [&](const auto& unit) { return std::cmp_greater_equal(unit->HPPercent(), cond.Target); });
        case 每隊屬性限制: return inEachTeam(&BattleUnit::Element);
        case 每隊稀有度限制: return inEachTeam(&BattleUnit::Rare);
        case 每隊武器限制: return inEachTeam(&BattleUnit::Arms);
    }
    return false;
}

/// Fewer stars than before don't count.
Ref<TempleStageData> RecordPass(Player& player, uint32_t stageId, uint8_t stars) {
    const Ref<TempleStageData> record = player.FindOrAdd(player.Kept<TempleVisits>().Stages, &TempleStageData::StageId, stageId);
    record->Pass = true;
    if (stars > record->Star) {
        record->Star = stars;
        record->StarTime = player.Now;
    }
    return record;
}

/// Marks the rewards for newly reached stars as taken, and returns them.
Array<Row<TempleStarRewardSetting>> TakeNewSteps(Player& player, const TempleSetting& temple, TempleDiffType diffType) {
    const bool isEx = diffType == TempleDiffType::EX難度;
    TempleData& record = *RenewRecord(player, temple);
    uint32_t& taken = isEx ? record.ExStarRewardSerialNo : record.NormalStarRewardSerialNo;
    const TempleStarInfo stars = TempleProcess::GetStarInfo(player.Tables, temple, player.Kept<TempleVisits>().Stages);
    Array<Row<TempleStarRewardSetting>> steps = TempleProcess::GetStarRewards(player.Tables, temple, diffType);
    steps.RemoveIf([&](auto step) { return step->SerialNo <= taken || step->Star > (isEx ? stars.exStar : stars.normalStar); });
    if (!steps.IsEmpty()) taken = steps.Last()->SerialNo;
    return steps;
}

void EndTempleBattle(Player& player, const CreateBattleData& battle, const BattleEndReslutData& end, M2C_BattleEnd& reply) {
    if (end.Result != M2C_BattleEnd::ResultType::Win) return;
    const TempleStageSetting& row = *player.Tables.TempleStages.Find(battle.Parameter1);
    const TempleSetting& temple = *player.Tables.Temples.Find(row.TempleId);
    RenewRecord(player, temple);
    reply.IsFirstPass = !Find(player.Kept<TempleVisits>().Stages, &TempleStageData::StageId, row.StageId);
    const auto stars = std::ranges::count_if(row.StarConds, [&](const TempleStarCond& cond) { return IsMet(cond, end); });
    reply.UpdateTempleStageData = RecordPass(player, row.StageId, static_cast<uint8_t>(stars));
    GrantWin(player, *player.Tables.Stage.Find(row.StageId), end, reply);
    for (Row<TempleStarRewardSetting> step : TakeNewSteps(player, temple, row.DiffType)) {
        for (const Ref<BaseItem>& item : step->Items)
            player.SendGift(GiftBoxType::Item, item->ItemId, item->Amount, CaptionToken("Gifts.TempleStars"));
    }
}

const BattleMode temples {BattleKind::Temple, CreateTempleBattle, EndTempleBattle};

/// The late players have passed the first stages, and lack one star for the second reward.
void Visit(Player& player, Sample sample) {
    const Row<TempleSetting> temple = OpenTemple(player);
    if (!HasOpenedAll(sample) || !temple) return;
    const auto stages = player.Tables.TempleStageSettingGroup.GetStages(temple->Id);
    constexpr uint8_t kStars[] {3, 3, 2, 2, 1};
    for (size_t i = 0; i < std::size(kStars); ++i) RecordPass(player, stages[i]->StageId, kStars[i]);
    TakeNewSteps(player, *temple, TempleDiffType::一般難度);
}

const OnSample onSample {Visit};

}  // namespace
}  // namespace server

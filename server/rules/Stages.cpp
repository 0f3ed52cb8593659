#include "libs/utilities/Probability.h"
#include "rules/events/ActivityAdd.h"
#include "server/Samples.h"
#include "server/rules/Battle.h"

// Stages that are passed without a fight. Battles and stories stand in Battle.cpp, the purchase of plays in Shop.cpp.

namespace server {

namespace {

constexpr uint8_t kAllStars = 3;

template <class Reply>
void NoteStart(Player& player, Reply& reply) {
    reply.OldLevel = player.Account()->Level;
    reply.OldPlayerExp = player.Account()->Exp;
}

/// Each run costs what a battle does, and one item.
template <class Reply>
void Sweep(Player& player, Row<StageSetting> stage, uint32_t times, Reply& reply) {
    const Ref<StageData> record = player.Stage(stage->Id);
    Require(stage->CanFastPass() && record && record->Star >= kAllStars, Reply::ResultType::Stage_Not_Full_Clear);
    Require(times > 0, CreateBattleResultType::Over_Stage_Times);
    player.PayItem(player.Parameter(ParameterDefine::Item_BattleSkipItemId), times, Reply::ResultType::Item_Not_Enough);
    EnterStage(player, *stage, times);
    // A new level shows what it adds to this, as after a battle.
    if (player.Account()->Level == reply.OldLevel) reply.OldAP = player.AP();
    Array<std::pair<Row<StageSetting>, uint32_t>> runs;
    for (uint32_t i = 0; i < times; ++i) {
        RecordWin(player, *stage, kAllStars);
        runs.Add({stage, 0});
    }
    const BattleEndReslutData rewards =
        GetSkipBattleRewards(player.Tables, runs, player.EventBonuses(), Probability::GetRandomInt(0, 1 << 30));
    const StageGains gains = GrantStageRewards(player, *stage, rewards, false);
    reply.AddMoney += gains.Money;
    reply.AddPlayerExp += gains.Exp;
}

Row<StageSetting> LastStageOf(Player& player, uint32_t areaId) {
    Row<StageSetting> last;
    for (Row<StageSetting> stage : player.Tables.Stage) {
        if (stage->AreaStage == areaId && (!last || stage->Id > last->Id)) last = stage;
    }
    return last;
}

void FastPass(Player& player, const C2M_FastPass& request, M2C_FastPass& reply) {
    NoteStart(player, reply);
    reply.Parameter = request.StageId;
    Sweep(player, Require(player.Tables.Stage.Find(request.StageId), CreateBattleResultType::StageSetting_Not_Find), request.Times, reply);
}

/// The client names closed areas too, and counts the same tickets for each. So an area gets what it has left when its turn comes.
void SkipWeekAreas(Player& player, const C2M_WeekAreaSkip& request, M2C_WeekAreaSkip& reply) {
    using enum CreateBattleResultType;
    NoteStart(player, reply);
    bool hasSwept = false;
    for (const Ref<WeekAreaSkip>& skip : request.skips) {
        const Row<StageAreaSetting> area = skip ? player.Tables.StageArea.Find(skip->StageArea) : nullptr;
        Require(area && area->AreaType == StageAreaType::Week, StageAreaSetting_Not_Find);
        const uint32_t times = area->IsOpen(player.Now, player.ResetTime()) ? std::min(skip->Times, WeekPlaysLeft(player, *area)) : 0;
        if (times == 0) continue;
        Sweep(player, Require(LastStageOf(player, area->Id), StageSetting_Not_Find), times, reply);
        hasSwept = true;
    }
    Require(hasSwept, Over_StageArea_Times);
}

/// The player in the second chapter has won the first stage of each challenge, the later ones all. Tickets are rare.
void WinChallenges(Player& player, Sample sample) {
    if (sample == Sample::New) return;
    for (Row<StageSetting> stage : player.Tables.Stage) {
        const Row<StageAreaSetting> area = player.Tables.StageArea.Find(stage->AreaStage);
        if (!area || (area->AreaType != StageAreaType::Week && area->AreaType != StageAreaType::ChallengeAP)) continue;
        if (sample == Sample::Mid && stage->BeforeStage != 0) continue;
        StageData& record = *player.FindOrAdd(player.Get<M2C_LoadStage>()->Datas, &StageData::StageId, stage->Id);
        record.Star = kAllStars;
        record.WinTimes = 1;
    }
    if (auto tickets = Find(player.Items(), &ItemData::ItemId, player.Parameter(ParameterDefine::Item_StageWeekTimesItemId))) {
        tickets->Amount = 2;
    }
}

const Rules rules {FastPass, SkipWeekAreas};
const OnSample onSample {WinChallenges};

}  // namespace

}  // namespace server

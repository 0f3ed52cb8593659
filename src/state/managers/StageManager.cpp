/*
 * Keeps the stages and areas that the player has played, and answers what is won, what is open and
 * what may still be played today. Daily counts are stored with the time of their last change, and
 * the helpers below have `StageProcess` turn them into today's numbers. The check before a battle
 * and the count of remaining plays share these helpers, so both read the same records in the same
 * way. Player level, item amounts and sticker titles belong to other managers, which are asked or
 * told as needed.
 */
#include "state/managers/StageManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "protocol/records/Battles.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/stages/StageProcess.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/ItemManager.h"

namespace game {

static const ManagerService<StageManager> service;

namespace {

bool HasJustWonSticker(const Ref<StageData>& stage) {
    // Exactly one win marks the first victory; at 2 or more the sticker is no longer new. A stage
    // counts once, even if several stickers ask for it.
    if (!stage || stage->WinTimes != 1) return false;
    return std::ranges::any_of(Tables().GuildStickers, [&](auto sticker) {
        return sticker->UseCond == GuildStickersCondType::ClearStage && sticker->UseCondPar == stage->StageId;
    });
}

/// Today's plays of an area, and those allowed beyond its own number.
struct AreaPlays {
    uint32_t Used = 0, Bought = 0, OfVip = 0;
};

AreaPlays PlaysOf(const StageAreaSetting& area, const Ref<StageAreaData>& data, const VIPPeriodAdd& vipAdd, DateTime utcNow,
                  TimeSpan refreshTimeSpan) {
    // The VIP bonus applies to weekly areas only. It is set before the test for a record, so a
    // player who has not yet entered the area gets it too.
    AreaPlays plays {.OfVip = area.AreaType == StageAreaType::Week ? vipAdd.每日關卡次數增加 : 0};
    if (!data) return plays;
    plays.Used = StageProcess::GetDailyRefreshTimes(data->DailyTimes, data->DailyUpdateTime, utcNow, refreshTimeSpan);
    // This is the number of plays gained by buying, whereas `GetStageAreaBuyTimes` returns the
    // number of purchases.
    plays.Bought =
        StageProcess::GetDailyBuyUseTimes(Tables(), area, utcNow, refreshTimeSpan, data->DailyBuyTimes, data->DailyBuyUpdateTime);
    return plays;
}

uint32_t PlaysOf(const Ref<StageData>& data, DateTime utcNow, TimeSpan refreshTimeSpan) {
    return data ? StageProcess::GetDailyRefreshTimes(data->DailyTimes, data->DailyUpdateTime, utcNow, refreshTimeSpan) : 0;
}

uint32_t Left(uint32_t allowed, uint32_t used) {
    // The cap keeps the unsigned subtraction from wrapping: 3 allowed and 5 used give 0, not
    // 4294967294.
    return allowed - std::min(used, allowed);
}

}  // namespace

void StageMapOpenSelect::SetSelect(Row<StageSetting> stageXml) {
    *this = {stageXml->AreaStage, stageXml->Id, stageXml->Degree};
}

void StageManager::LoadData(const Array<Ref<StageData>>& datas, const Array<Ref<StageAreaData>>& areaDatas) {
    _stages.Load(datas);
    _areas.Load(areaDatas);
    SetReady();
}

void StageManager::UpdateData(bool checkTip, const Array<Ref<StageData>>& datas) {
    _stages.Update(datas);
    if (!checkTip) return;
    // Only the stages in this update are counted, not the whole store, so earlier first wins are
    // not announced again by a later update of other stages.
    const auto newStickers = static_cast<int32_t>(std::ranges::count_if(datas, HasJustWonSticker));
    DesignationManager::SetGuildStickersDesignationGetTip(newStickers, GData::ServerTime());
}

void StageManager::RemoveData(const Array<uint32_t>& stageIds, const Array<uint32_t>& areaIds) {
    _stages.RemoveAll(stageIds);
    _areas.RemoveAll(areaIds);
}

void StageManager::DeleteStages(const Array<Ref<StageData>>& datas) {
    // A copy, since the list may be this manager's own.
    for (const Ref<StageData>& data : Array(datas)) DeleteStage(data);
}

void StageManager::DeleteStage(const Ref<StageData>& data) {
    if (data) _stages.Remove(data->StageId);
}

bool StageManager::StageIsPass(uint32_t stageId) const {
    return _stages.ValueOf(stageId, &StageData::WinTimes) != 0;
}

bool StageManager::StageIsOpen(uint32_t stageId) const {
    return StageIsOpen(Tables().Stage.Find(stageId));
}

bool StageManager::StageIsOpen(Row<StageSetting> stageXml) const {
    // A `BeforeStage` of 0 means that no stage comes before; without that test, the first stage
    // would wait for a win of stage 0. The player's level is not tested here but in
    // `CheckStageBeforeLock`.
    return stageXml && stageXml->IsOpen(GData::ServerTime()) && (stageXml->BeforeStage == 0 || StageIsPass(stageXml->BeforeStage));
}

bool StageManager::CheckStageBeforeLock(Row<StageSetting> stageXml) const {
    // The row must not be null here, unlike in `StageIsOpen`. For the stage and for the level, 0
    // means no condition.
    if (stageXml->BeforeStage != 0 && !StageIsPass(stageXml->BeforeStage)) return true;
    return stageXml->BeforePlayerLv != 0 && std::cmp_less(Service<Character>().Level(), stageXml->BeforePlayerLv);
}

bool StageManager::SystemIsOpen(ParameterDefine define) const {
    auto stageId = GetParameter<uint32_t>(define);
    return stageId == 0 || StageIsPass(stageId);
}

CreateBattleResultType StageManager::CreateBattleStageCheck(Row<StageAreaSetting> stageAreaXml, Row<StageSetting> stageXml,
                                                            uint32_t useTimes, const VIPPeriodAdd& vipAdd, uint32_t weekItemAmount) const {
    if (!stageXml) return CreateBattleResultType::StageSetting_Not_Find;
    // Time and reset span are read once, so the area and the stage are judged at the same moment
    // even when the day changes during the call.
    DateTime now = GData::ServerTime();
    TimeSpan reset = ResetTime();
    if (stageAreaXml) {
        AreaPlays plays = PlaysOf(*stageAreaXml, GetAreaData(stageAreaXml->Id), vipAdd, now, reset);
        auto result =
            StageProcess::StageAreaCheck(*stageAreaXml, now, plays.Used, useTimes, plays.OfVip, plays.Bought, weekItemAmount, reset);
        // A refusal by the area wins, and the stage is then not checked.
        if (result != CreateBattleResultType::Success) return result;
    }
    uint32_t winsBefore = _stages.ValueOf(stageXml->BeforeStage, &StageData::WinTimes);
    return StageProcess::StageCheck(*stageXml, now, winsBefore, PlaysOf(GetData(stageXml->Id), now, reset), useTimes);
}

uint32_t StageManager::GetDailyUseTimes(uint32_t times, DateTime updateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
    return StageProcess::GetDailyRefreshTimes(times, updateTime, utcNow, refreshTimeSpan);
}

uint32_t StageManager::GetDailyBuyTimes(uint32_t times, DateTime updateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
    // Purchases lapse by the same daily rule as plays.
    return GetDailyUseTimes(times, updateTime, utcNow, refreshTimeSpan);
}

uint32_t StageManager::GetStageRemainsTimes(Row<StageSetting> stageXml, const Ref<StageData>& data, TimeSpan refreshTimeSpan) {
    // A stage without a limit has `DailyTimes` 0, which gives 0 here just like a stage that is
    // used up. Callers must look at `DailyTimes` to tell them apart.
    return stageXml ? Left(stageXml->DailyTimes, PlaysOf(data, GData::ServerTime(), refreshTimeSpan)) : 0;
}

uint32_t StageManager::GetStageAreaRemainsTimes(Row<StageAreaSetting> stageAreaXml, TimeSpan refreshTimeSpan,
                                                const VIPPeriodAdd& vipAdd) const {
    // An area without a limit leaves before the extras are added; otherwise a VIP bonus or an item
    // would make it look limited.
    if (!stageAreaXml || stageAreaXml->DailyTimes == 0) return 0;
    AreaPlays plays = PlaysOf(*stageAreaXml, GetAreaData(stageAreaXml->Id), vipAdd, GData::ServerTime(), refreshTimeSpan);
    uint32_t allowed = stageAreaXml->DailyTimes + plays.OfVip + plays.Bought;
    if (stageAreaXml->AreaType == StageAreaType::Week) {
        // Each item held allows one more play of a weekly area. With 3 daily plays, 1 from VIP, 2
        // bought and 2 items, 8 are allowed; after 5 plays, 3 are left.
        allowed += Service<ItemManager>().GetItemAmount(GetParameter<uint32_t>(ParameterDefine::Item_StageWeekTimesItemId));
    }
    return Left(allowed, plays.Used);
}

uint32_t StageManager::GetStageAreaBuyTimes(Row<StageAreaSetting> stageAreaXml, TimeSpan refreshTimeSpan) const {
    // An area without a daily limit reports 0 purchases, whatever its record holds.
    Ref<StageAreaData> area = stageAreaXml && stageAreaXml->DailyTimes != 0 ? GetAreaData(stageAreaXml->Id) : nullptr;
    return area ? GetDailyBuyTimes(area->DailyBuyTimes, area->DailyBuyUpdateTime, GData::ServerTime(), refreshTimeSpan) : 0;
}

Row<ShopSetting> StageManager::GetDailyBuyUseShopXml(Row<StageAreaSetting> stageAreaXml, DateTime utcNow, TimeSpan refreshTimeSpan,
                                                     uint32_t buyTimes, DateTime updateTime) {
    if (!stageAreaXml) return nullptr;
    return StageProcess::GetDailyBuyUseShopXml(Tables(), *stageAreaXml, utcNow, refreshTimeSpan, buyTimes, updateTime);
}

Array<DropItem> StageManager::GetStageDrops(Row<StageSetting> stageXml) {
    Array<DropItem> drops = Empty;
    auto add = [&](uint32_t itemId) {
        // The search keeps each id once, in order of first appearance, with the stage's own drops
        // ahead of its monsters'. Stage drops 10 and 11 with monster drops 11, 0 and 12 give 10,
        // 11, 12.
        if (std::ranges::find(drops, itemId, &DropItem::ItemId) == drops.end()) drops.Add({.ItemId = itemId});
    };
    for (const DropItem& drop : stageXml->DropItems) add(drop.ItemId);
    for (Row<MonsterGroupSetting> monster : Tables().MonsterGroups.GetMonsterGroups(stageXml->MonsterGroup)) {
        // An id of 0 means that the monster drops nothing.
        if (monster->DropItemId != 0) add(monster->DropItemId);
    }
    return drops;
}

bool StageManager::CheckNeedHerosHave(Row<StageSetting> stageXml, const Array<uint32_t>& heroIds) {
    // Without a stage there is no demand on heroes, so null gives true; `HeroCanInStage` does the
    // same.
    return !stageXml || StageProcess::CheckNeedHerosHave(*stageXml, heroIds);
}

bool StageManager::HeroCanInStage(Row<StageSetting> stageXml, uint32_t heroId) {
    return !stageXml || StageProcess::HeroCanInStage(Tables(), *stageXml, heroId);
}

}  // namespace game

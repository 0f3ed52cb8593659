/*
 * Decides which titles and guild stickers the player may use, and marks newly earned titles as
 * new. Title conditions are checked against the record of counts, except for the sticker title,
 * whose count is worked out from the stage, quest, guild and shop managers. That is why there are
 * two ways to mark titles: SetDesignationGetTip compares the old record with the new one, while
 * SetGuildStickersDesignationGetTip works from the number of stickers just added.
 */
#include "state/managers/DesignationManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/account/AccountRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/RowSearch.h"
#include "state/StoredJson.h"
#include "state/managers/GuildManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"

namespace game {

static const ManagerService<DesignationManager> service;

namespace {

// Added to a title type's number to get its text id, so the texts must stay in the order of the
// enum.
constexpr uint32_t kFirstConditionText = 4760;

/// The fields that count what these titles ask for.
constexpr std::pair<DesignationType, int32_t DesignationRecordData::*> kCounts[] {
    {DesignationType::得到當日貢獻MVP, &DesignationRecordData::GuildMVPTimes},
    {DesignationType::連續貢獻X天, &DesignationRecordData::GuildDonateContinuousMaxAmount},
    {DesignationType::連續公會簽到, &DesignationRecordData::GuildCheckInContinuousMaxAmount},
    {DesignationType::得到幸運位X次, &DesignationRecordData::GuildCheckInLuckyAmount},
    {DesignationType::公會留言版發言X次, &DesignationRecordData::GuildMessageAmount},
    {DesignationType::連續X天贈禮他人, &DesignationRecordData::GuildPrickDayContinuousMaxAmount},
    {DesignationType::贈禮他人X次, &DesignationRecordData::GuildPrickAmount},
    {DesignationType::收到他人贈禮X次, &DesignationRecordData::GuildPrickBeAmount},
};

/// Whether the player has ever checked in at one of these places. The first to check in on a day has place 1.
bool HasCheckedIn(const DesignationRecordData& record, int32_t firstPlace, int32_t lastPlace) {
    // Wider than the entries, so that adding up many 32-bit counts cannot overflow.
    int64_t times = 0;
    int32_t place = 0;
    // The position in the log is the place. For a log of 0, 3, 1 the player came second three
    // times and third once, so places 1 to 2 give true and place 1 alone gives false.
    for (int32_t timesAtPlace : DesignationManager::GetGuildCheckInOrderData(record.GuildCheckInOrderLog)) {
        ++place;
        if (place >= firstPlace && place <= lastPlace) times += timesAtPlace;
    }
    return times > 0;
}

bool IsRewardTaken(Row<QuestSetting> quest, DateTime utcNow) {
    return Service<QuestManager>().QuestIsGetAward(quest, utcNow, ResetTime());
}

bool IsSprintDayDone(uint32_t day, DateTime utcNow) {
    for (auto [questId, questDay] : Tables().QuestSettingRelation.QuestNoviceSprintDay) {
        Row<QuestSetting> quest = questDay == day ? Tables().Quest.Find(questId) : nullptr;
        // Quests that are not in the table or are of another place type do not hold the day back.
        // A day without any matching quest therefore counts as done.
        if (quest && quest->PlaceType == QuestPlaceType::NoviceSprint && !IsRewardTaken(quest, utcNow)) return false;
    }
    return true;
}

void MarkAsNew(auto isNew) {
    Array<uint32_t> ids;
    for (Row<DesignationSetting> title : Tables().Designations) {
        if (isNew(title)) ids.Add(title->Id);
    }
    // The list is passed on even when no title met the test.
    PlayerPrefsManager::SetGuildDesignationGetNew(ids);
}

}  // namespace

void DesignationManager::LoadData(const Array<Ref<DesignationData>>& datas, const Ref<DesignationRecordData>& recordData) {
    // Update merges into what is there, so the old titles must be cleared first.
    _titles.Clear();
    UpdateData(datas);
    // The login's record is the starting point for later comparisons, so it marks no title as new.
    UpdateData(recordData, /*checkSetTip=*/false);
    SetReady();
}

void DesignationManager::UpdateData(const Array<Ref<DesignationData>>& datas) {
    if (_titles.Update(datas)) UpdateAction.Raise();
}

void DesignationManager::UpdateData(const Ref<DesignationRecordData>& data, bool checkSetTip) {
    if (!data) return;
    // Must come before `_record` is replaced, because the tip needs the old counts to see what has
    // changed.
    if (checkSetTip) SetDesignationGetTip(data);
    _record = data;
    UpdateAction.Raise();
}

bool DesignationManager::DesignationCanUse(Row<DesignationSetting> xml, DateTime utcNow, const Ref<DesignationRecordData>& recordData) {
    if (!xml) return false;
    const int32_t needed = xml->DesignationTypePar;
    for (auto [type, count] : kCounts) {
        // Types listed in kCounts are settled here and do not reach the switch. Without a record
        // they are not usable.
        if (type == xml->DesignationType) return recordData && (*recordData).*count >= needed;
    }
    switch (xml->DesignationType) {
        // The count does not come from the record, yet a missing record still refuses the title.
        case DesignationType::擁有貼圖張數: return recordData && GetGuildStickersAmount(utcNow) >= needed;
        case DesignationType::前X個順序進行公會簽到: return recordData && HasCheckedIn(*recordData, 1, needed);
        // The same place as both first and last asks for exactly that place, where the case above
        // accepts any place up to it.
        case DesignationType::第X個順序進行公會簽到: return recordData && HasCheckedIn(*recordData, needed, needed);
        // Other types set no condition here, so the title counts as usable even without a record.
        default: return true;
    }
}

Text DesignationManager::GetContentShow(Row<DesignationSetting> xml) {
    // A type outside the known range has no text of its own, so it gets a dash instead of an
    // unrelated string.
    if (!xml || xml->DesignationType < DesignationType::None || xml->DesignationType > DesignationType::第X個順序進行公會簽到) return "-";
    if (xml->DesignationType == DesignationType::None) return GetString(kFirstConditionText);
    // A type with the number 3 reads text 4763, with the needed amount filled in.
    return FormatString(kFirstConditionText + static_cast<uint32_t>(xml->DesignationType), xml->DesignationTypePar);
}

void DesignationManager::SetDesignationGetTip(const Ref<DesignationRecordData>& newData) const {
    // With no earlier record there is nothing to compare, and titles earned long ago would all
    // look new.
    if (!_record) return;
    const DateTime now = GData::ServerTime();
    MarkAsNew([&](Row<DesignationSetting> title) {
        // Marks titles that `newData` makes usable and that were not usable before. The sticker
        // title is left out because its count does not depend on the record; the method below
        // handles it.
        return title->IsRecordLog() && title->DesignationType != DesignationType::擁有貼圖張數 && !DesignationCanUse(title, now) &&
               DesignationCanUse(title, now, newData);
    });
}

void DesignationManager::SetGuildStickersDesignationGetTip(int32_t addNum, DateTime utcNow) {
    if (addNum <= 0) return;
    // Call this once the new stickers already count, since the total is taken as the state after
    // adding `addNum`.
    const int32_t count = GetGuildStickersAmount(utcNow);
    MarkAsNew([&](Row<DesignationSetting> title) {
        // Picks the thresholds that were just crossed. With 2 added and a total of 10, titles that
        // need 9 or 10 are marked; one that needs 8 was reached before.
        return title->DesignationType == DesignationType::擁有貼圖張數 && title->DesignationTypePar > count - addNum &&
               title->DesignationTypePar <= count;
    });
}

bool DesignationManager::IsStickerEarned(const GuildStickersSetting& sticker, DateTime utcNow) {
    switch (sticker.UseCond) {
        case GuildStickersCondType::ClearStage: return Service<StageManager>().StageIsPass(sticker.UseCondPar);
        case GuildStickersCondType::NoviceSprintQuest: return IsSprintDayDone(sticker.UseCondPar, utcNow);
        case GuildStickersCondType::QuestComplete: return IsRewardTaken(Tables().Quest.Find(sticker.UseCondPar), utcNow);
        case GuildStickersCondType::GetComplete: return Service<GuildManager>().IsStickersGet(sticker.Id);
        case GuildStickersCondType::BuyShop: return Service<ShopManager>().GetBuyAmount(sticker.UseCondPar) > 0;
        // Stickers with any other condition type count as earned.
        default: return true;
    }
}

Array<Row<GuildStickersSetting>> DesignationManager::UsableStickers(DateTime utcNow) {
    // A sticker must be both open at `utcNow` and earned, so the amount can differ from one moment
    // to another without the player doing anything.
    return RowsWhere(Tables().GuildStickers,
                     [&](Row<GuildStickersSetting> sticker) { return sticker->IsOpen(utcNow) && IsStickerEarned(*sticker, utcNow); });
}

int32_t DesignationManager::GetGuildStickersAmount(DateTime utcNow) {
    return static_cast<int32_t>(UsableStickers(utcNow).Count());
}

Array<int32_t> DesignationManager::GetGuildCheckInOrderData(const Text& log) {
    // The log is a JSON array of counts, one for each check-in place, starting with place 1.
    return FromStoredJson<Array<int32_t>>(log);
}

}  // namespace game

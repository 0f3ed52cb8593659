#include "protocol/Expeditions.h"
#include "protocol/Guilds.h"
#include "protocol/Purchases.h"
#include "protocol/Towers.h"
#include "rules/events/ActivityAdd.h"
#include "rules/quests/DailyCountAwards.h"
#include "rules/quests/Holdings.h"
#include "server/rules/Calls.h"
#include "server/rules/Passes.h"
#include "server/rules/Sprint.h"
#include "settings/Percent.h"

#include <set>

namespace server {
namespace {

class StoredHoldings final : public Holdings {
public:
    explicit StoredHoldings(Player& player) : _player(player) {}

private:
    Player& _player;

    int64_t Level() const override { return _player.Account()->Level; }
    int64_t LoginDays() const override { return _player.Account()->LoginDays; }
    int64_t Money() const override { return _player.Coins().Money; }
    int64_t ItemAmount(uint32_t itemId) const override { return _player.AmountOf(itemId); }
    int64_t TowerFloor(uint32_t towerId, bool isEx) const override {
        Ref<TowerData> tower = Find(_player.Get<M2C_LoadTower>()->Datas, &TowerData::TowerId, towerId);
        if (!tower) return 0;
        return isEx ? tower->TowerEXFloor : tower->TowerFloor;
    }
    int64_t ExpeditionsToday() const override {
        Ref<ExpeditionSetData> set = _player.Get<M2C_LoadExpedition>()->SetData;
        return set ? _player.Today(set->UseTimes, set->UseTimesUpdateTime) : 0;
    }
    Ref<StageAreaData> Area(uint32_t areaId) const override {
        return Find(_player.Get<M2C_LoadStage>()->AreaDatas, &StageAreaData::StageAreaId, areaId);
    }
    const Array<Ref<StageData>>& Stages() const override { return _player.Get<M2C_LoadStage>()->Datas; }
    const Array<Ref<HeroData>>& Heroes() const override { return _player.Heroes(); }
    const Array<Ref<EquipBookData>>& EquipBook() const override { return _player.Get<M2C_LoadEquip>()->BookDatas; }
    const Array<Ref<QuestData>>& Quests() const override { return _player.Get<M2C_LoadQuest>()->Datas; }
};

/// Null when there is none, or its day, week or month has turned. Unlike `Player::Quest` it changes nothing.
Ref<QuestData> CurrentRecord(Player& player, const QuestSetting& quest) {
    Ref<QuestData> record = Find(player.Get<M2C_LoadQuest>()->Datas, &QuestData::QuestId, quest.Id);
    return record && !player.HasReset(record->UpdateTime, quest.RefreshPeriod()) ? record : nullptr;
}

/// The highest of the count, what the player holds now, and the earlier quests that count for this one.
int32_t Progress(Player& player, const QuestSetting& quest) {
    const Ref<QuestData> record = CurrentRecord(player, quest);
    int32_t best = StoredHoldings(player).StandingIn(player.Tables, quest, player.Now, player.ResetTime());
    int32_t counted = record ? record->FinCount : 0;
    // Today's login is not counted yet if the player has stayed since yesterday.
    if (quest.TargetType == QuestTargetType::LoginDays_New && player.HasReset(player.Extension().CheckFirstLoginTime)) ++counted;
    best = std::max(best, counted);
    const auto& groups = player.Tables.QuestSettingRelation.GroupsDatas;
    const auto group = groups.find(quest.AccumulationGroupId);
    if (best >= quest.FinishNum || !quest.AccumulationQuest || group == groups.end()) return best;
    for (Row<QuestSetting> other : group->second) {
        if (other->Id < quest.Id) best = std::max(best, Progress(player, *other));
    }
    return best;
}

bool IsOffered(Player& player, const QuestSetting& quest) {
    auto hasBought = [&](ParameterDefine fund) {
        return bool(Find(player.Get<M2C_LoadIAPShop>()->Datas, &IAPShopData::IAPId, player.Parameter(fund)));
    };
    if (quest.PlaceType == QuestPlaceType::GrowthFund && !hasBought(ParameterDefine::IAPShop_GrowthFund)) return false;
    if (quest.PlaceType == QuestPlaceType::GrowthFund2 && !hasBought(ParameterDefine::IAPShop_GrowthFund2)) return false;
    return quest.Open && HasDayCome(player, quest) && MayClaimCallQuest(player, quest);
}

bool IsDaily(const QuestSetting& quest) {
    return quest.QuestType == QuestType::Quest && quest.PlaceType == QuestPlaceType::Normal &&
           quest.FinishType == QuestFinishType::DayRefresh;
}

/// Grants the award for this number of daily quests. Runs after each claim, so that every number comes up.
void PayDailyCount(Player& player) {
    int32_t claimed = 0;
    for (Row<QuestSetting> quest : player.Tables.Quest) {
        const Ref<QuestData> record = IsDaily(*quest) ? CurrentRecord(player, *quest) : nullptr;
        if (record && record->IsGetAward) ++claimed;
    }
    for (const DailyCountAward& award : DailyCountAwards(player.Tables)) {
        if (award.Count == claimed) player.GrantItem(award.ItemId, award.Amount);
    }
}

/// A title needs no more than the record of the claimed quest. The client shows titles and stickers by itself.
void Pay(Player& player, const QuestSetting& quest) {
    const float bonus = IsDaily(quest) ? player.EventBonuses().QuestDaily_Award_Add_Ratio() : 1;
    for (const QuestGetItem& item : quest.QuestGetItems) player.GrantItem(item.ItemId, Scaled(item.Amount, bonus));
    if (quest.GuildStickersGet != 0)
        player.FindOrAdd(player.Get<M2C_LoadGuild>()->Stickers, &GuildSticker::StickersId, quest.GuildStickersGet);
    if (IsDaily(quest)) PayDailyCount(player);
    PayCountAwards(player, quest);
}

void GetQuestReward(Player& player, const C2M_GetQuestReward& request, M2C_GetQuestReward& reply) {
    using enum M2C_GetQuestReward::ResultType;
    Require(!request.QuestIds.IsEmpty(), DataError);
    // The client names a quest twice when two passes list it.
    for (uint32_t id : std::set<uint32_t>(request.QuestIds.begin(), request.QuestIds.end())) {
        const QuestSetting& quest = *Require(player.Tables.Quest.Find(id), NoXmlData);
        Ref<QuestData> record = player.Quest(quest);
        Require(!record->IsGetAward, DataError);
        Require(IsOffered(player, quest) && Progress(player, quest) >= quest.FinishNum, NotComplete);
        record->FinCount = std::max(record->FinCount, quest.FinishNum);
        record->IsGetAward = true;
        record->UpdateTime = player.Now;
        Pay(player, quest);
        CreditPasses(player, quest, reply.MonthlyActivityGets);
        CreditCalls(player, quest);
    }
}

const Rules rules {GetQuestReward};

}  // namespace
}  // namespace server

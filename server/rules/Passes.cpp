#include "server/rules/Passes.h"

#include "protocol/MonthlyActivities.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "server/rules/Banners.h"
#include "server/rules/Login.h"
#include "server/rules/Purchases.h"
#include "server/rules/Shop.h"

namespace server {
namespace {

using Pass = MonthlyActivitySetting;

MonthlyActivityClient& RecordOf(Player& player, const Pass& pass) {
    return *player.FindOrAdd<MonthlyActivityClient, uint32_t>(player.Get<M2C_LoadMonthlyActivity>()->Datas,
                                                              &MonthlyActivityClient::SettingId, pass.Id);
}

bool OwnsTier(Player& player, const Pass& pass, uint32_t productId) {
    return Owns(player, productId) || Owns(player, pass.TotalIapId);
}

/// Null at the highest level.
Row<MonthlyActivityRewardSetting> NextLevel(Player& player, const MonthlyActivityClient& record) {
    Row<MonthlyActivityRewardSetting> next = player.Tables.MonthlyActivityRewards.Find({record.SettingId, record.Level + 1});
    return next && next->Activity != 0 ? next : nullptr;
}

void RaiseLevel(Player& player, MonthlyActivityClient& record) {
    for (auto next = NextLevel(player, record); next && record.Activity >= next->Activity; next = NextLevel(player, record)) {
        record.Activity -= next->Activity;
        ++record.Level;
    }
}

void Gain(Player& player, const Pass& pass, uint32_t exp, Array<Ref<MonthlyActivityGet>>& gains) {
    const float bonus = (OwnsTier(player, pass, pass.ElderIapId) ? pass.ElderExpBonus : 0) +
                        (OwnsTier(player, pass, pass.HigherIapId) ? pass.HigherExpBonus : 0);
    exp += static_cast<uint32_t>(static_cast<float>(exp) * bonus);
    player.FindOrAdd(gains, &MonthlyActivityGet::SettingId, pass.Id)->GetMonthlyActivity += exp;
    MonthlyActivityClient& record = RecordOf(player, pass);
    record.Activity += exp;
    RaiseLevel(player, record);
}

/// When the taken bonuses for daily quests were last forgotten. They have no date of their own.
struct DailyBonuses {
    DateTime ForgottenAt;
    RECORD(DailyBonuses)
};
RECORD_FIELDS("Server.DailyBonuses", DailyBonuses, ForgottenAt)

void ForgetDailyBonuses(Player& player) {
    DailyBonuses& last = player.Kept<DailyBonuses>();
    if (!player.HasReset(last.ForgottenAt)) return;
    last.ForgottenAt = player.Now;
    for (const Ref<MonthlyActivityClient>& record : player.Get<M2C_LoadMonthlyActivity>()->Datas)
        record->QuestAllFins.RemoveIf([](const auto& period) { return period->PeriodType == QuestPeriodType::每日; });
}

// The home window also names periods whose bonus was taken before; they are passed over.
void GetQuestAllFin(Player& player, const C2M_GetMonthlyActivityQuestAllFin& request, M2C_GetMonthlyActivityQuestAllFin& reply) {
    using enum M2C_GetMonthlyActivityQuestAllFin::ResultType;
    ForgetDailyBonuses(player);
    for (const Ref<GetMonthlyActivityQuestAllFinIndex>& index : request.QuestIndexs) {
        Row<Pass> pass = Require(player.Tables.MonthlyActivities.Find(Require(index, DataError)->Id), NoActivityXml);
        auto group = Require(player.Tables.MonthlyActivityQuests.Find(index->ToMonthlyActivityQuestIndex()), NoQuistXml);
        for (uint32_t id : group->Quests) {
            if (Row<QuestSetting> quest = player.Tables.Quest.Find(id)) Require(player.Quest(*quest)->IsGetAward, NotAllFin);
        }
        Array<Ref<MonthlyActivityQuestAllFin>>& taken = RecordOf(player, *pass).QuestAllFins;
        auto isThisPeriod = [&](const auto& period) {
            return period->PeriodType == group->PeriodType && period->PeriodTarget == group->PeriodTarget;
        };
        if (group->AllFinExp == 0 || !pass->IsOpen(player.Now) || std::ranges::any_of(taken, isThisPeriod)) continue;
        taken.Add(New<MonthlyActivityQuestAllFin>({group->PeriodType, group->PeriodTarget}));
        Gain(player, *pass, group->AllFinExp, reply.MonthlyActivityGets);
    }
    Require(!reply.MonthlyActivityGets.IsEmpty(), IsGet);
}

/// Grants one tier of all reached levels. True when any was due.
bool GrantTier(Player& player, MonthlyActivityClient& record, bool MonthlyActivityRewardData::* isTaken,
               Array<Ref<BaseItem>> MonthlyActivityRewardSetting::* items, Array<Ref<ShowGetResult>>& shown) {
    bool wasDue = false;
    for (Row<MonthlyActivityRewardSetting> level : player.Tables.MonthlyActivityRewardGroup.GetMonthlyActivityReward(record.SettingId)) {
        if (level->Level > record.Level) continue;
        MonthlyActivityRewardData& reward = *player.FindOrAdd(record.Rewards, &MonthlyActivityRewardData::Level, level->Level);
        reward.SettingId = record.SettingId;
        if (std::exchange(reward.*isTaken, true)) continue;
        player.GrantItems((*level).*items);
        wasDue = true;
    }
    shown = std::exchange(player.Shown, {});
    return wasDue;
}

/// What the reached levels would give to a player who buys the tier.
Array<Ref<ShowGetResult>> LockedTier(Player& player, const MonthlyActivityClient& record,
                                     Array<Ref<BaseItem>> MonthlyActivityRewardSetting::* items) {
    Array<Ref<ShowGetResult>> locked = Empty;
    for (Row<MonthlyActivityRewardSetting> level : player.Tables.MonthlyActivityRewardGroup.GetMonthlyActivityReward(record.SettingId)) {
        if (level->Level > record.Level) continue;
        for (const Ref<BaseItem>& item : (*level).*items)
            locked.Add(New<ShowGetResult>({.ShowType = ShowGetType::Item, .ShowId = item->ItemId, .ShowAmount = item->Amount}));
    }
    return locked;
}

void GetReward(Player& player, const C2M_GetMonthlyActivityReward& request, M2C_GetMonthlyActivityReward& reply) {
    using enum M2C_GetMonthlyActivityReward::ResultType;
    using Taken = MonthlyActivityRewardData;
    using Level = MonthlyActivityRewardSetting;
    const Pass& pass = *Require(player.Tables.MonthlyActivities.Find(request.SettingId), NoData);
    Require(pass.IsOpen(player.Now), player.Now < pass.StartTime ? CurrentNoOpen : AlreadyEnd);
    MonthlyActivityClient& record = RecordOf(player, pass);
    reply.OnlyGetLoopReward = request.OnlyGetLoopReward;
    reply.hasElder = Owns(player, pass.ElderIapId);
    reply.hasHigher = Owns(player, pass.HigherIapId);
    reply.hasTotal = Owns(player, pass.TotalIapId);

    const uint32_t loop = record.Level > 0 && !NextLevel(player, record) ? pass.LoopAmount(record.Activity) : 0;
    if (loop > 0) {
        player.GrantItem(pass.LoopItemId, loop);  // shown with the free tier
        record.Activity %= pass.LoopActivity;
    }
    bool wasDue = false;
    if (request.OnlyGetLoopReward) {
        reply.BaseResults = std::exchange(player.Shown, {});
    } else {
        wasDue |= GrantTier(player, record, &Taken::GetBase, &Level::BaseItems, reply.BaseResults);
        if (reply.hasElder || reply.hasTotal) {
            wasDue |= GrantTier(player, record, &Taken::GetElder, &Level::ElderItems, reply.ElderResults);
        } else {
            reply.ElderResults = LockedTier(player, record, &Level::ElderItems);
        }
        if (reply.hasHigher || reply.hasTotal) {
            wasDue |= GrantTier(player, record, &Taken::GetHigher, &Level::HigherItems, reply.HigherResults);
        } else {
            reply.HigherResults = LockedTier(player, record, &Level::HigherItems);
        }
    }
    reply.GetLoop = loop > 0 && !wasDue;
    Require(wasDue || loop > 0, NoReward);
}

/// Each level has its own price. The experience towards the next one stays.
void BuyLevel(Player& player, const C2M_BuyMonthlyActivityLevel& request, M2C_BuyMonthlyActivityLevel&) {
    using enum M2C_BuyMonthlyActivityLevel::ResultType;
    const Pass& pass = *Require(player.Tables.MonthlyActivities.Find(request.SettingId), NoData);
    Require(pass.IsOpen(player.Now), player.Now < pass.StartTime ? CurrentNoOpen : AlreadyEnd);
    MonthlyActivityClient& record = RecordOf(player, pass);
    Require(request.Level > record.Level, ErrorLevel);
    Row<ShopSetting> first;
    while (record.Level < request.Level) {
        const auto next = Require(NextLevel(player, record), NoTargetLevel);
        const Row<ShopSetting> price = Require(player.Tables.Shop.Find(next->BuyShopId), NoShopOpen);
        Require(price->OnSale(player.Now), NoShopOpen);
        if (!first) first = price;
        Require(price->CoinType == first->CoinType && price->CoinParameter == first->CoinParameter, ShopCoinTypeNoSame);
        PayFor(player, *price, 1, ShopCoinTypeError);
        ++record.Level;
    }
    RaiseLevel(player, record);
}

/// The later weeks of the Rain Pass once asked for no more than the first. What was complete then stays complete.
struct EasyWeeks {
    bool AreOver = false;
    RECORD(EasyWeeks)
};
RECORD_FIELDS("Server.EasyWeeks", EasyWeeks, AreOver)

void EndEasyWeeks(Player& player, LoginResultData&) {
    if (std::exchange(player.Kept<EasyWeeks>().AreOver, true)) return;
    constexpr uint32_t kRainPass = 1;
    const auto weeks = player.Tables.MonthlyActivityQuestGroup.GetMonthlyActivityQuest(kRainPass, QuestPeriodType::周期間);
    for (Row<MonthlyActivityQuestSetting> week : weeks) {
        for (size_t i = 0; i < week->Quests.Count(); ++i) {
            const Ref<QuestData> record = Find(player.Get<M2C_LoadQuest>()->Datas, &QuestData::QuestId, week->Quests[i]);
            const int32_t asked = player.Tables.Quest.Find(weeks.First()->Quests[i])->FinishNum;
            if (record && record->FinCount >= asked) record->FinCount = player.Tables.Quest.Find(week->Quests[i])->FinishNum;
        }
    }
}

void BeginDay(Player& player, LoginResultData&) {
    ForgetDailyBonuses(player);
    // The tables may ask for less experience than before.
    for (const Ref<MonthlyActivityClient>& record : player.Get<M2C_LoadMonthlyActivity>()->Datas) RaiseLevel(player, *record);
}

/// New players get the season's banner later, since they have another pass to learn about. Their quests count for it already.
void OpenTheSeason(Player& player) {
    using Banner = BannerActivityListData;
    InviteOnce(player, {.UniqueId = 4,
                        .BannerPic = "banner_pass",
                        .MainWndShow = true,
                        .ShowType = Banner::ActivityListShowType::活動,
                        .GoTo = Banner::GoToType::活動活耀度,
                        .GoToPar = "1"});
}

const Rules rules {GetQuestAllFin, GetReward, BuyLevel};
const OnLogin onLogin {BeginDay, EndEasyWeeks};
const OnInvite onInvite {OpenTheSeason};

}  // namespace

void CreditPasses(Player& player, const QuestSetting& quest, Array<Ref<MonthlyActivityGet>>& gains) {
    for (Row<MonthlyActivityQuestSetting> group : player.Tables.MonthlyActivityQuestGroup.QuestToMonthlyActivityQuest(quest.Id)) {
        Row<Pass> pass = player.Tables.MonthlyActivities.Find(group->Id);
        if (pass && pass->IsOpen(player.Now)) Gain(player, *pass, quest.MonthlyActivity, gains);
    }
}

}  // namespace server

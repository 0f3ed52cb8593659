#include "server/rules/Draws.h"

#include "libs/utilities/Json.h"
#include "libs/utilities/Probability.h"
#include "rules/draw/DrawCardProcess.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "server/Samples.h"
#include "server/rules/Shop.h"
#include "server/rules/Sprint.h"

namespace server {

namespace {

constexpr uint32_t kTenfold = 10;
constexpr uint32_t DrawCardRecord::* kTimes[] {&DrawCardRecord::Draw_1_Times, &DrawCardRecord::Draw_2_Times, &DrawCardRecord::Draw_3_Times,
                                               &DrawCardRecord::Draw_4_Times, &DrawCardRecord::Draw_5_Times};

/// The latest draws, stored in the message that answers a request for them. No login sends it.
Array<Ref<DrawCardLog>>& History(Player& player) {
    return player.Kept<M2C_GetDrawCardLog>().Datas;
}

DrawCardRecord& RecordOf(Player& player, uint32_t bannerId) {
    return *player.FindOrAdd(player.Get<M2C_LoadDrawCard>()->Datas, &DrawCardRecord::DrawCardId, bannerId);
}

/// Counts the draws and grants what their steps award. It goes card by card, as one of them can end a lap.
void ClimbSteps(Player& player, const DrawCardSetting& banner, const DrawSet& set, uint32_t times) {
    DrawCardRecord& record = RecordOf(player, banner.Id);
    DrawTimesOfSets counts;
    std::ranges::transform(kTimes, counts.begin(), [&](auto count) { return record.*count; });
    const uint32_t before = DrawCardProcess::GetDrawTimes(banner, counts);
    record.*kTimes[set.DrawSetId - 1] += times;
    const uint32_t after = before + DrawCardProcess::GetOneDrawStepAmount(banner, /*full=*/false, set.DrawSetId, times);
    for (uint32_t drawn = before; drawn < after; ++drawn) {
        const DrawSteps steps = DrawCardProcess::GetDrawSteps(player.Tables, banner, drawn);
        for (Row<DrawExtraItemSetting> step : steps.Steps) {
            if (steps.LapStart + step->DrawTimes != drawn + 1) continue;
            for (const ExtraItem& item : step->ExtraItems) player.GrantItem(item.ItemId, item.ItemAmount);
        }
    }
}

/// The banner's set that draws so many cards at once from the same pool; null when there is none. Single draws made together get its
/// guaranteed cards, too.
const DrawSet* FindBulkSet(const DrawCardSetting& banner, const DrawSet& set, uint32_t cards) {
    const auto found = std::ranges::find_if(banner.DrawSets, [&](const DrawSet& other) {
        return other.Draw_Amount == cards && other.Draw_Treasure_Id == set.Draw_Treasure_Id;
    });
    return found == banner.DrawSets.end() ? nullptr : &*found;
}

void Remember(Player& player, M2C_DrawCard& reply) {
    reply.Logs = {New<DrawCardLog>({.Id = player.NewId(),
                                    .AccountId = player.Id(),
                                    .DrawCardId = reply.DrawCardId,
                                    .Info = ToJson(reply.DrawResults),
                                    .CreateTime = player.Now})};
    History(player).AddRange(reply.Logs);
    if (History(player).Count() > player.Parameter(ParameterDefine::DrawCard_Log_Load_Limit)) History(player).RemoveAt(0);
}

void CountQuests(Player& player, const M2C_DrawCard& reply) {
    for (const Ref<DrawCardResultData>& result : reply.DrawResults) {
        player.Count(QuestTargetType::DrawCradTimes, 1, {reply.DrawCardId});
        const bool isHero = result->DataType == DrawCardResultDataType::Hero;
        player.Count(isHero ? QuestTargetType::DrawCradHeroTimes : QuestTargetType::DrawCradNotHeroTimes, 1, {reply.DrawCardId});
    }
}

template <class Result>
const DrawCardSetting& OpenBanner(Player& player, uint32_t id) {
    const DrawCardSetting& banner = *Require(player.Tables.DrawCard.Find(id), Result::DrawXmlNull);
    Require(banner.IsOpen(player.Now), Result::DrawXmlNotOpen);
    Require(banner.TargetShowWnd != TargetShowWndType::VeteranReturns || CanDrawAsReturning(player), Result::DrawXmlNotOpen);
    return banner;
}

void BuyDraw(Player& player, const DrawSet& set) {
    using enum M2C_DrawCard::ResultType;
    Require(set.DrawType == DrawCardCostType::Shop, DataError);
    const Row<ShopSetting> good = Require(player.Tables.Shop.Find(set.Draw_Cost_Type_Id), ShopXmlNull);
    const Row<ShopSetting> first = player.Tables.Shop.Find(set.Draw_Cost_Pre_Type_Id);
    Require(good->OnSale(player.Now), NoOpenShop);
    Require(!first || AmountLeft(player, first, 1) == 0, NoOpenShop);
    Require(AmountLeft(player, good, 1) > 0, NoBuyTimes);
    PayFor(player, *good, 1, DataError);
    NotePurchase(player, good, 1);
    OpenOffers(player);
}

void DrawCard(Player& player, const C2M_DrawCard& request, M2C_DrawCard& reply) {
    using enum M2C_DrawCard::ResultType;
    const DrawCardSetting& banner = OpenBanner<M2C_DrawCard::ResultType>(player, request.DrawCardId);
    const auto set = std::ranges::find(banner.DrawSets, request.SetId, &DrawSet::DrawSetId);
    Require(set != banner.DrawSets.end(), DataError);
    Require(player.Tables.Treasures.Find(set->Draw_Treasure_Id), TreasureNull);
    reply.UseReplaceItem = request.UseReplaceItem;
    reply.SingleMutiDraw = request.DrawUseCount == kTenfold && request.UseReplaceItem && set->Draw_Amount == 1;
    Require(request.DrawUseCount == 1 || reply.SingleMutiDraw, DataError);
    if (request.UseReplaceItem) {
        Require(set->Draw_Replace_Item_Id != 0, DataError);
        player.PayItem(set->Draw_Replace_Item_Id, set->Draw_Replace_Item_Amount * request.DrawUseCount, NoEnoughItem);
    } else {
        BuyDraw(player, *set);
    }
    DrawCards(player, banner, *set, request.DrawUseCount, reply);
    player.Shown.Clear();  // the client shows the cards, not their rewards again
}

void DrawCardExchange(Player& player, const C2M_DrawCardExchange& request, M2C_DrawCardExchange&) {
    using enum M2C_DrawCardExchange::ResultType;
    const DrawCardSetting& banner = OpenBanner<M2C_DrawCardExchange::ResultType>(player, request.DrawCardId);
    const auto& offer = *Require(player.Tables.DrawExtraItemChange.Find(request.ExtraItemChangeId), DrawItemExchangeXmlNull);
    Require(offer.GroupId == banner.Draw_Extra_Change_Group_Id, DrawItemExchangeXmlNull);
    Require(player.Tables.Hero.Find(offer.ChangeHeroId), HeroXmlNull);
    player.PayItem(offer.NeedItemId, offer.NeedItemAmount, NoEnoughItem);
    player.GrantHero(offer.ChangeHeroId);
}

void DrawCardTurntable(Player& player, const C2M_DrawCardTurntable& request, M2C_DrawCardTurntable& reply) {
    using enum M2C_DrawCardTurntable::ResultType;
    const DrawCardSetting& banner = OpenBanner<M2C_DrawCardTurntable::ResultType>(player, request.DrawCardId);
    const DrawTurntableSetting& turntable = *Require(player.Tables.DrawTurntable.Find(banner.Id), DrawTurntableXmlNull);
    DrawCardRecord& record = RecordOf(player, banner.Id);
    const TurntableSpins spins = DrawCardProcess::GetTurntableSpins(turntable, &record, player.Now, player.ResetTime());
    Require(spins.Left() > 0, TurntableOverTotal);
    Require(spins.CanSpinToday(), TurntableDayMax);
    record.TurntableAddCount = spins.Granted;
    record.TurntableAddUpdateTime = player.Now;
    ++record.TurntableGetCount;
    reply.GetIndex = Probability::CumulativeDistribution(turntable.TurntableWeights);
    player.GrantItem(turntable.TurntableItemId[reply.GetIndex], turntable.TurntableItemAmount[reply.GetIndex]);
}

void GetDrawCardLog(Player& player, const C2M_GetDrawCardLog&, M2C_GetDrawCardLog& reply) {
    reply.Datas = History(player);
}

/// Adds enough points to exchange them for a hero.
void SavePoints(Player& player, Sample sample) {
    const Row<DrawExtraItemChangeSetting> offer = player.Tables.DrawExtraItemChange.Find(1);
    if (sample != Sample::New) player.GrantItem(offer->NeedItemId, offer->NeedItemAmount);
}

const Rules rules {DrawCard, DrawCardExchange, DrawCardTurntable, GetDrawCardLog};
const OnSample onSample {SavePoints};

}  // namespace

void DrawCards(Player& player, const DrawCardSetting& banner, const DrawSet& set, uint32_t times, M2C_DrawCard& reply) {
    reply.DrawCardId = banner.Id;
    reply.SetId = set.DrawSetId;
    const uint32_t cards = set.Draw_Amount * times;
    const DrawSet* bulk = times > 1 ? FindBulkSet(banner, set, cards) : nullptr;
    const uint32_t guaranteed = bulk ? bulk->Draw_Guarantee_Amount : set.Draw_Guarantee_Amount * times;
    const uint32_t better = (bulk ? *bulk : set).Draw_Guarantee_Treasure_Id;
    for (uint32_t left = cards; left > 0; --left)
        reply.DrawResults.AddRange(player.GrantOneOf(left <= guaranteed ? better : set.Draw_Treasure_Id));
    reply.DrawEquipInBox = std::ranges::any_of(player.Shown, [](const Ref<ShowGetResult>& shown) { return shown->InGiftBox; });
    reply.ShowExResult = player.ShownBy([&] {
        player.GrantItem(banner.GuaranteedPointItemId, banner.GuaranteedPointItemOneAmount * cards);
        player.GrantItem(banner.EquipPointItemId, banner.EquipPointItemOneAmount * cards);
    });
    reply.ShowAniEndResult = player.ShownBy([&] {
        player.GrantItem(set.Draw_Give_Item_Id, set.Draw_Give_Item_Amount * times);
        ClimbSteps(player, banner, set, times);
    });
    Remember(player, reply);
    CountQuests(player, reply);
}

}  // namespace server
